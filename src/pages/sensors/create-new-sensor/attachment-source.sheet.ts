/*
 * Offers the sources for a new attachment: camera, gallery and, if the drafts take them,
 * documents. The sheet has no result of its own: each choice calls a method of the
 * AttachmentDrafts it was given, and the files arrive in that shared object. Every button that
 * closes the sheet does so by cancel.
 */
import { Component, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cameraOutline, documentTextOutline, imagesOutline } from 'ionicons/icons';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CameraPermissionService } from '@app/providers/devices/camera-permission.service';
import { Sheet } from '@app/providers/ui/sheets';
import type { AttachmentDrafts } from './attachment-drafts';

/** Starts a picker within the tap, as browsers demand, and closes without waiting for it. */
@Component({
  selector: 'app-sensor-attachment-option',
  imports: [IonIcon, TranslatePipe],
  template: `
    <section class="actions">
      <h2>{{ 'task.TaskAttachment.TakeOrUpload' | translate }}</h2>
      <button class="row" (click)="takePic()">
        <ion-icon name="camera-outline" />
        <span>
          <b>{{ 'task.TaskAttachment.Camera' | translate }}</b>
        </span>
      </button>
      <button class="row" (click)="selectImages()">
        <ion-icon name="images-outline" />
        <span>
          <b>{{ 'task.TaskAttachment.Gallary' | translate }}</b>
        </span>
      </button>
      @if (drafts().takesDocuments) {
        <button class="row" (click)="selectFile()">
          <ion-icon name="document-text-outline" />
          <span>
            <b>{{ 'task.TaskAttachment.Documents' | translate }}</b>
          </span>
        </button>
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
      </div>
    </section>
  `,
})
export class AttachmentSourceSheet extends Sheet<never> {
  private readonly permission = inject(CameraPermissionService);

  /**
   * This is the form's own object and not a copy, so a photo that arrives after the sheet has
   * closed still reaches the form.
   */
  readonly drafts = input.required<AttachmentDrafts>();

  constructor() {
    super();
    addIcons({ cameraOutline, documentTextOutline, imagesOutline });
  }

  /** If the permission is refused, the sheet stays open for another source. */
  protected async takePic(): Promise<void> {
    if (!(await this.permission.ensureCameraPermission())) return;
    // Left to run on its own. Once there is a photo, the drafts track its reading, and the form
    // waits for that through settled() before it saves.
    void this.drafts().takePhoto();
    this.cancel();
  }

  protected selectImages(): void {
    // The call runs as far as opening the picker before it returns, so it has to come before
    // cancel, with no await ahead of it.
    void this.drafts().choosePhoto();
    this.cancel();
  }

  protected selectFile(): void {
    // As with the gallery, an await before this call would take the file picker out of the tap.
    void this.drafts().chooseDocuments();
    this.cancel();
  }
}
