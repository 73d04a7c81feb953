/*
 * Draws the heading of a question group: number and text, progress, an icon for its state and,
 * depending on the profile, links, score and history. It holds no open or closed state: the parent
 * passes in `expanded` and `enabled`, and a tap just emits `toggled`, so nothing opens unless the
 * parent answers with a new `expanded`. The profile's `groupHeads` sets the extent: 'text' drops
 * the number, and 'full' alone brings the extras.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { barcodeOutline, chevronDown, chevronUp } from 'ionicons/icons';
import { isNullOrEmpty } from '@app/common/records';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { hasFormat } from '@app/domain/perform/question-tree';
import { QuestionFormatType, type QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watched } from '@app/providers/perform/redraw';
import { HistoryLink } from './history-link';
import { PhotoLinks } from './photo-links';
import { progressBelow } from './progress';
import { QuestionDocument } from './question-document';
import { QuestionText } from './question-text';
import { WebLink } from './web-link';

/** The heading of a group with its progress. A barcode group opens only once its code was read. */
@Component({
  selector: 'app-group-head',
  imports: [Glyph, HistoryLink, PhotoLinks, QuestionDocument, QuestionText, TranslatePipe, WebLink],
  host: { '[class.closed]': '!expanded()', '[attr.data-s30-qid]': 'question().questionId' },
  template: `
    <button
      type="button"
      class="head"
      [disabled]="!enabled()"
      [attr.aria-expanded]="expanded()"
      (click)="toggled.emit()"
    >
      <h2><app-question-text [content]="q().questionContent" [number]="number()" /></h2>
      @if (enabled() && progress().total) {
        <span class="count">{{ 'task.taskQuestionList.progress' | translate: progress() }}</span>
      }
      <span [appGlyph]="icon()"></span>
    </button>
    @if (expanded() && codes()) {
      <small>{{ codes() }}</small>
    } @else if (!enabled() && !readOnly()) {
      <small>{{ 'task.taskQuestionList.scanToOpen' | translate }}</small>
    }
    @if (q().triggerPhotoUrlList?.length) {
      <app-photo-links [urls]="q().triggerPhotoUrlList" />
    }
    @if (extras(); as has) {
      @if (has.document; as url) {
        <app-question-document [question]="q()" [url]="url" />
      }
      @if (has.webLink; as url) {
        <app-web-link [url]="url" />
      }
      @if (has.score) {
        <dl class="facts">
          <dt>{{ 'task.taskQuestionList.Score' | translate }}</dt>
          <dd>{{ q().score }}</dd>
        </dl>
      }
      @if (has.history) {
        <app-history-link (opened)="history.emit()" />
      }
    }
  `,
  styles: `
    .head {
      margin: 0;
      opacity: 1;
    }
    h2 {
      min-width: 0;
    }
    .head:disabled > .glyph {
      color: var(--muted);
    }
    small {
      display: block;
      margin: -8px 0 8px;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupHead {
  private readonly host = inject(QuestionHost);
  protected readonly readOnly = this.host.readOnly;

  readonly question = input.required<QuestionLog>();
  readonly expanded = input.required<boolean>();
  /**
   * Parents that lock no groups can leave this out. When it is false the button takes no taps, the
   * count is hidden and a hint to scan appears unless the host is read-only.
   */
  readonly enabled = input(true);
  readonly toggled = output();
  readonly history = output();

  protected readonly q = watched(this.question);
  protected readonly number = computed(() =>
    this.host.profile.groupHeads === 'text' ? null : this.q().questionNo,
  );
  /**
   * Undefined skips the whole block in the template. Otherwise `document` and `webLink` hold the
   * address itself and not just true, because `&&` returns its right side; the template tests and
   * names it in one step.
   */
  protected readonly extras = computed(() => {
    if (this.host.profile.groupHeads !== 'full') return undefined;
    const question = this.q();
    const { attachmentUrl, webLink, scoreList, hasHistory } = question;
    // A plain group shows neither document nor web link even if its record has them, but may still
    // show score and history.
    const hasLinks = !hasFormat(question, QuestionFormatType.GROUP);
    // The score waits for a completed task and a filled `scoreList`, although the figure displayed
    // is `score`.
    return {
      document: hasLinks && attachmentUrl,
      webLink: hasLinks && webLink,
      score: this.host.settings().isCompleted && !isNullOrEmpty(scoreList),
      history: hasHistory,
    };
  });
  /**
   * A value list of nothing but spaces is trimmed to an empty string, so no blank line appears
   * under the heading.
   */
  protected readonly codes = computed(() =>
    hasFormat(this.q(), QuestionFormatType.BARCODE_GROUP) ? this.q().valueList?.trim() : '',
  );
  /**
   * This takes the signal and not its current value, so the counts follow the question. A total of
   * 0 hides the count.
   */
  protected readonly progress = progressBelow(this.q, this.host.profile);
  /**
   * The lock is tested first, so a group that is not enabled shows the barcode whatever `expanded`
   * says.
   */
  protected readonly icon = computed(() => {
    if (!this.enabled()) return barcodeOutline;
    return this.expanded() ? chevronUp : chevronDown;
  });
}
