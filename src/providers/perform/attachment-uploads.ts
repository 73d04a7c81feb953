import { inject, Injectable } from '@angular/core';
import { pause } from '@app/common/pause';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { isAttachmentImage, unuploadedAttachments } from '@app/domain/perform/attachment-rules';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { LogService } from '@app/providers/storage/log.service';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The server level from which attachments are uploaded before their task; older portals take them inside it. */
const MIN_LEVEL_FOR_EARLY_UPLOADS = 6;
const MAX_WAIT_MS = 61_000;

/** Uploads the new attachments of questions ahead of a save or a trigger. */
@Injectable({ providedIn: 'root' })
export class AttachmentUploads {
  private readonly log = inject(LogService);
  private readonly taskSvc = inject(TaskService);
  private readonly thumbnails = inject(AttachmentThumbnailService);
  private readonly uiTool = inject(UiTool);
  /** Not a flag on the attachment: a copy kept on the device would stay "uploading" for ever. */
  private readonly running = new WeakMap<QuestionAttachment, Promise<void>>();

  /**
   * Whether the task can be sent now. False where an attachment is still only on the device: there is no network, or
   * its upload failed or takes too long. It keeps its content then, and the next call tries again.
   */
  async upload(
    questions: readonly QuestionLog[],
    credential: Credential,
    noteArrival?: () => void,
  ): Promise<boolean> {
    const pending = () => unuploadedAttachments(questions);
    if (serverLevel() < MIN_LEVEL_FOR_EARLY_UPLOADS || !pending().length) return true;
    if (!UiTool.isWIFI) return false;

    const end = Date.now() + MAX_WAIT_MS;
    // One at a time: on a slow connection, parallel uploads would run into their time limits.
    for (const attachment of pending()) {
      if (Date.now() >= end) break;
      const count = pending().length;
      const message = text('task.taskQuestionList.attachmentsUploading', { count });
      const loading = this.uiTool.showLoading(message);
      await Promise.race([this.uploadOnce(attachment, credential), pause(end - Date.now())]);
      this.uiTool.hideLoadingOf(loading);
      if (attachment.url) noteArrival?.();
    }
    return !pending().length;
  }

  private uploadOnce(attachment: QuestionAttachment, credential: Credential): Promise<void> {
    const upload =
      this.running.get(attachment) ??
      this.send(attachment, credential)
        .catch((error) => this.log.logToLocal(`An upload failed: ${String(error)}`, 'error'))
        .finally(() => this.running.delete(attachment));
    this.running.set(attachment, upload);
    return upload;
  }

  private async send(attachment: QuestionAttachment, credential: Credential): Promise<void> {
    const { base64Image: paramString5, attachmentFile: paramString4 } = attachment;
    const request = { ...credential, paramString4, paramString5 };
    const { url } = await this.taskSvc.uploadAttachment(request);
    if (!url) return;
    Object.assign(attachment, { url, base64Image: null, data: null });
    if (isAttachmentImage(attachment) || !paramString5) return;
    // Kept on the device, so that the file's thumbnail and preview need no download.
    this.thumbnails.storeLocalContent(attachment, paramString5);
    this.thumbnails.clearFailed(attachment);
  }
}
