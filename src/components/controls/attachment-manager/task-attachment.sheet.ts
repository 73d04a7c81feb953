import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  arrowBack,
  cameraOutline,
  createOutline,
  imagesOutline,
  trashOutline,
} from 'ionicons/icons';
import { getBoolean, getItemsByIds, getItemsJoinName } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { text } from '@app/common/text';
import { ChosenFile, chooseFiles } from '@app/device/choose-files';
import {
  asJpeg,
  Attachment,
  attachmentName,
  AttachmentTag,
  roomLeft,
  uniqueName,
} from '@app/domain/attachments/attachment';
import { allowedExtensions, extensionOf, isImage } from '@app/domain/attachments/file-kinds';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { Photos } from '@app/providers/devices/photos';
import { Sheet } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { Choices } from '../choices';

/** From this capability level on, a portal says which files it takes besides photos. */
const MIN_LEVEL_FOR_FILE_TYPES = 9;

interface NewFile extends ChosenFile {
  /** Photos need none. */
  extension?: string;
}

/**
 * Shows the attachments of a question, takes new ones and removes old ones. It edits the list of its opener in place,
 * tells each change at once, and uploads nothing: the opener does when it saves.
 */
@Component({
  selector: 'app-task-attachment',
  imports: [IonIcon, TranslatePipe],
  templateUrl: './task-attachment.sheet.html',
  styleUrl: './task-attachment.sheet.css',
})
export class TaskAttachmentSheet extends Sheet<never> {
  private readonly appData = inject(AppDataService);
  private readonly choices = inject(Choices);
  private readonly uiTool = inject(UiTool);
  private readonly viewer = inject(AttachmentViewer);
  protected readonly photos = inject(Photos);

  readonly attachmentlist = input.required<Attachment[]>();
  readonly attachmentTagList = input<AttachmentTag[] | null>();
  /** The choose button takes files of any kind that the portal allows, not only pictures. */
  readonly anyFile = input<boolean | string>();
  readonly readonly = input<boolean>();
  readonly changed = input<() => void>();

  /** The opener's own list, which is changed in place: call `showChange` after each change. */
  private readonly list = linkedSignal({
    source: this.attachmentlist,
    computation: (list) => list,
    equal: () => false,
  });
  private readonly limit = this.appData.get('LIMIT_SIZE_OF_ATTACHMENTS');
  private readonly room = computed(() =>
    this.readonly() ? Infinity : roomLeft(this.list(), this.limit),
  );

  protected readonly tagOptions = computed(() => this.attachmentTagList() ?? []);
  /** An entry keeps its number when others are removed. */
  protected readonly rows = computed(() =>
    this.list()
      .map((attachment, index) => ({
        attachment,
        label: this.labelOf(attachment, index),
        tags: getItemsJoinName(getItemsByIds(this.tagOptions(), tagsOf(attachment))),
      }))
      .filter(({ attachment }) => !attachment.delete),
  );
  private readonly currentAttachment = signal<Attachment | undefined>(undefined);
  /** The new picture that is shown large. */
  protected readonly current = computed(() =>
    this.rows().find(({ attachment }) => attachment === this.currentAttachment()),
  );
  protected readonly limited = computed(() => this.room() === 0);
  protected readonly showFileSelector = this.appData.get('ATTACHMENT_CAPTURE_ONLY') !== 'true';
  protected readonly isImage = isImage;
  protected readonly extensionOf = extensionOf;

  constructor() {
    super();
    addIcons({ arrowBack, cameraOutline, createOutline, imagesOutline, trashOutline });
  }

  protected async takePic(): Promise<void> {
    const photo = await this.photos.take();
    if (photo && (await this.add([photo]))) this.showNewest();
  }

  protected async selectImages(): Promise<void> {
    if (getBoolean(this.anyFile())) return this.selectFile();
    const photos = await this.photos.choose(this.room());
    if ((await this.add(photos)) && photos.some(({ isEdited }) => isEdited)) this.showNewest();
  }

  protected async editPhoto(attachment: Attachment): Promise<void> {
    const photo = attachment.base64Image ?? '';
    const edited = await this.photos.edit(photo);
    if (edited === photo) return;
    attachment.base64Image = edited;
    this.showChange();
    this.openFileNotUpload(attachment);
  }

  protected openFile({ url }: Attachment): void {
    if (url) void this.viewer.show(url);
  }

  /** Shows a new picture below the list. */
  protected openFileNotUpload(attachment: Attachment): void {
    if (isImage(attachment.attachmentFile)) this.currentAttachment.set(attachment);
  }

  protected deleteAttachment(attachment: Attachment): void {
    attachment.delete = true;
    this.showChange();
  }

  protected async chooseTags(attachment: Attachment): Promise<void> {
    const title = text('supervisor.journalFilter.Tags');
    const current = tagsOf(attachment);
    const chosen = await this.choices.chooseSeveral(this.tagOptions(), current, { title });
    if (!chosen) return;
    attachment.selectedTags = chosen;
    attachment.tags = chosen.filter((tag) => tag !== '').join('|');
    this.showChange();
  }

  protected back(): void {
    this.cancel();
  }

  private async selectFile(): Promise<void> {
    const isListed = serverLevel() >= MIN_LEVEL_FOR_FILE_TYPES;
    const allowed = isListed
      ? allowedExtensions(this.appData.get('ATTACHMENT_SUFFIX_ALLOWED', ''))
      : [];
    const accept = allowed.map((extension) => `.${extension}`).join();
    const multiple = this.room() > 1;
    const chosen = await UiTool.fromOtherApp(chooseFiles({ accept, multiple }));
    const files = chosen.map((file) => ({ ...file, extension: extensionOf(file.name) }));
    const isAllowed = ({ extension }: { extension: string }) =>
      allowed.includes(extension.toLowerCase());
    const refused = files.filter((file) => !isAllowed(file));
    await this.add(files.filter(isAllowed), refused);
  }

  /** Adds the files that can be read and still fit, and names those left out. Returns whether one was added. */
  private async add(
    files: readonly NewFile[],
    refused: readonly ChosenFile[] = [],
  ): Promise<boolean> {
    const fileNames = refused.map(({ name }) => name);
    const words: string[] = [];
    const before = this.list().length;
    // The overlay keeps the sheet open until the photos are on the list: the opener takes the list as it is at the end.
    const loading = files.length ? this.uiTool.showLoading() : undefined;
    for (const { name, content, extension } of files) {
      if (this.limited()) {
        words.push(text('task.TaskAttachment.LimitReached', { limit: this.limit }));
        break;
      }
      const dataUrl = await content.catch(() => undefined);
      if (dataUrl) this.append(asJpeg(dataUrl), extension);
      else fileNames.push(name);
    }
    if (loading) this.uiTool.hideLoadingOf(loading);
    if (fileNames.length)
      words.push(text('task.TaskAttachment.NotAdded', { fileNames: fileNames.join(', ') }));
    if (words.length) this.uiTool.toast(words.join(' '));
    return this.list().length > before;
  }

  private showNewest(): void {
    this.currentAttachment.set(this.list().at(-1));
  }

  private append(base64Image: string, extension?: string): void {
    const list = this.list();
    const attachmentFile = uniqueName(list.map(attachmentName), extension);
    list.push({ base64Image, attachmentFile, create: true });
    this.showChange();
  }

  private showChange(): void {
    this.list.update((list) => list);
    this.changed()?.();
  }

  /** A short name for the list: the files' own names are long numbers. */
  private labelOf({ url, attachmentFile }: Attachment, index: number): string {
    const state = text(url ? 'task.TaskAttachment.uploaded' : 'task.TaskAttachment.upload');
    const name = attachmentFile ?? '';
    const extension = extensionOf(name);
    return `${state}${index + 1}${extension ? `.${extension}` : name}`;
  }
}

/** What came from the portal has its tags in one text. */
function tagsOf({ selectedTags, tags }: Attachment): (string | number)[] {
  return selectedTags ?? (tags ? tags.split('|') : []);
}
