/*
 * Shows the attachments of a question in groups, each with a note, its tiles and a button to add.
 * Adding runs through the picker and then pushes to the question's list; removing clears the local
 * content and then changes the attachment. Both end in showChange(), because edits in place go
 * unnoticed otherwise. The groups and captions are worked out by plain methods at each rendering,
 * so they follow the question as it is then.
 */
import { Component, inject, input } from '@angular/core';
import { add, attachOutline, cameraOutline } from 'ionicons/icons';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { roomLeft } from '@app/domain/attachments/attachment';
import {
  type AttachmentGroup,
  attachmentGroups,
  removeAttachment,
} from '@app/domain/perform/attachment-rules';
import type { QuestionCaptions } from '@app/domain/perform/question-captions';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redraw } from '@app/providers/perform/redraw';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { FollowUp } from '../answering/follow-up';
import { AttachmentPicker } from './attachment-picker';
import { AttachmentTile } from './attachment-tile';

/** The photos and files of a question, edited in place. It is redrawn with its row: compliance decides what is required. */
@Component({
  selector: 'app-question-attachments',
  imports: [AttachmentTile, Glyph, TranslatePipe],
  template: `
    @for (group of groups(); track group.kind) {
      @if (hint(group); as hint) {
        <small>{{ hint | translate }}</small>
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
              <span [appGlyph]="icons.add"></span>
            </button>
          }
        </div>
      } @else if (canAdd()) {
        <button type="button" class="btn" (click)="add(group)">
          <span
            [appGlyph]="group.kind === 'photo' ? icons.cameraOutline : icons.attachOutline"
          ></span>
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
  private readonly followUp = inject(FollowUp);
  private readonly host = inject(QuestionHost);
  /**
   * Read once when the component is created; a later change of the setting shows only in a new
   * component.
   */
  private readonly limit = inject(AppDataService).get('LIMIT_SIZE_OF_ATTACHMENTS');
  private readonly picker = inject(AttachmentPicker);
  private readonly thumbnails = inject(AttachmentThumbnailService);

  readonly question = input.required<QuestionLog>();
  readonly captions = input.required<QuestionCaptions>();
  readonly readOnly = input(false);

  protected readonly icons = { add, attachOutline, cameraOutline };

  /**
   * A method and not a computed value: the question keeps its reference when edited in place, so a
   * computed value would go on returning the old groups.
   */
  protected groups(): AttachmentGroup[] {
    return attachmentGroups(this.question());
  }

  protected canAdd(): boolean {
    // A missing list counts as empty. Without room the button disappears from each group, since
    // the limit is checked against the whole list and not per group.
    return !this.readOnly() && roomLeft(this.question().attachmentList ?? [], this.limit) > 0;
  }

  /**
   * Notes are only for what is optional and can still be added by an editor. An empty photo group
   * gets photoIsOptional, one with a photo gets morePhotosAreOptional, and a group of files loses
   * its note with the first file. A caption that is not set means no note.
   */
  protected hint({ kind, required, attachments }: AttachmentGroup): string | undefined {
    if (required || this.readOnly()) return undefined;
    const { photoIsOptional, morePhotosAreOptional, fileIsOptional } = this.captions();
    if (attachments.length) return kind === 'photo' ? morePhotosAreOptional : undefined;
    return kind === 'photo' ? photoIsOptional : fileIsOptional;
  }

  /**
   * The combined case is tested first, so such a group gets the same text whether it is required
   * or not. It also serves as the label of the small button beside the tiles, which has no text.
   */
  protected prompt({ kind, combined, required }: AttachmentGroup): string {
    const captions = this.captions();
    if (combined) return captions.addPhotoOrFile;
    if (kind === 'photo') return required ? captions.addPhoto : captions.addOptionalPhoto;
    return required ? captions.addFile : captions.addOptionalFile;
  }

  protected async add(group: AttachmentGroup): Promise<void> {
    // Held from before the wait, so that the attachment goes to the question it was taken for even
    // if the input has moved on.
    const asked = this.question();
    const attachment = await this.picker.pick(asked, group);
    if (!attachment) return;
    // A save can replace the tree while the camera is open.
    const question = this.followUp.current(asked);
    // The list may be missing on a question without attachments and is then created on it.
    (question.attachmentList ??= []).push(attachment);
    this.showChange(question);
  }

  protected remove(attachment: QuestionAttachment): void {
    // The content goes first, while the attachment is still as the service knew it.
    this.thumbnails.clearLocalContent(attachment);
    // Gets the attachment without its list, so the entry is not taken out of the array here; the
    // next rendering asks groups() again for what is left to show.
    removeAttachment(attachment);
    this.showChange(this.question());
  }

  /**
   * Takes the question as an argument because add() may have written to a newer record than the
   * input holds.
   */
  private showChange(question: QuestionLog): void {
    this.host.markChanged(question);
    redraw(question);
  }
}
