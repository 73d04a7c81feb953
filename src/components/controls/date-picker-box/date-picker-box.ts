import { Component, computed, inject, input, output } from '@angular/core';
import { calendarOutline, chevronBack, chevronForward, timeOutline } from 'ionicons/icons';
import { addDayToDate, getWeekStartDay } from '@app/common/dates/calendar';
import {
  getCurrentDateString,
  parseIonDate,
  parseIonDateTime,
} from '@app/common/dates/control-texts';
import { getTimeFormatLanguage } from '@app/common/locale-formats';
import { NamedPipe, PipeManagerService } from '@app/pipes/pipe-manager.service';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheets } from '@app/providers/ui/sheets';
import { SelectorDatesSheet } from '@app/components/controls/date-selector/selector-dates.sheet';
import { FormField } from '@app/components/controls/form-field/form-field';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { HourCycle, joinDateTime, readClockTime } from '../time-selector/clock-time';
import { PickedDate } from '../time-selector/picked-date';
import { SelectorTimeSheet } from '@app/components/controls/time-selector/selector-time.sheet';
import { rangeText, shortDate, shortDateTime } from './shown-texts';

/** "Muti" is a range of days, "Time" a time of day. */
type Mode = 'Single' | 'Muti' | 'Time';
type Text = string | null | undefined;

/** How a value is written where the page names no pipes. */
const PIPES: Record<Mode, readonly NamedPipe[]> = {
  Single: [{ name: 'dateweekwithoutyear' }],
  Muti: [{ name: 'monthday' }],
  Time: [{ name: 'timeonly' }, { name: 'ampmstr' }],
};

/** The views that mark a required value. */
const MARKED = ['normal', 'blueBox', 'iconLeft'];

/**
 * The field through which screens show and ask for a date, a date with its time, a range of dates or a time. It shows
 * what its page sets: a pick appears once the page has taken it.
 */
@Component({
  selector: 'date-picker-box',
  imports: [Glyph, TranslatePipe],
  host: { '[class.field]': "view() !== 'bare'" },
  templateUrl: './date-picker-box.html',
  styleUrl: './date-picker-box.css',
})
export class DatePickerBox extends FormField {
  private readonly pipeManager = inject(PipeManagerService);
  private readonly sheets = inject(Sheets);

  readonly mode = input<Mode>('Single');
  /** A control text, of a day or of a day and a time. */
  readonly selectedDate = input<Text>(getCurrentDateString());
  /** The control texts of a range: none, its first day, or both ends. */
  readonly startEndDates = input<readonly string[]>([]);
  /** Returned with the answer, so that a page with several fields knows which one has changed. */
  readonly name = input('');
  readonly singleStyle = input<'normal' | 'blueBox' | 'blueTimeBox' | 's30Perform'>('normal');
  readonly multiStyle = input<'normal' | 'iconLeft' | 'pulseFilter'>('normal');
  readonly minDate = input('');
  readonly maxDate = input('');
  readonly readonly = input(false);
  /** Buttons beside a range, for pages that move it themselves. */
  readonly activePreNext = input(false);
  /** Only Sundays can be chosen. */
  readonly isWeekStartOnly = input(false);
  /** Only Saturdays can be chosen. */
  readonly isWeekEndOnly = input(false);
  /** Shows the seven days that begin with the value. */
  readonly displayWeekStartToEnd = input(false);
  /** The day that is marked when the calendar opens, where that is not the value. */
  readonly openAt = input('');
  /** The date may stay empty, so the calendar can clear it. Then `dateChanged` brings an empty text. */
  readonly clearable = input(false);
  readonly withTime = input(false);
  readonly hourCycle = input<HourCycle | null>(null);
  readonly weekStartDay = input<number | null>(null);
  /** Asks for the date and for its time one after the other, as the style "s30Perform" does. */
  readonly sollant30Sheet = input(false);
  readonly emptyLabel = input('');
  readonly emptyRangeLabel = input('');
  /** Shows a time as bare text, without the look of a field. */
  readonly timeOpacity = input(false);
  readonly addPunchBlueBox = input(false);
  readonly datePipe = input<readonly NamedPipe[] | null>(null);

  readonly dateSelected = output<PickedDate>();
  readonly dateChanged = output<string>();
  readonly dateRangeChanged = output<string[]>();
  readonly previousMonthClicked = output();
  readonly nextMonthClicked = output();

  private readonly asksStepwise = computed(
    () => this.sollant30Sheet() || this.singleStyle() === 's30Perform',
  );
  private readonly isInTwoSteps = computed(
    () => this.asksStepwise() && this.withTime() && this.mode() === 'Single',
  );
  private isAsking = false;

  protected readonly icons = { calendarOutline, chevronBack, chevronForward, timeOutline };

  protected readonly view = computed(() => {
    if (this.mode() === 'Muti') return this.multiStyle();
    if (this.mode() === 'Time' && this.timeOpacity()) return 'bare';
    const style = this.mode() === 'Time' ? 'normal' : this.singleStyle();
    return style === 'normal' && this.addPunchBlueBox() ? 'punch' : style;
  });
  protected readonly hasCaption = computed(
    () => !!this.label() && this.view() === 'normal' && this.mode() !== 'Muti',
  );
  protected readonly hasSteps = computed(() => this.mode() === 'Muti' && this.activePreNext());
  protected readonly isMarked = computed(() => {
    const isBoxedTime = this.view() === 'punch' && this.mode() === 'Time';
    return (
      this.hasStar() && (MARKED.includes(this.view()) || (isBoxedTime && !!this.selectedDate()))
    );
  });

  protected isEmpty(): boolean {
    return this.mode() === 'Muti' ? !this.startEndDates().length : !this.selectedDate();
  }

  protected text(): string {
    if (this.mode() === 'Muti') return this.rangeText();
    const text = this.selectedDate();
    if (!text) return '';
    if (this.view() === 'blueTimeBox') return this.dayAndTime(parseIonDateTime(text));
    const hasTime = this.withTime() || this.mode() === 'Time';
    const date = hasTime ? parseIonDateTime(text) : parseIonDate(text);
    if (!this.displayWeekStartToEnd()) return this.write(date);
    return `${this.write(date)} - ${this.write(addDayToDate(date, 6))}`;
  }

  /** What the field says without a value. */
  protected emptyText(hint: string): string {
    const texts: Partial<Record<string, string>> = {
      s30Perform: this.emptyLabel(),
      pulseFilter: this.emptyRangeLabel(),
      punch: hint,
    };
    return texts[this.view()] ?? '';
  }

  /** The short form is English; other languages get the same day and time in their own. */
  private dayAndTime(date: Date): string {
    if (getTimeFormatLanguage() === 'en') return shortDateTime(date);
    return this.write(date, [{ name: 'datetimewithweek' }]);
  }

  private rangeText(): string {
    if (this.view() === 'pulseFilter') return rangeText(this.startEndDates(), shortDate);
    const text = rangeText(this.startEndDates(), (date) => this.write(date));
    return text || (this.view() === 'normal' && !this.activePreNext() ? '-' : '');
  }

  private write(date: Date, pipes = this.datePipe()): string {
    return String(this.pipeManager.applyPipes(date, pipes?.length ? pipes : PIPES[this.mode()]));
  }

  protected async openDateModal(): Promise<void> {
    if (this.readonly() || this.isAsking) return;
    this.isAsking = true;
    const answer = await this.ask().finally(() => (this.isAsking = false));
    if (answer) this.take(answer);
  }

  private take(answer: PickedDate): void {
    // `dateSelected` comes before the new value, but after it where date and time are asked for in two steps.
    if (!this.isInTwoSteps()) this.dateSelected.emit(answer);
    if (this.mode() === 'Muti') this.dateRangeChanged.emit(answer.startEndDates);
    else this.dateChanged.emit(answer.selectedDateStr);
    if (this.isInTwoSteps()) this.dateSelected.emit(answer);
  }

  private ask(): Promise<PickedDate | undefined> {
    if (this.mode() === 'Time') return this.openTimeSheet(this.selectedDate());
    if (this.isInTwoSteps()) return this.askDateThenTime();
    return this.openDateSheet(this.withTime() && this.mode() === 'Single');
  }

  private async askDateThenTime(): Promise<PickedDate | undefined> {
    const day = await this.openDateSheet(false);
    const time = readClockTime(this.selectedDate());
    return day && this.openTimeSheet(joinDateTime(day.selectedDateStr, time));
  }

  private openDateSheet(withTime: boolean): Promise<PickedDate | undefined> {
    const isRange = this.mode() === 'Muti';
    return this.sheets.open(SelectorDatesSheet, {
      mode: isRange ? 'Muti' : 'Single',
      initialDate: isRange ? this.startEndDates() : this.openAt() || this.selectedDate(),
      name: this.name(),
      title: this.label(),
      weekStartDay: this.weekStartDay() ?? getWeekStartDay() ?? 0,
      minDate: this.minDate(),
      maxDate: this.maxDate(),
      isWeekStartOnly: this.isWeekStartOnly(),
      isWeekEndOnly: this.isWeekEndOnly(),
      clearable: this.clearable(),
      withTime,
      hourCycle: this.hourCycle(),
    });
  }

  private openTimeSheet(initialDate: Text): Promise<PickedDate | undefined> {
    return this.sheets.open(SelectorTimeSheet, {
      initialDate,
      name: this.name(),
      title: this.label(),
      hourCycle: this.hourCycle(),
      confirmKey: this.asksStepwise() ? 'additionalTranslation.Apply' : 'common.Done',
    });
  }
}
