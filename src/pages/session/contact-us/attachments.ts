import { inject, Injectable, signal } from '@angular/core';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { ChosenFile, chooseFiles } from '@app/device/choose-files';
import { asJpeg, uniqueName } from '@app/domain/attachments/attachment';
import { allowedExtensions, extensionOf } from '@app/domain/attachments/file-kinds';
import { ContactAttachment, sentText } from '@app/domain/session/contact-attachment';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Photos } from '@app/providers/devices/photos';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The first capability level at which the portal accepts several attachments, and files other than photos. */
const SEVERAL_FILES = 15;

/**
 * The attachments of a message to support. An entry is added immediately, and gets its content when the file has been
 * read.
 */
@Injectable()
export class Attachments {
  private readonly appData = inject(AppDataService);
  private readonly photos = inject(Photos);
  private readonly uiTool = inject(UiTool);
  private readonly entries = signal<ContactAttachment[]>([], { equal: () => false });
  private reading: Promise<unknown> = Promise.resolve();

  readonly attachmentList = this.entries.asReadonly();
  readonly canEdit = this.photos.canEdit;
  /** The attachment whose picture is displayed. */
  readonly currentAttachment = signal<ContactAttachment | undefined>(undefined);

  async takePic(): Promise<void> {
    this.addPhoto(await this.photos.take());
  }

  async selectImages(): Promise<void> {
    if (!this.takesSeveral()) return this.addPhoto((await this.photos.choose(1))[0]);
    const allowed = allowedExtensions(this.appData.get('ATTACHMENT_SUFFIX_ALLOWED', ''));
    const accept = allowed.map((extension) => `.${extension}`).join();
    const refused: string[] = [];
    const files = await UiTool.fromOtherApp(chooseFiles({ accept, multiple: true }));
    for (const file of files) {
      const extension = extensionOf(file.name);
      if (allowed.includes(extension.toLowerCase())) this.add(file, extension);
      else refused.push(file.name);
    }
    if (refused.length) {
      this.uiTool.warn(this.complaint('updateInfo.contact.fileTypeRefused', refused));
    }
  }

  async editPhoto(attachment: ContactAttachment): Promise<void> {
    attachment.base64Image = await this.photos.edit(attachment.base64Image);
    this.entries.update((list) => list);
  }

  attachDelete(attachment: ContactAttachment): void {
    this.entries.update((list) => list.filter((entry) => entry !== attachment));
    if (this.currentAttachment() === attachment) this.currentAttachment.set(undefined);
  }

  /**
   * The attachments as texts to send, after waiting for files that are still being read. Rejects with the file's name
   * if one is unreadable.
   */
  async toSend(): Promise<string[]> {
    await this.reading;
    const unreadable = this.attachmentList().filter(({ isUnreadable }) => isUnreadable);
    if (unreadable.length) {
      const names = unreadable.map(({ sourceName }) => sourceName);
      throw new Error(this.complaint('updateInfo.contact.filesUnreadable', names));
    }
    return this.attachmentList().map(sentText);
  }

  private addPhoto(photo: ChosenFile | undefined): void {
    // The camera's file name is only a number, which does not help the user.
    if (photo) this.add(photo, 'jpeg', 'photo.jpeg');
  }

  private add({ name, content }: ChosenFile, extension: string, sourceName = name): void {
    const attachment = { fileName: name, sourceName, base64Image: '', isUnreadable: false };
    if (this.takesSeveral()) {
      attachment.fileName = uniqueName(
        this.attachmentList().map(({ fileName }) => fileName),
        extension,
      );
      this.entries.update((list) => [...list, attachment]);
    } else {
      this.entries.set([attachment]);
      this.currentAttachment.set(attachment);
    }
    const read = content.then(
      (dataUrl) => (attachment.base64Image = asJpeg(dataUrl)),
      () => (attachment.isUnreadable = true),
    );
    this.reading = Promise.all([this.reading, read]);
    void read.then(() => this.entries.update((list) => list));
  }

  private takesSeveral(): boolean {
    return serverLevel() >= SEVERAL_FILES;
  }

  private complaint(key: string, names: readonly string[]): string {
    return text(key, { fileNames: names.join(', ') });
  }
}
