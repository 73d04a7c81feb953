/*
 * Offers the camera and, where the draft allows it, the gallery. The two take different paths: a
 * gallery press goes straight to the shared DraftContent, while a camera press is only emitted and
 * needs a parent that handles it.
 */
import { Component, inject, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cameraOutline, imagesOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DraftContent } from './draft-content';

/** Camera and gallery, in the footer of a page that writes a mail. */
@Component({
  selector: 'app-photo-buttons',
  imports: [IonIcon, TranslatePipe],
  host: { style: 'display: flex' },
  template: `
    <button
      class="icon"
      [attr.aria-label]="'message.messageCompose.TakePhoto' | translate"
      (click)="camera.emit()"
    >
      <ion-icon name="camera-outline" />
    </button>
    @if (draft.offersGallery) {
      <button
        class="icon"
        [attr.aria-label]="'message.messageCompose.ChoosePhotos' | translate"
        (click)="draft.choosePhotos()"
      >
        <ion-icon name="images-outline" />
      </button>
    }
  `,
})
export class PhotoButtons {
  readonly camera = output();

  /**
   * Comes from a surrounding provider, so the photos join the mail that the page is writing.
   */
  protected readonly draft = inject(DraftContent);

  constructor() {
    // Registered under the names that the template uses, such as camera-outline for cameraOutline.
    addIcons({ cameraOutline, imagesOutline });
  }
}
