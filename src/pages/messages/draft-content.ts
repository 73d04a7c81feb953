import { inject, Injectable, signal } from '@angular/core';
import { FormControl } from '@angular/forms';
import { sanitizeHtml } from '@app/common/sanitize-html';
import type { ChosenFile } from '@app/device/choose-files';
import { asJpeg } from '@app/domain/attachments/attachment';
import type { ComposeMessageData } from '@app/domain/messages/compose';
import type { MailContent } from '@app/domain/messages/outgoing';
import { Photos } from '@app/providers/devices/photos';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Subject, body and photos of the mail that a page writes. No reply of the portal touches them. */
@Injectable()
export class DraftContent {
  private readonly source = inject(Photos);
  private readonly uiTool = inject(UiTool);

  readonly subject = signal('');
  readonly bodyControl = new FormControl<string | null>('');
  readonly body = signal('');
  readonly photos = signal<readonly string[]>([]);
  readonly canEditPhotos = this.source.canEdit;
  readonly offersGallery = inject(AppDataService).get('ATTACHMENT_CAPTURE_ONLY') !== 'true';
  /** What the page began with. */
  private begun = this.content();
  /** Ends when all photos that were chosen so far have been read. */
  private reading = Promise.resolve();

  constructor() {
    this.bodyControl.valueChanges.subscribe((body) => this.body.set(body ?? ''));
  }

  /** The body may quote a mail from outside, and goes out again whether or not the user edits it. */
  begin({ subject, body, base64ImageList }: ComposeMessageData): void {
    this.subject.set(subject ?? '');
    this.bodyControl.setValue(sanitizeHtml(body ?? ''));
    this.photos.set(base64ImageList ?? []);
    this.begun = this.content();
  }

  /** The user has written something, or chosen photos. */
  isChanged(): boolean {
    const now = this.content();
    return now.some((part, at) => part !== this.begun[at]);
  }

  /** Waits for the photos that are still being read. */
  async whole(): Promise<MailContent> {
    await this.reading;
    return { subject: this.subject(), body: this.body(), photos: [...this.photos()] };
  }

  /** The editor opens on the new photo where the portal wants that. */
  async takePhoto(): Promise<void> {
    this.add(await this.source.take());
  }

  async takeUneditedPhoto(): Promise<void> {
    this.add(await this.source.takeUnedited());
  }

  async choosePhotos(): Promise<void> {
    for (const file of await this.source.chooseUnedited()) this.add(file);
  }

  async editPhoto(index: number): Promise<void> {
    const edited = await this.source.edit(this.photos()[index]);
    this.photos.update((photos) => photos.map((photo, at) => (at === index ? edited : photo)));
  }

  removePhoto(index: number): void {
    this.photos.update((photos) => photos.filter((_, at) => at !== index));
  }

  private content() {
    return [this.subject(), this.body(), this.photos()] as const;
  }

  private add(file: ChosenFile | undefined): void {
    if (!file) return;
    this.reading = this.reading
      .then(() => file.content)
      .then((content) => this.photos.update((photos) => [...photos, asJpeg(content)]))
      .catch(() => this.uiTool.warn('message.messageCompose.PhotoNotRead', { name: file.name }));
  }
}
