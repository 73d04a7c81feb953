/*
 * Draws the card of one question and derives from the question, its parent, and the host's profile
 * and settings which parts of the card appear. The derived values read the question through a
 * watched signal, because questions are changed in place and keep their identity. The parent
 * decides the place, and the place in turn helps to decide whether the card needs an answer
 * control. What the user does goes to the list's own template service or out through the outputs.
 */
import { PercentPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import {
  alertCircleOutline,
  barcodeOutline,
  chevronDown,
  chevronUp,
  trashOutline,
} from 'ionicons/icons';
import { plainText } from '@app/common/plain-text';
import { isNullOrEmpty } from '@app/common/records';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { ManagedAttachments } from '@app/components/perform/attachments/managed-attachments';
import { QuestionAttachments } from '@app/components/perform/attachments/question-attachments';
import { requiresAttachment, takesAttachments } from '@app/domain/perform/attachment-rules';
import { itemsCompliance, shownCompliance } from '@app/domain/perform/compliance';
import { controlOf, type Place, readingFigure, readingOf } from '@app/domain/perform/controls';
import { hasFormat } from '@app/domain/perform/question-tree';
import { scanQuestionOf } from '@app/domain/perform/response-templates';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watch, watched } from '@app/providers/perform/redraw';
import { AnswerControl } from './answer-control';
import { FollowUpLinks } from './follow-up-links';
import { HistoryLink } from './history-link';
import { PhotoLinks } from './photo-links';
import { progressBelow } from './progress';
import { QuestionDocument } from './question-document';
import { QuestionTemplates } from './question-templates';
import { QuestionText } from './question-text';
import { ReadingAnswer } from './reading-answer';
import { WebLink } from './web-link';

const ICONS = { alertCircleOutline, barcodeOutline, chevronDown, chevronUp, trashOutline };

/** The card of one question, wherever it stands in the tree. */
@Component({
  selector: 'app-question-row',
  imports: [
    AnswerControl,
    FollowUpLinks,
    Glyph,
    HistoryLink,
    ManagedAttachments,
    PercentPipe,
    PhotoLinks,
    QuestionAttachments,
    QuestionDocument,
    QuestionText,
    ReadingAnswer,
    TranslatePipe,
    WebLink,
  ],
  host: {
    class: 'card',
    '[class.alarm]': 'compliance() === false',
    '[attr.data-s30-qid]': 'question().questionId',
  },
  templateUrl: './question-row.html',
  styleUrl: './question-row.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestionRow {
  protected readonly host = inject(QuestionHost);
  /**
   * The list provides this service, so its rows share one instance, and a template inserted from a
   * row reaches the list through `added`.
   */
  protected readonly templates = inject(QuestionTemplates);

  readonly question = input.required<QuestionLog>();
  /** Absent for a main question. */
  readonly parent = input<QuestionLog>();
  /** Whether the questions that it has brought are shown; undefined where they cannot be folded away. */
  readonly expanded = input<boolean>();
  readonly toggled = output();
  readonly history = output();

  protected readonly icons = ICONS;
  /**
   * Derived values must read this instead of `question`: after a change in place the input still
   * holds the same object and would not notify them.
   */
  protected readonly q = watched(this.question);
  /**
   * Trimmed because a question without a number would otherwise start with a space: no number and
   * "Clean" give "Clean", number 2 gives "2 Clean".
   */
  protected readonly label = computed(() =>
    `${this.q().questionNo ?? ''} ${plainText(this.q().questionContent)}`.trim(),
  );
  protected readonly progress = progressBelow(this.q, this.host.profile);
  /**
   * Where items are not scanned into the list, a UPC question speaks for its sub-questions and
   * takes its verdict from them. Each of them is watched, so that an answer below recolors this
   * card. With no sub-questions it falls back to its own verdict. Only an exact false raises the
   * alarm class; an open verdict does not.
   */
  protected readonly compliance = computed(() => {
    const question = this.q();
    const standsForItems = !this.host.profile.scansItems && hasFormat(question, Format.UPC);
    const items = standsForItems ? question.subQuestionLogList?.map(watch) : undefined;
    return items?.length ? itemsCompliance(items) : shownCompliance(question, this.host.settings());
  });
  /**
   * The parent's format matters only where the profile scans items: below a barcode group the
   * question is then a product, while with any other profile the same question is a plain
   * sub-question.
   */
  protected readonly place = computed((): Place => {
    if (!this.parent()) return 'main';
    const isProduct =
      this.host.profile.scansItems && hasFormat(this.parent(), Format.BARCODE_GROUP);
    return isProduct ? 'product' : 'sub';
  });
  protected readonly parts = computed(() => {
    const question = this.q();
    const parent = this.parent();
    const { profile } = this.host;
    const { canDeleteUpcQuestion, isCompleted, locksEvidence } = this.host.settings();
    const canChangeItem = canDeleteUpcQuestion && !this.host.readOnly();
    const hasCode = !isNullOrEmpty(question.upc);
    // A main question is never an item. A sub-question is one if it carries a code itself or if a
    // scan question that brought it is found in the parent.
    const isItem =
      profile.scansItems && !!parent && (hasCode || !!scanQuestionOf(parent, question));
    // A value question shows no document or web link, and attachments only if they are required.
    const hasExtras = !hasFormat(question, Format.VALUE);
    const isScored = isCompleted && !hasFormat(question, Format.INFORMATION);
    // Compared with undefined, so that a figure of 0 still counts as a reading.
    const hasFigure = readingFigure(question, profile) !== undefined;
    // Scanning again needs an item, but removal needs only a code, so a main question with a code
    // can be removed and not rescanned. With locked evidence the reading part stays only where
    // there is a figure to show; otherwise it appears for every question that takes a reading.
    return {
      isItem,
      rescan: isItem && canChangeItem,
      remove: hasCode && canChangeItem,
      document: hasExtras ? question.attachmentUrl : null,
      webLink: hasExtras ? question.webLink : null,
      scan: profile.scansItems && hasFormat(question, Format.UPC),
      reading: locksEvidence ? hasFigure : !!readingOf(question, profile),
      control:
        !!controlOf(question, this.place(), profile) ||
        !!question.isShowAddInfo ||
        !!question.flagShowReactivateClusterDate,
      // A reading tells its verdict itself.
      verdict: !hasFigure,
      score: isScored && !isNullOrEmpty(question.scoreList),
      percentage: isScored && !isNullOrEmpty(question.scorePercentage),
      attachments: requiresAttachment(question) || (hasExtras && takesAttachments(question)),
    };
  });
}
