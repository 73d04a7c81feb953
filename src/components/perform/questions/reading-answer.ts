/*
 * Derives what a reading's card shows, from the figure with its caption and unit to the verdict
 * and the result line, and starts a new capture. Whether the question is read by a probe decides
 * the caption, the button and which kind of capture `read` starts; standing as a product changes
 * the wording. The new figure is not returned here: `read` only starts the capture, and the
 * derived values follow the watched question.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { createOutline, keypadOutline, refresh, thermometerOutline } from 'ionicons/icons';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { Answering } from '@app/components/perform/answering/answering';
import { shownCompliance } from '@app/domain/perform/compliance';
import { type Place, readingFigure, readingOf } from '@app/domain/perform/controls';
import { getLabelBySelectedValue } from '@app/domain/perform/options';
import { awaitsEvaluation, getFormula } from '@app/domain/perform/readings';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watched } from '@app/providers/perform/redraw';

/** A question that is answered by a probe or on the number pad: the figure, and what it means. */
@Component({
  selector: 'app-reading-answer',
  imports: [Glyph, TranslatePipe],
  host: { class: 'rows' },
  templateUrl: './reading-answer.html',
  styles: `
    .btn {
      width: 100%;
    }
    .tag {
      padding-inline: 6px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReadingAnswer {
  protected readonly icons = { createOutline, keypadOutline, refresh, thermometerOutline };
  protected readonly answering = inject(Answering);
  protected readonly host = inject(QuestionHost);

  readonly question = input.required<QuestionLog>();
  readonly place = input<Place>();

  private readonly q = watched(this.question);
  protected readonly isProbe = computed(() => readingOf(this.q()) === 'temperature');
  /** The key of the word above the figure. */
  protected readonly caption = computed(() => {
    if (!this.isProbe()) return 'task.taskQuestionList.value';
    return this.isProduct()
      ? 'task.taskQuestionList.Temperature'
      : 'additionalTranslation.Capturedtemp';
  });
  protected readonly figure = computed(() => readingFigure(this.q()));
  protected readonly isWaiting = computed(() => awaitsEvaluation(this.q()));
  protected readonly refusal = computed(() => this.host.refusalOf?.(this.q()));
  /**
   * Only "C" in either case gives Celsius; a missing or other setting gives Fahrenheit. This picks
   * the label alone, and the figure is not converted here.
   */
  protected readonly unit = computed(() =>
    this.host.settings().temperatureUnit?.toUpperCase() === 'C' ? '°C' : '°F',
  );
  /**
   * Profiles that judge uncounted or unanswered questions show the verdict stored on the question,
   * with null for none. The others leave it to the common rule, which also weighs the settings.
   */
  protected readonly compliance = computed(() =>
    this.host.profile.judgesUncounted || this.host.profile.judgesUnanswered
      ? (this.q().compliance ?? null)
      : shownCompliance(this.q(), this.host.settings()),
  );
  /**
   * Joins the label of the selected value and, if the setting asks for it, the formula. Empty
   * parts are dropped, so a lone part gets no stray space.
   */
  protected readonly result = computed(() => {
    const formula = this.host.settings().showFormulaInPerform
      ? getFormula(this.q(), this.host.profile)
      : null;
    // A line must not end between an operator and its number.
    const unbroken = formula?.replace(/([<>=]) /g, '$1\u00a0');
    // In "a >= 5" the space after "=" is now a non-breaking one, while the space before ">" may
    // still end a line.
    return [getLabelBySelectedValue(this.q()), unbroken].filter(Boolean).join(' ');
  });
  /**
   * Used by `caption` further up, which works because a computed value runs when it is first read,
   * after all fields are set.
   */
  private readonly isProduct = computed(() => this.place() === 'product');
  protected readonly captureLabel = computed(() =>
    this.isProduct()
      ? 'task.taskQuestionList.TakeTemperature'
      : this.host.profile.captions.takeTemperature,
  );
  /** Without `collapseTemp`, the button for a new capture stays under the reading; a product's always does. */
  protected readonly keepsButton = computed(
    () => this.isProbe() && (this.isProduct() || !this.host.settings().collapseTemp),
  );

  /**
   * The capture is not awaited, so the tap handler returns at once.
   */
  protected read(): void {
    if (this.isProbe()) void this.answering.takeTemperature(this.question());
    else void this.answering.enterNumber(this.question());
  }
}
