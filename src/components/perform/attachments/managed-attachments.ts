/*
 * Shows the attachments of a question as tiles that cannot be removed here, and a button that
 * opens the manager for changes. With attachments the button shows their count, also when
 * read-only; without them it appears only if the question may be edited and has an offer. The
 * manager works on the question's own list and reports each change through a callback, which marks
 * the question and redraws it.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attachOutline, cameraOutline } from 'ionicons/icons';
import { attachmentOffer, getAttachmentsSize } from '@app/domain/perform/attachment-rules';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redraw, watched } from '@app/providers/perform/redraw';
import { Sheets } from '@app/providers/ui/sheets';
import { AttachmentTile } from './attachment-tile';

/** The photos and files of a question that travel inside the record, with the way into the attachment manager. */
@Component({
  selector: 'app-managed-attachments',
  imports: [AttachmentTile, IonIcon, TranslatePipe],
  template: `
    @if (tiles().length) {
      <div class="photos">
        @for (tile of tiles(); track tile) {
          <app-attachment-tile [attachment]="tile" />
        }
      </div>
    }
    @if (count()) {
      <button type="button" class="btn" aria-haspopup="dialog" (click)="goToAttachmentDetail()">
        <ion-icon name="attach-outline" />
        {{ count() }} {{ 'task.taskQuestionList.attachments' | translate: { count: count() } }}
      </button>
    } @else if (!readOnly() && offer(); as offer) {
      <button type="button" class="btn" aria-haspopup="dialog" (click)="goToAttachmentDetail()">
        <ion-icon [name]="offer.anyFile ? 'attach-outline' : 'camera-outline'" />
        {{ 'v15.Attachment' | translate }} ({{ offer.note | translate }})
      </button>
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
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ManagedAttachments {
  private readonly host = inject(QuestionHost);
  private readonly sheets = inject(Sheets);

  readonly question = input.required<QuestionLog>();

  /**
   * The values below read the question through this signal and not through the input: edits happen
   * in place, the input keeps its reference, and only redraw() makes them compute again.
   */
  private readonly q = watched(this.question);
  /**
   * Either reason is enough: a host that is read-only as a whole, or settings that lock the
   * evidence.
   */
  protected readonly readOnly = computed(
    () => this.host.readOnly() || !!this.host.settings().locksEvidence,
  );
  protected readonly count = computed(() => getAttachmentsSize(this.q().attachmentList));
  /**
   * Decides whether an empty question gets a button, and its anyFile is passed on to the manager
   * as well.
   */
  protected readonly offer = computed(() => attachmentOffer(this.q(), this.host.profile));
  /** Copies: the manager edits a photo in place, and its tile must follow. */
  protected readonly tiles = computed(() =>
    (this.q().attachmentList ?? [])
      .filter((one) => one && !one.delete && (one.url || one.base64Image))
      .map((one) => ({ ...one })),
  );

  constructor() {
    // Both icons are registered, because the template picks between them by name at run time.
    addIcons({ attachOutline, cameraOutline });
  }

  protected async goToAttachmentDetail(): Promise<void> {
    // Lazy: tasks share this row and never open the manager.
    const { TaskAttachmentSheet } =
      await import('@app/components/controls/attachment-manager/task-attachment.sheet');
    // Read once and kept, so that the callback marks the same record whose list the sheet was
    // given, even if the input changes while it is open.
    const question = this.question();
    // A missing list is created on the question itself. Were an empty array passed without being
    // assigned, photos added by the manager would not reach the question.
    await this.sheets.open(TaskAttachmentSheet, {
      attachmentlist: (question.attachmentList ??= []),
      attachmentTagList: question.attachmentTagList,
      readonly: this.readOnly(),
      anyFile: !!this.offer()?.anyFile,
      // Not once the sheet has closed: the system can end the app while the next photo is taken.
      changed: () => {
        // The manager changes the list in place, which no signal notices, so both the mark and the
        // redraw have to be asked for.
        this.host.markChanged(question);
        redraw(question);
      },
    });
  }
}
