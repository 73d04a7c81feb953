/*
 * Keeps a live view of an attachment array that belongs to the opener. Pictures and chosen files
 * end in one private method, which cuts them to the room left, marks them as new and pushes them
 * onto that array; edits, tags and removals change the entries themselves. As the array stays the
 * same object through all this, such a change must be followed by an update of the list signal,
 * from which the rows, the room and the large picture are computed.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import {
  arrowBack,
  cameraOutline,
  createOutline,
  imagesOutline,
  trashOutline,
} from 'ionicons/icons';
import { getBoolean } from '@app/common/records';
import { chooseFiles } from '@app/device/choose-files';
import {
  asJpeg,
  Attachment,
  AttachmentTag,
  roomLeft,
  uniqueName,
} from '@app/domain/attachments/attachment';
import { allowedExtensions, extensionOf, isImage } from '@app/domain/attachments/file-kinds';
import { AppDataService } from '@app/providers/app-data.service';
import { AttachmentViewer } from '@app/providers/attachment-viewer';
import { Photos } from '@app/providers/photos';
import { Sheet } from '@app/providers/sheets';
import { UiTool } from '@app/providers/ui-tool';
import { SelectSearchable, SelectValue } from '../searchable-select/select-searchable';

/** From this capability level on, a portal says which files it takes besides photos. */
const NAMES_FILE_TYPES = 9;

/**
 * Shows the attachments of a question, takes new ones and removes old ones. It edits the list of its opener in place
 * and uploads nothing: the opener does when it saves.
 */
@Component({
  selector: 'app-task-attachment',
  imports: [IonIcon, SelectSearchable, TranslatePipe],
  templateUrl: './task-attachment.page.html',
  styleUrl: './task-attachment.page.css',
})
export class TaskAttachmentPage extends Sheet<never> {
  private readonly appData = inject(AppDataService);
  private readonly translate = inject(TranslateService);
  private readonly uiTool = inject(UiTool);
  private readonly viewer = inject(AttachmentViewer);
  protected readonly photos = inject(Photos);

  readonly attachmentlist = input.required<Attachment[]>();
  readonly attachmentTagList = input<AttachmentTag[] | null>();
  /** The choose button takes files of any kind that the portal allows, not only pictures. */
  readonly anyFile = input<boolean | string>();
  readonly readonly = input<boolean>();

  /** The opener's own list; whoever changes it updates this signal. */
  private readonly list = linkedSignal({
    source: this.attachmentlist,
    computation: (list) => list,
    // After a push or an edit the array is still the same object, so the default comparison would
    // see no change and leave the rows stale.
    equal: () => false,
  });
  /**
   * Read once, when the sheet is created; a later change of the setting does not reach an open
   * sheet.
   */
  private readonly limit = this.appData.get('LIMIT_SIZE_OF_ATTACHMENTS');
  /**
   * Infinity keeps a read-only sheet from counting as full, since `limited` asks for exactly 0.
   */
  private readonly room = computed(() =>
    this.readonly() ? Infinity : roomLeft(this.list(), this.limit),
  );

  /** An entry keeps its number when others are removed. */
  protected readonly rows = computed(() =>
    this.list()
      .map((attachment, index) => ({
        attachment,
        label: labelOf(attachment, index),
        tags: tagsOf(attachment),
      }))
      .filter(({ attachment }) => !attachment.delete),
  );
  /**
   * Must be the entry itself and not a copy, because `current` looks it up among the rows by
   * identity. A removed entry leaves the rows, and its large picture goes with it.
   */
  private readonly currentAttachment = signal<Attachment | undefined>(undefined);
  /** The new picture that is shown large. */
  protected readonly current = computed(() =>
    this.rows().find(({ attachment }) => attachment === this.currentAttachment()),
  );
  protected readonly limited = computed(() => this.room() === 0);
  /**
   * Any value but the text true, a missing one included, leaves this on.
   */
  protected readonly showFileSelector = this.appData.get('ATTACHMENT_CAPTURE_ONLY') !== 'true';
  protected readonly tagOptions = computed(() => this.attachmentTagList() ?? []);
  protected readonly isImage = isImage;
  protected readonly extensionOf = extensionOf;

  constructor() {
    super();
    addIcons({ arrowBack, cameraOutline, createOutline, imagesOutline, trashOutline });
  }

  protected async takePic(): Promise<void> {
    const photo = await this.photos.take();
    if (!photo) return;
    this.add([{ attachmentFile: uniqueName(), base64Image: photo }]);
    // Adding puts a copy on the list, so the new entry is taken from its end and not from the
    // object passed in.
    this.currentAttachment.set(this.list().at(-1));
  }

  protected async selectImages(): Promise<void> {
    if (getBoolean(this.anyFile())) return this.selectFile();
    const photos = await this.photos.choose(this.room());
    this.add(photos.map((photo) => ({ attachmentFile: uniqueName(), base64Image: photo })));
  }

  protected async editPhoto(attachment: Attachment): Promise<void> {
    attachment.base64Image = await this.photos.edit(attachment.base64Image ?? '');
    // Returns the same array: the entry was changed in place, and this just notifies what is
    // computed from the list.
    this.list.update((list) => list);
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
    // The entry stays in the array with a mark, which keeps the numbers of the later ones: with
    // the second of three removed, 1 and 3 remain.
    attachment.delete = true;
    this.list.update((list) => list);
  }

  protected setTagsForAttachment(attachment: Attachment, chosen: SelectValue): void {
    // A single value and an array both come out as an array, without null and empty text, while 0
    // stays. Choosing 3, empty text and 5 gives the selected tags 3 and 5 and the text 3|5.
    const values = [chosen].flat().filter((value) => value != null && value !== '');
    attachment.selectedTags = values as (string | number)[];
    attachment.tags = values.join('|');
    this.list.update((list) => list);
  }

  protected back(): void {
    this.cancel();
  }

  private async selectFile(): Promise<void> {
    const isListed = this.appData.serverLevel() >= NAMES_FILE_TYPES;
    const allowed = isListed
      ? allowedExtensions(this.appData.get('ATTACHMENT_SUFFIX_ALLOWED', ''))
      : [];
    // The extensions pdf and png become .pdf,.png here.
    const accept = allowed.map((extension) => `.${extension}`).join();
    const files: Attachment[] = [];
    const leftOut: string[] = [];
    for (const { name, content } of await chooseFiles({ accept, multiple: this.room() > 1 })) {
      const extension = extensionOf(name);
      // Each name is checked again after the choice, whatever the chooser let through. Lower case
      // serves the comparison alone; the new name is built from the extension as written.
      const isAllowed = allowed.includes(extension.toLowerCase());
      // A file that cannot be read becomes undefined and is named among those left out, instead of
      // ending the loop for the rest.
      const read = isAllowed && (await content.catch(() => undefined));
      if (read)
        files.push({ attachmentFile: uniqueName(`.${extension}`), base64Image: asJpeg(read) });
      else leftOut.push(name);
    }
    if (leftOut.length)
      this.tell('task.TaskAttachment.NotAdded', { fileNames: leftOut.join(', ') });
    this.add(files);
  }

  private add(attachments: readonly Attachment[]): void {
    // The first ones win: of five files with room for two, two are added and the limit message
    // follows.
    const fitting = attachments.slice(0, this.room());
    const added = fitting.map((attachment) => ({ ...attachment, create: true }));
    this.list.update((list) => {
      // Pushes onto the opener's array on purpose: with a new array, the opener would not see the
      // added entries.
      list.push(...added);
      return list;
    });
    if (added.length < attachments.length)
      this.tell('task.TaskAttachment.LimitReached', { limit: this.limit });
  }

  private tell(key: string, values: object): void {
    void this.uiTool.showToast(this.translate.instant(key, values) as string);
  }
}

/** What came from the portal has its tags in one text. */
function tagsOf({ selectedTags, tags }: Attachment): SelectValue {
  // An empty selection counts too, since ?? passes over null and undefined alone, so tags that the
  // user cleared do not come back from the text. Empty text gives no tags, where split would give
  // one empty tag.
  return selectedTags ?? (tags ? tags.split('|') : []);
}

/** A short name for the list: the files' own names are long numbers. */
function labelOf({ url, attachmentFile }: Attachment, index: number): string {
  const name = attachmentFile ?? '';
  const extension = extensionOf(name);
  // Numbers start at 1: index 2 with the name 123.jpeg and no address gives upload3.jpeg. A name
  // without an extension is appended whole.
  return `${url ? 'uploaded' : 'upload'}${index + 1}${extension ? `.${extension}` : name}`;
}
