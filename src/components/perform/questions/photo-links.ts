/*
 * Shows a button for each photo address and opens the tapped one in the attachment viewer.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { imageOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** The photos that came with the text of a question. */
@Component({
  selector: 'app-photo-links',
  imports: [IonIcon, TranslatePipe],
  template: `
    @for (url of urls(); track $index) {
      <button type="button" class="link" (click)="viewer.show(url)">
        <ion-icon name="image-outline" />
        {{ 'task.taskQuestionList.upload.jpg' | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      column-gap: 16px;
    }
    .link {
      gap: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhotoLinks {
  protected readonly viewer = inject(AttachmentViewer);

  /**
   * Null and undefined are accepted so that a record's field can be passed in unchecked; like an
   * empty list, they give no buttons. Tracking by index lets the same address occur twice without
   * a clash of keys.
   */
  readonly urls = input.required<readonly string[] | null | undefined>();

  constructor() {
    // Without this, `ion-icon` could not resolve the name that the template uses.
    addIcons({ imageOutline });
  }
}
