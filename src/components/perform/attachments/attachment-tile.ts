/*
 * Shows one attachment as a button that opens the viewer, with an optional second button to remove
 * it. What is drawn comes from load(): an image brings its own source, while for other files the
 * thumbnail service is asked for a picture and the local content. Until that is there, a spinner
 * takes the place of the picture. The tile changes nothing itself and leaves the removal to its
 * parent.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { awaited } from '@app/common/awaited';
import { attachmentName } from '@app/domain/attachments/attachment';
import { extensionOf, fileNameOf, fileSize } from '@app/domain/attachments/file-kinds';
import { isAttachmentImage } from '@app/domain/perform/attachment-rules';
import type { QuestionAttachment } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

interface Shown {
  /**
   * Empty if no picture could be had; the tile then shows just the ending and the name, with the
   * size if it is known.
   */
  picture?: string | null;
  /** Only of a file whose content is on the device. */
  size?: string | null;
}

/** A photo, or a file with its thumbnail, ending, size and name. A tap shows it large. */
@Component({
  selector: 'app-attachment-tile',
  imports: [IonIcon, IonSpinner, TranslatePipe],
  template: `
    <button
      type="button"
      class="picture"
      [attr.aria-label]="isImage() ? name() : null"
      (click)="open()"
    >
      @if (shown.value()?.picture; as source) {
        <img alt="" [src]="source" />
      } @else if (shown.isLoading()) {
        <ion-spinner aria-hidden="true" />
      }
      @if (!isImage()) {
        <small>
          <b>{{ extension() }}</b>
          {{ shown.value()?.size }}
          <br />
          {{ name() }}
        </small>
      }
    </button>
    @if (removable()) {
      <button
        type="button"
        class="icon"
        [attr.aria-label]="('task.myTask.Remove' | translate) + ' ' + name()"
        (click)="removed.emit()"
      >
        <ion-icon name="close" />
      </button>
    }
  `,
  styleUrl: './attachment-tile.css',
})
export class AttachmentTile {
  private readonly thumbnails = inject(AttachmentThumbnailService);
  private readonly viewer = inject(AttachmentViewer);

  readonly attachment = input.required<QuestionAttachment>();
  readonly removable = input(false);
  /**
   * Emitted on a tap alone; the parent takes the attachment off and redraws.
   */
  readonly removed = output();

  protected readonly name = computed(() => fileNameOf(attachmentName(this.attachment())));
  protected readonly extension = computed(() => extensionOf(this.name()).toUpperCase());
  protected readonly isImage = computed(() => isAttachmentImage(this.attachment()));
  protected readonly shown = awaited(() => this.load(this.attachment()));

  constructor() {
    // The template asks for the icon by name, which ionicons finds only after it has been
    // registered.
    addIcons({ close });
  }

  protected open(): Promise<void> {
    return this.viewer.showAttachment(this.attachment());
  }

  private async load(attachment: QuestionAttachment): Promise<Shown> {
    if (isAttachmentImage(attachment)) {
      // An empty url counts as missing too, so a photo just taken is drawn from its base64
      // content.
      return { picture: attachment.url || attachment.base64Image };
    }
    // A copy: the service puts the content on what it is given, and the task would carry it to the portal.
    const copy = { ...attachment };
    // Goes before ensureThumbnail, so that an earlier failure is cleared when the thumbnail is
    // asked for again.
    this.thumbnails.clearFailed(copy);
    const picture = await this.thumbnails.ensureThumbnail(copy);
    // Content held by the service goes first, then what the attachment carries. A file known only
    // by its url has neither, so it gets no size.
    const content = this.thumbnails.getLocalContent(copy) ?? attachment.base64Image;
    return { picture, size: content && fileSize(content) };
  }
}
