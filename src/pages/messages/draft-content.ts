import { inject, Injectable, signal } from '@angular/core';
import { FormControl } from '@angular/forms';
import { sanitizeHtml } from '@app/common/sanitize-html';
import { text } from '@app/common/text';
import type { ChosenFile } from '@app/device/choose-files';
import { asJpeg } from '@app/domain/attachments/attachment';
import type { ComposeMessageData } from '@app/domain/messages/compose';
import type { MailContent } from '@app/domain/messages/outgoing';
import { Photos } from '@app/providers/devices/photos';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The subject, body and photos of the mail that the user is writing. Replies from the portal never change them. */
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
  /** The initial content, to detect changes. */
  private begun = this.content();
  /** Resolves when all photos selected so far have been read. */
  private reading = Promise.resolve();
  /** Tells the user about the last photo that could not be read. */
  private unreadable?: Error;

  constructor() {
    this.bodyControl.valueChanges.subscribe((body) => this.body.set(body ?? ''));
  }

  /**
   * Sets the initial content. The body is sanitized because it can quote an external mail, and is sent even if the user
   * does not edit it.
   */
  begin({ subject, body, base64ImageList }: ComposeMessageData): void {
    this.show({ subject: subject ?? '', body: body ?? '', photos: base64ImageList ?? [] });
    this.begun = this.content();
  }

  /** Shows content as if the user had just entered it. */
  show({ subject, body, photos }: MailContent): void {
    this.subject.set(subject);
    this.bodyControl.setValue(sanitizeHtml(body));
    this.photos.set(photos);
  }

  entered(): MailContent {
    return { subject: this.subject(), body: this.body(), photos: [...this.photos()] };
  }

  /** Whether the user has changed any text or photos. */
  isChanged(): boolean {
    const now = this.content();
    return now.some((part, at) => part !== this.begun[at]);
  }

  /**
   * The complete content, after waiting for photos that are still being read. Rejects if one of them is unreadable: the
   * user then decides whether the mail goes without it.
   */
  async whole(): Promise<MailContent> {
    const told = this.unreadable;
    await this.reading;
    if (this.unreadable !== told) throw this.unreadable;
    return this.entered();
  }

  /** Takes a photo. If the portal's setting says so, the photo opens in the editor. */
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
      .catch(() => {
        this.unreadable = new Error(
          text('message.messageCompose.PhotoNotRead', { name: file.name }),
        );
        this.uiTool.showError(this.unreadable, false);
      });
  }
}
