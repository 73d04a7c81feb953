import { ChangeDetectorRef, Component, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { add, attachOutline, cameraOutline } from 'ionicons/icons';
import { roomLeft } from '@app/domain/attachments/attachment';
import {
  type AttachmentGroup,
  attachmentGroups,
  removeAttachment,
} from '@app/domain/perform/attachment-rules';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AttachmentPicker } from './attachment-picker';
import { AttachmentTile } from './attachment-tile';

const PROMPTS = {
  photo: 'task.TaskAttachment.CapturePhoto',
  file: 'task.TaskAttachment.UploadFile',
  combined: 'sollant.clipboard30.takePhotoOrUpload',
};

/** The photos and files of a question, edited in place. It is redrawn with its row: compliance decides what is required. */
@Component({
  selector: 'app-question-attachments',
  imports: [AttachmentTile, IonIcon, TranslatePipe],
  template: `
    @for (group of groups(); track group.kind) {
      @if (group.kind === 'photo' && !group.required && !readOnly()) {
        <small>{{ 'sollant.clipboard30.addPhotosOptional' | translate }}</small>
      }
      @if (group.attachments.length) {
        <div class="photos">
          @for (attachment of group.attachments; track attachment) {
            <app-attachment-tile
              [attachment]="attachment"
              [removable]="!readOnly()"
              (removed)="remove(attachment)"
            />
          }
          @if (canAdd()) {
            <button
              type="button"
              [attr.aria-label]="prompt(group) | translate"
              (click)="add(group)"
            >
              <ion-icon name="add" />
            </button>
          }
        </div>
      } @else if (canAdd()) {
        <button type="button" class="btn" (click)="add(group)">
          <ion-icon [name]="group.kind === 'photo' ? 'camera-outline' : 'attach-outline'" />
          {{ prompt(group) | translate }}
          @if (group.required) {
            <span class="error">*</span>
          }
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 8px;
      grid-template-columns: minmax(0, 1fr);
    }
    :host:empty {
      display: none;
    }
    .photos {
      flex-wrap: wrap;
    }
  `,
})
export class QuestionAttachments {
  private readonly limit = inject(AppDataService).get('LIMIT_SIZE_OF_ATTACHMENTS');
  private readonly picker = inject(AttachmentPicker);
  private readonly thumbnails = inject(AttachmentThumbnailService);
  private readonly view = inject(ChangeDetectorRef);

  readonly question = input.required<QuestionLog>();
  readonly readOnly = input(false);
  readonly changed = output();

  constructor() {
    addIcons({ add, attachOutline, cameraOutline });
  }

  protected groups(): AttachmentGroup[] {
    return attachmentGroups(this.question());
  }

  protected canAdd(): boolean {
    return !this.readOnly() && roomLeft(this.question().attachmentList ?? [], this.limit) > 0;
  }

  protected prompt({ kind, combined }: AttachmentGroup): string {
    return PROMPTS[combined ? 'combined' : kind];
  }

  protected async add(group: AttachmentGroup): Promise<void> {
    if (!(await this.picker.addTo(this.question(), group))) return;
    this.view.markForCheck();
    this.changed.emit();
  }

  protected remove(attachment: QuestionAttachment): void {
    this.thumbnails.clearLocalContent(attachment);
    removeAttachment(this.question(), attachment);
    this.changed.emit();
  }
}
