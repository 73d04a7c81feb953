import { Injectable } from '@angular/core';
import { fromDataUrl, toDataUrl } from '@app/common/data-url';
import { deleteCached, readCached, writeCached } from '@app/device/storage/attachment-cache';
import { download } from '@app/device/download';
import { Attachment, attachmentName, identityKeys } from '@app/domain/attachments/attachment';
import { documentType, isDocument, isDocx, isPdf } from '@app/domain/attachments/file-kinds';
import { onSessionEnd } from '@app/providers/session/session-end';

/** What the running app knows of one attachment. */
interface Known {
  /** As a data URL. */
  content?: string;
  thumbnail?: string;
  making?: 'pending' | 'failed';
  loading?: Promise<void>;
}

/**
 * Small pictures and full previews of PDF and Word attachments. What was added on this device or downloaded once is
 * kept here and in the browser's database, so that it shows again without a download.
 */
@Injectable({ providedIn: 'root' })
export class AttachmentThumbnailService {
  /** Each attachment under all its keys: it gets new ones when the portal takes it over. */
  private readonly known = new Map<string, Known>();

  constructor() {
    onSessionEnd(() => this.known.clear());
  }

  /** Loads what the database keeps of an attachment, and puts its content on it. */
  async hydrateFromDisk(attachment: Attachment | null | undefined): Promise<void> {
    if (!attachment) return;
    this.hydrateAttachment(attachment);
    const keys = identityKeys(attachment);
    const known = this.knownOf(attachment);
    if (!keys.length || (known.content && known.thumbnail)) return;
    known.loading ??= this.load(keys, known).finally(() => (known.loading = undefined));
    await known.loading;
    this.hydrateAttachment(attachment);
  }

  /** Puts the content that is in memory on the attachment. */
  hydrateAttachment(attachment: Attachment): void {
    const content = this.getLocalContent(attachment);
    if (content) attachment.base64Image ||= content;
  }

  getCached(attachment: Attachment): string | null {
    return this.knownOf(attachment).thumbnail ?? null;
  }

  getLocalContent(attachment: Attachment): string | undefined {
    return this.knownOf(attachment).content;
  }

  storeLocalContent(attachment: Attachment, dataUrl: string): void {
    this.knownOf(attachment).content = dataUrl;
    void this.persist(attachment, { base64: dataUrl });
  }

  /** Forgets an attachment that was removed or replaced. */
  clearLocalContent(attachment: Attachment): void {
    const keys = identityKeys(attachment);
    for (const key of keys) this.known.delete(key);
    deleteCached(keys).catch(warn('Attachment durable cache write failed'));
  }

  isPending(attachment: Attachment): boolean {
    return this.knownOf(attachment).making === 'pending';
  }

  isFailed(attachment: Attachment): boolean {
    return this.knownOf(attachment).making === 'failed';
  }

  clearFailed(attachment: Attachment): void {
    if (this.isFailed(attachment)) this.knownOf(attachment).making = undefined;
  }

  /** Returns the thumbnail, and makes a missing one. Null while it is being made, and after that has failed. */
  async ensureThumbnail(
    attachment: Attachment,
    name = attachmentName(attachment),
  ): Promise<string | null> {
    await this.hydrateFromDisk(attachment);
    const known = this.knownOf(attachment);
    if (known.thumbnail) return known.thumbnail;
    if (known.making || !(isPdf(name) || isDocx(name))) return null;
    known.making = 'pending';
    const thumbnail = await this.make(attachment, isPdf(name)).catch(
      warn('Attachment thumbnail generation failed'),
    );
    known.making = thumbnail ? undefined : 'failed';
    // The file may have been removed or replaced meanwhile.
    if (!thumbnail || this.knownOf(attachment) !== known) return null;
    known.thumbnail = thumbnail;
    void this.persist(attachment, { thumb: thumbnail });
    return thumbnail;
  }

  /** Fills an element with all pages of a PDF. */
  async renderPdfFullPreview(container: HTMLElement, attachment: Attachment): Promise<void> {
    const file = await this.sourceFor(container, attachment);
    const { showPdf } = await import('@app/common/documents/pdf-pages');
    await showPdf(container, await file.arrayBuffer());
  }

  /** Fills an element with all pages of a Word document. */
  async renderDocxFullPreview(container: HTMLElement, attachment: Attachment): Promise<void> {
    const file = await this.sourceFor(container, attachment);
    const { showDocx } = await import('@app/common/documents/docx');
    await showDocx(container, file);
  }

  protected async make(attachment: Attachment, isOfPdf: boolean): Promise<string | null> {
    const file = await this.resolveAttachmentSource(attachment);
    if (!file) return null;
    const { docxThumbnail, pdfThumbnail } = await import('@app/common/documents/thumbnails');
    return isOfPdf ? pdfThumbnail(await file.arrayBuffer()) : docxThumbnail(file);
  }

  private async sourceFor(container: HTMLElement, attachment: Attachment): Promise<Blob> {
    container.replaceChildren();
    const file = await this.resolveAttachmentSource(attachment);
    if (!file) throw new Error('The attachment has no content.');
    return file;
  }

  /** The content that the device already has, or else the portal's file, which is then cached. */
  private async resolveAttachmentSource(attachment: Attachment): Promise<Blob | undefined> {
    await this.hydrateFromDisk(attachment);
    const kept = [attachment.base64Image, this.getLocalContent(attachment)].find((text) =>
      text?.startsWith('data:'),
    );
    if (kept) return fromDataUrl(kept);
    if (!attachment.url) return undefined;
    const known = this.knownOf(attachment);
    const content = await download(attachment.url);
    const file = new Blob([content], { type: documentType(attachmentName(attachment)) });
    // Not a document: a server that requires a login sends its login page in place of the file.
    if (!isDocument(content)) return file;
    const dataUrl = await toDataUrl(file);
    // The user may have logged out during the download.
    if (this.knownOf(attachment) === known) this.storeLocalContent(attachment, dataUrl);
    return file;
  }

  private async load(keys: readonly string[], known: Known): Promise<void> {
    const record = await readCached(keys).catch(warn('Attachment durable cache read failed'));
    known.content ??= record?.base64;
    known.thumbnail ??= record?.thumb;
  }

  private async persist(
    attachment: Attachment,
    values: Parameters<typeof writeCached>[1],
  ): Promise<void> {
    await writeCached(identityKeys(attachment), values).catch(
      warn('Attachment durable cache write failed'),
    );
  }

  private knownOf(attachment: Attachment): Known {
    const keys = identityKeys(attachment);
    const known = keys.map((key) => this.known.get(key)).find((one) => !!one) ?? {};
    for (const key of keys) this.known.set(key, known);
    return known;
  }
}

/** Logs a failure that the user need not know of. */
function warn(text: string): (error: unknown) => undefined {
  return (error) => void console.warn(`${text}:`, error);
}
