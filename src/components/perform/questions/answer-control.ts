/*
 * Picks the control that fits a question from its format, its place and the host's rule profile,
 * and passes taps on to the answering service. What is displayed is computed from `q`, the watched
 * question, while the handlers give `question()` itself to `Answering`; nothing is stored here.
 * The place changes several details: a cell may have its own prompt, lists plain names for a
 * multiple choice, and hands on a radio choice in the form that the profile asks for.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { chevronDown } from 'ionicons/icons';
import { getNameByIds } from '@app/common/choice-labels';
import { isSameValue } from '@app/common/records';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { AddInfo } from '@app/components/perform/answering/add-info';
import { Answering } from '@app/components/perform/answering/answering';
import { controlOf, type Place, radioOptions } from '@app/domain/perform/controls';
import { pickerTextOf } from '@app/domain/perform/date-answers';
import {
  checkBoxChecked,
  getLabelBySelectedValue,
  hasDropdownAnswer,
  s30MultiSelectMoreCount,
  s30MultiSelectPreview,
} from '@app/domain/perform/options';
import { hasFormat } from '@app/domain/perform/question-tree';
import {
  QuestionFormatType as Format,
  type QuestionLog,
  type QuestionOption,
} from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watched } from '@app/providers/perform/redraw';
import { PhotoLinks } from './photo-links';
import { QuestionTemplates } from './question-templates';
import { QuestionText } from './question-text';
import { TypedAnswer } from './typed-answer';

/** Radio buttons of one name form a group in the whole document, and covered pages stay in it. */
let groups = 0;

/** The control of a question's format, with its additional information: the same in a card and in a grid cell. */
@Component({
  selector: 'app-answer-control',
  imports: [AddInfo, DatePickerBox, Glyph, PhotoLinks, QuestionText, TranslatePipe, TypedAnswer],
  templateUrl: './answer-control.html',
  styleUrl: './answer-control.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AnswerControl {
  protected readonly answering = inject(Answering);
  private readonly host = inject(QuestionHost);
  protected readonly captions = this.host.profile.captions;
  protected readonly readOnly = this.host.readOnly;
  /** A grid has none: its cells bring no templates. */
  private readonly templates = inject(QuestionTemplates, { optional: true });

  readonly question = input.required<QuestionLog>();
  readonly place = input.required<Place>();
  /** The control's name for screen readers. */
  readonly label = input.required<string>();

  protected readonly chevronDown = chevronDown;
  protected readonly q = watched(this.question);
  protected readonly control = computed(() => controlOf(this.q(), this.place(), this.host.profile));
  protected readonly isCell = computed(() => this.place() === 'cell');
  /**
   * The grid prompt counts only in a cell and only if the captions have one; an empty or missing
   * one falls through to the general prompt.
   */
  protected readonly prompt = computed(
    () => (this.isCell() && this.captions.selectOneInGrid) || this.captions.selectOne,
  );
  /**
   * The counter goes up once for each instance: the first control gets answer-1, the next
   * answer-2. With a shared name, a choice in one question would clear the radio button of
   * another.
   */
  protected readonly groupName = `answer-${++groups}`;
  protected readonly options = computed(() => radioOptions(this.q()));
  /**
   * The label is looked up only once there is an answer; until then the empty string lets the
   * template tell that nothing is chosen.
   */
  protected readonly choice = computed(() =>
    hasDropdownAnswer(this.q()) ? getLabelBySelectedValue(this.q()) : '',
  );
  protected readonly lacksTemplate = computed(() => this.answering.lacksTemplate(this.q()));
  /**
   * A cell gets its text alone, so `more` and `count` are undefined there. Elsewhere `count` is
   * also undefined when the question has no array of selected values.
   */
  protected readonly several = computed(() => {
    const question = this.q();
    const { optionList, selectedValueArray } = question;
    if (this.isCell()) return { text: getNameByIds(optionList, selectedValueArray) };
    return {
      text: s30MultiSelectPreview(question),
      more: s30MultiSelectMoreCount(question),
      count: selectedValueArray?.length,
    };
  });
  protected readonly pickerText = computed(() => pickerTextOf(this.q()));
  protected readonly datePipe = computed(() => [
    { name: this.q().dateOnlyBoolean ? 'dateonly' : 'datetime' },
  ]);
  /**
   * A missing flag counts as false, and in a cell or for a single choice the flag has no effect.
   */
  protected readonly reactivates = computed(
    () =>
      !!this.q().flagShowReactivateClusterDate &&
      !this.isCell() &&
      !hasFormat(this.q(), Format.SINGLE_CHOICE),
  );

  /**
   * A grid may have stored the value as text, and a strict comparison of '1' with an option's 1
   * would leave the chosen button unmarked, so the comparison is left to `isSameValue`.
   */
  protected isChosen({ value }: QuestionOption): boolean {
    return hasDropdownAnswer(this.q()) && isSameValue(value, this.q().selectedValueInt);
  }

  protected isTicked({ value }: QuestionOption): boolean {
    return checkBoxChecked(this.q(), value);
  }

  /** No formula rules an option out in a grid. */
  protected selectRadio(option: QuestionOption, tap: Event): void {
    // The browser then marks the old choice again.
    if (!this.answering.mayChoose(this.question(), option.value)) return tap.preventDefault();
    const { label, value } = option;
    // With `gridStoresText` an option value of 1 goes out of a cell as '1'. The converted value is
    // used for cells alone; elsewhere the option is passed on whole, with its other fields.
    const stored = this.host.profile.gridStoresText ? String(value) : value;
    const chosen = this.isCell() ? { label, value: stored } : option;
    void this.answering.choose(this.question(), chosen);
  }

  protected openSingleSelect(): void {
    // A local constant keeps its null check inside the arrow function below; for a property the
    // type checker would forget it.
    const { templates } = this;
    const question = this.question();
    // The lookup is wrapped in a function, so opening the sheet does not start it by itself. It
    // stays undefined in a grid, which has no templates, under a profile that loads none, and for
    // other formats.
    const loadTemplate =
      templates && this.host.profile.loadsTemplates && hasFormat(question, Format.DROPDOWN_TEMPLATE)
        ? () => templates.findTemplateForDropdown(question)
        : undefined;
    void this.answering.openSingleSelect(question, loadTemplate, this.place());
  }
}
