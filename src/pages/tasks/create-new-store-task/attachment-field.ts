import { Component, inject, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import {
  add,
  archiveOutline,
  cameraOutline,
  documentOutline,
  documentTextOutline,
  trashOutline,
} from 'ionicons/icons';
import { ChosenFile, chooseFiles } from '@app/device/choose-files';
import type { Attachment } from '@app/domain/attachments/attachment';
import { fileIcon, fileSize } from '@app/domain/attachments/file-kinds';
import { Photos } from '@app/providers/devices/photos';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentSource, AttachmentSourceSheet } from './attachment-source.sheet';

/** The one photo or file that goes with the task. */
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
  private readonly sheets = inject(Sheets);
  private readonly translate = inject(TranslateService);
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
    if (this.attachment()) return this.complain('task.TaskAttachment.OnlyOne');
    const source = await this.sheets.open(AttachmentSourceSheet);
    const file = source && (await this.chooseFrom(source));
    if (file) await this.take(file, source);
  }

  protected remove(): void {
    this.attachment.set(undefined);
  }

  private async chooseFrom(source: AttachmentSource): Promise<ChosenFile | undefined> {
    if (source === 'camera') return this.photos.take();
    if (source === 'gallery') return (await this.photos.choose(1))[0];
    const [file] = await UiTool.fromOtherApp(chooseFiles({}));
    return file;
  }

  /** Nothing is sent while the file is read: the task would go without it. */
  private async take({ name, content }: ChosenFile, source: AttachmentSource): Promise<void> {
    const loading = this.uiTool.showLoading();
    const base64Image = await content.catch(() => undefined);
    this.uiTool.hideLoadingOf(loading);
    if (!base64Image) return this.complain('task.TaskAttachment.NotAdded', { fileNames: name });
    const attachmentFile = source === 'document' ? name : 'upload.jpg';
    this.attachment.set({ attachmentFile, base64Image, create: true, delete: false });
  }

  private complain(key: string, values?: object): void {
    this.uiTool.showError(this.translate.instant(key, values), false);
  }
}
