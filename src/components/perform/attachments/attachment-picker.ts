/*
 * Turns a choice of source into a new attachment for a question. The steps run in a chain: source,
 * file, content, attachment; whichever yields nothing ends the chain with undefined. The
 * attachment is only returned, so the caller has to add it to the question and mark the change.
 */
import { inject, Injectable } from '@angular/core';
import { cameraOutline, documentOutline, imagesOutline } from 'ionicons/icons';
import { chooseFiles, type ChosenFile } from '@app/device/choose-files';
import { asJpeg, attachmentName, uniqueName } from '@app/domain/attachments/attachment';
import { type AttachmentGroup, isAttachmentImage } from '@app/domain/perform/attachment-rules';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { Photos } from '@app/providers/devices/photos';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

const SOURCES = {
  camera: { label: 'task.TaskAttachment.Camera', icon: cameraOutline },
  gallery: { label: 'task.TaskAttachment.Gallary', icon: imagesOutline },
  document: { label: 'task.TaskAttachment.Document', icon: documentOutline },
};

type Source = keyof typeof SOURCES;

/** Gets one photo or file for a question from the user. */
@Injectable({ providedIn: 'root' })
export class AttachmentPicker {
  private readonly appData = inject(AppDataService);
  private readonly photos = inject(Photos);
  private readonly thumbnails = inject(AttachmentThumbnailService);
  private readonly uiTool = inject(UiTool);

  async pick(
    { attachmentList }: QuestionLog,
    group: AttachmentGroup,
  ): Promise<QuestionAttachment | undefined> {
    // A group of files has just one source, so the menu is skipped.
    const source = group.kind === 'file' ? 'document' : await this.askForSource(group);
    const file = source && (await this.fileFrom(source));
    const content = file && (await this.read(file));
    if (!file || !content) return undefined;

    // Photos get a name that is made unique against these, while a document keeps the name of its
    // file.
    const names = (attachmentList ?? []).map(attachmentName);
    const attachment: QuestionAttachment = {
      localCacheKey: uniqueName([], 'local'),
      create: true,
      ...(source === 'document'
        ? { attachmentFile: file.name, base64Image: content }
        : { attachmentFile: uniqueName(names), base64Image: asJpeg(content) }),
    };
    // The content of other files is also handed to the thumbnail service, where the tile looks for
    // it to show a size.
    if (!isAttachmentImage(attachment)) this.thumbnails.storeLocalContent(attachment, content);
    return attachment;
  }

  private async askForSource({ combined }: AttachmentGroup): Promise<Source | undefined> {
    // The camera is offered in each case. The gallery is left out only if the setting is exactly
    // 'true', so a missing setting offers it. A combined group without the setting gets camera,
    // gallery and document.
    const offered: Source[] = ['camera'];
    if (this.appData.get('ATTACHMENT_CAPTURE_ONLY') !== 'true') offered.push('gallery');
    if (combined) offered.push('document');
    let chosen: Source | undefined;
    const actions = offered.map((source) => ({ ...SOURCES[source], run: () => (chosen = source) }));
    const title = combined
      ? 'task.TaskAttachment.TakeOrUpload'
      : 'task.TaskAttachment.CapturePhoto';
    await this.uiTool.menu(title, actions);
    // Still undefined if the menu was closed without a choice, which pick() takes as giving up.
    return chosen;
  }

  private async fileFrom(source: Source): Promise<ChosenFile | undefined> {
    if (source === 'camera') return this.photos.take();
    const files =
      source === 'gallery' ? this.photos.choose(1) : UiTool.fromOtherApp(chooseFiles({}));
    // The sources other than the camera give a list; an empty one becomes undefined here.
    return (await files).at(0);
  }

  /** Reads the file under the overlay, so that the task cannot be saved without it. */
  private async read({ name, content }: ChosenFile): Promise<string | undefined> {
    const loading = this.uiTool.showLoading();
    // A failed read becomes undefined, so the overlay is removed and the user warned just as for
    // empty content.
    const dataUrl = await content.catch(() => undefined);
    this.uiTool.hideLoadingOf(loading);
    if (!dataUrl) this.uiTool.warn('task.TaskAttachment.NotAdded', { fileNames: name });
    return dataUrl;
  }
}
