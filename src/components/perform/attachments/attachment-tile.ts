import { Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { awaited } from '@app/common/awaited';
import { attachmentName } from '@app/domain/attachments/attachment';
import { extensionOf, fileNameOf } from '@app/domain/attachments/file-kinds';
import { isAttachmentImage } from '@app/domain/perform/attachment-rules';
import type { QuestionAttachment } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** A photo, or a file with its thumbnail, ending and name. A tap shows it large. */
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
      @if (picture.value(); as source) {
        <img alt="" [src]="source" />
      } @else if (picture.isLoading()) {
        <ion-spinner aria-hidden="true" />
      }
      @if (!isImage()) {
        <small>
          <b>{{ extension() }}</b>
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
  readonly removed = output();

  protected readonly name = computed(() => fileNameOf(attachmentName(this.attachment())));
  protected readonly extension = computed(() => extensionOf(this.name()).toUpperCase());
  protected readonly isImage = computed(() => isAttachmentImage(this.attachment()));
  protected readonly picture = awaited(() => this.pictureOf(this.attachment()));

  constructor() {
    addIcons({ close });
  }

  protected open(): Promise<void> {
    return this.viewer.showAttachment(this.attachment());
  }

  private async pictureOf(attachment: QuestionAttachment): Promise<string | null | undefined> {
    if (isAttachmentImage(attachment)) return attachment.url || attachment.base64Image;
    // A copy: the service puts the content on what it is given, and the task would carry it to the portal.
    const copy = { ...attachment };
    this.thumbnails.clearFailed(copy);
    return this.thumbnails.ensureThumbnail(copy);
  }
}
