import { inject, signal } from '@angular/core';
import { serverLevel } from '@app/common/server-level';
import { chooseFiles, type ChosenFile } from '@app/device/choose-files';
import { asJpeg, numberedName, uniqueName } from '@app/domain/attachments/attachment';
import { allowedExtensions, extensionOf } from '@app/domain/attachments/file-kinds';
import type { SensorAttachment } from '@app/domain/sensors/sensor';
import { MIN_LEVEL_FOR_DOCUMENTS } from '@app/domain/sensors/sensor-form';
import { Photos } from '@app/providers/devices/photos';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * The photos and documents of the sensor form. A new one is listed at once and gets its content when that is read.
 * Entries change in place, since they are recognized by identity. Create it in a field initializer.
 */
export class AttachmentDrafts {
  private readonly appData = inject(AppDataService);
  private readonly photos = inject(Photos);
  private readonly uiTool = inject(UiTool);

  private readonly suffixes = this.appData.get('ATTACHMENT_SUFFIX_ALLOWED');
  readonly takesDocuments = serverLevel() >= MIN_LEVEL_FOR_DOCUMENTS && this.suffixes !== undefined;
  readonly list = signal<readonly SensorAttachment[]>([]);
  /** The camera's photo on portals that take no documents: they keep it apart from the list. */
  singlePhoto?: string;

  private readonly reading = new Set<Promise<void>>();
  private isEditing = false;

  constructor(private readonly saved: readonly SensorAttachment[]) {
    this.list.set(saved);
  }

  isChanged(): boolean {
    return this.list() !== this.saved || !!this.singlePhoto;
  }

  async takePhoto(): Promise<void> {
    const photo = await this.photos.take();
    if (!photo) return;
    if (this.takesDocuments) await this.add([photo], photoName);
    else await this.track(this.readSinglePhoto(photo));
  }

  async choosePhoto(): Promise<void> {
    await this.add(await this.photos.choose(1), photoName);
  }

  async chooseDocuments(): Promise<void> {
    const allowed = allowedExtensions(this.suffixes ?? '');
    const accept = allowed.map((extension) => `.${extension}`).join();
    const files = await UiTool.fromOtherApp(chooseFiles({ accept, multiple: true }));
    const isAllowed = ({ name }: ChosenFile) => allowed.includes(extensionOf(name).toLowerCase());
    this.warnSkippedFiles(files.filter((file) => !isAllowed(file)));
    await this.add(files.filter(isAllowed), numberedName);
  }

  async edit(photo: SensorAttachment): Promise<void> {
    if (this.isEditing || !photo.base64Image) return;
    this.isEditing = true;
    const edited = await this.photos.edit(photo.base64Image);
    this.isEditing = false;
    this.fill(photo, edited);
  }

  makePrimary(photo: SensorAttachment): void {
    for (const attachment of this.list()) attachment.isPrimary = attachment === photo;
    this.list.update((list) => [photo, ...list.filter((other) => other !== photo)]);
  }

  remove(attachment: SensorAttachment): void {
    this.list.update((list) => list.filter((other) => other !== attachment));
  }

  /** Waits until every attachment has its content, or has been left out. */
  async settled(): Promise<void> {
    while (this.reading.size) await Promise.all(this.reading);
  }

  private async add(files: readonly ChosenFile[], nameOf: typeof numberedName): Promise<void> {
    // Removed files count too: a new one of that name would pass for one that is still there.
    const taken = () => [...this.saved, ...this.list()].map(({ fileName }) => fileName);
    const reads = Promise.all(
      files.map(({ name, content }) => this.append(nameOf(name, taken()), content)),
    );
    await this.track(
      reads.then((isRead) => this.warnSkippedFiles(files.filter((_, at) => !isRead[at]))),
    );
  }

  private async append(fileName: string, content: Promise<string>): Promise<boolean> {
    const attachment: SensorAttachment = { fileName };
    this.list.update((list) => [...list, attachment]);
    const dataUrl = await content.catch(() => undefined);
    if (dataUrl) this.fill(attachment, dataUrl);
    else this.remove(attachment);
    return !!dataUrl;
  }

  private async readSinglePhoto(photo: ChosenFile): Promise<void> {
    const dataUrl = await photo.content.catch(() => undefined);
    if (!dataUrl) return this.warnSkippedFiles([photo]);
    this.singlePhoto = asJpeg(dataUrl);
    this.uiTool.toast('sensor.photoTaken');
  }

  private fill(attachment: SensorAttachment, dataUrl: string): void {
    attachment.base64Image = asJpeg(dataUrl);
    this.list.update((list) => [...list]);
  }

  private async track(read: Promise<void>): Promise<void> {
    this.reading.add(read);
    await read.finally(() => this.reading.delete(read));
  }

  /** An alert, since the toast of a waiting save would replace another toast. */
  private warnSkippedFiles(files: readonly ChosenFile[]): void {
    const fileNames = files.map(({ name }) => name).join(', ');
    if (fileNames) this.uiTool.warn('task.TaskAttachment.NotAdded', { fileNames });
  }
}

/** The portal tells files apart by their names, and phones give many photos the same one. */
function photoName(_name: string, taken: readonly string[]): string {
  return uniqueName(taken);
}
