/*
 * Lets the user add one attachment from the camera, the gallery or the device's files, and remove
 * it again. The three sources differ only in how they get the file; attach then reads its content
 * and puts the result into the attachment model, which passes it to the parent. Canceling or
 * failing leaves the model empty.
 */
import { Component, inject, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  add,
  archiveOutline,
  cameraOutline,
  documentOutline,
  documentTextOutline,
  imagesOutline,
  trashOutline,
} from 'ionicons/icons';
import { ChosenFile, chooseFiles } from '@app/device/choose-files';
import type { Attachment } from '@app/domain/attachments/attachment';
import { fileIcon, fileSize } from '@app/domain/attachments/file-kinds';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Photos } from '@app/providers/devices/photos';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * Photos from the camera and the gallery are both attached under this name, while a document keeps
 * its own.
 */
const PHOTO_NAME = 'upload.jpg';

/** The field for the task's only attachment, a photo or file. */
@Component({
  selector: 'app-attachment-field',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'field' },
  templateUrl: './attachment-field.html',
  styles: `
    .label {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }
    .label > .icon {
      margin: -8px -12px -8px 0;
    }
    img.tag {
      width: 73px;
      height: 73px;
      padding: 0;
      object-fit: cover;
    }
  `,
})
export class AttachmentField {
  private readonly photos = inject(Photos);
  private readonly uiTool = inject(UiTool);

  readonly attachment = model<Attachment>();

  protected readonly fileIcon = fileIcon;
  protected readonly fileSize = fileSize;

  constructor() {
    addIcons({
      add,
      archiveOutline,
      cameraOutline,
      documentOutline,
      documentTextOutline,
      trashOutline,
    });
  }

  protected async add(): Promise<void> {
    // A second attachment is refused and does not replace the first, which the user has to remove
    // before adding another.
    if (this.attachment()) return this.uiTool.warn('task.TaskAttachment.OnlyOne');
    await this.uiTool.menu('task.TaskAttachment.TakeOrUpload', [
      { label: 'task.TaskAttachment.Camera', icon: cameraOutline, run: () => this.takePhoto() },
      { label: 'task.TaskAttachment.Gallary', icon: imagesOutline, run: () => this.choosePhoto() },
      {
        label: 'task.TaskAttachment.Document',
        icon: documentOutline,
        run: () => this.chooseFile(),
      },
    ]);
  }

  protected remove(): void {
    this.attachment.set(undefined);
  }

  private async takePhoto(): Promise<void> {
    const photo = await this.photos.take();
    if (photo) await this.attach(photo, PHOTO_NAME);
  }

  private async choosePhoto(): Promise<void> {
    // An empty result leaves photo undefined, and nothing is attached.
    const [photo] = await this.photos.choose(1);
    if (photo) await this.attach(photo, PHOTO_NAME);
  }

  private async chooseFile(): Promise<void> {
    const [file] = await UiTool.fromOtherApp(chooseFiles({}));
    if (file) await this.attach(file, file.name);
  }

  /** Reads the attachment. The task can't be sent meanwhile, as it would lack the file. */
  private async attach({ name, content }: ChosenFile, attachmentFile: string): Promise<void> {
    const loading = this.uiTool.showLoading();
    // A failed read becomes undefined instead of an exception, so the next line closes the loading
    // display in either case.
    const base64Image = await content.catch(() => undefined);
    this.uiTool.hideLoadingOf(loading);
    // Covers failed reads and empty content alike. The warning shows the file's own name, even for
    // a photo that would be attached as upload.jpg.
    if (!base64Image) return this.uiTool.warn('task.TaskAttachment.NotAdded', { fileNames: name });
    // Setting the model also notifies a parent that is bound to it.
    this.attachment.set({ attachmentFile, base64Image, create: true, delete: false });
  }
}
