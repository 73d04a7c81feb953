import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarOutline, timeOutline } from 'ionicons/icons';
import { formatIonDateString, parseIonDate } from '@app/common/dates/control-texts';
import { getIonHourCycle } from '@app/common/option-lists';
import { PipeManagerService } from '@app/pipes/pipe-manager.service';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { HourCycle, joinDateTime, readClockTime, showClockTime } from '../time-selector/clock-time';
import { PickedDate } from '../time-selector/picked-date';
import { TimeWheels } from '../time-selector/time-wheels';
import { clamp, dateLimits, nearestChoice, pickRange } from './month';
import { MonthCalendar } from './month-calendar';

const MONDAY = 1;

/** Asks for a day, for a day with a time, or for the first and the last day of a range. */
@Component({
  selector: 'app-selector-dates',
  imports: [IonIcon, MonthCalendar, TimeWheels, TranslatePipe],
  templateUrl: './selector-dates.sheet.html',
  styles: `
    .fact {
      row-gap: 8px;
      justify-content: space-between;
    }
    .stack {
      display: grid;
    }
    .stack > * {
      grid-area: 1 / 1;
    }
  `,
})
export class SelectorDatesSheet extends Sheet<PickedDate> {
  private readonly pipes = inject(PipeManagerService);

  readonly mode = input<'Single' | 'Muti'>('Single');
  /** A control text; for a range a list of two, one or none. */
  readonly initialDate = input<string | readonly string[] | null>();
  readonly name = input('');
  /** What the date is for. */
  readonly title = input('');
  readonly weekStartDay = input(MONDAY);
  /** Only Sundays can be chosen. */
  readonly isWeekStartOnly = input(false);
  /** Only Saturdays can be chosen. */
  readonly isWeekEndOnly = input(false);
  readonly minDate = input('');
  readonly maxDate = input('');
  /** Whether a single day can be cleared. A range always can. */
  readonly clearable = input(false);
  readonly withTime = input(false);
  readonly hourCycle = input<HourCycle | null>(null);

  protected readonly isRange = computed(() => this.mode() === 'Muti');
  protected readonly limits = computed(() =>
    dateLimits({
      minDate: this.minDate(),
      maxDate: this.maxDate(),
      isWeekStartOnly: this.isWeekStartOnly(),
      isWeekEndOnly: this.isWeekEndOnly(),
    }),
  );
  private readonly start = computed(() => this.startingTexts());
  protected readonly picked = linkedSignal(() => this.start().map(formatIonDateString).sort());
  /** Clearing a date is an answer too. */
  protected readonly canConfirm = computed(
    () => this.picked().length > 0 || this.start().length > 0,
  );
  protected readonly time = linkedSignal(() => readClockTime(this.start()[0]));
  protected readonly cycle = computed(() => this.hourCycle() ?? getIonHourCycle());

  /** Whether the wheels for the time are shown in place of the calendar, which keeps its month and its height. */
  protected readonly isTimeOpen = signal(false);
  /** The time on the wheels, or the nearest that the limits allow on that day. */
  private readonly allowedTime = computed(() => {
    const [day] = this.picked();
    return day ? readClockTime(clamp(joinDateTime(day, this.time()), this.limits())) : this.time();
  });
  protected readonly shownTime = computed(() => showClockTime(this.allowedTime(), this.cycle()));
  protected readonly shownDays = computed(() => {
    const pipe = this.isRange() ? 'monthdaywithoutyear' : 'dateweekwithoutyear';
    return this.picked()
      .map((day) => this.pipes.transform(parseIonDate(day), pipe))
      .join(' - ');
  });

  constructor() {
    super();
    addIcons({ calendarOutline, timeOutline });
  }

  protected selectDay(day: string): void {
    this.picked.update((picked) => (this.isRange() ? pickRange(picked, day) : [day]));
  }

  protected confirmDateOrTime(): void {
    const days = this.picked();
    this.confirm({
      name: this.name(),
      selectedDateStr: this.isRange() ? '' : this.selectedText(days[0]),
      startEndDates: this.isRange() ? days : [],
    });
  }

  private selectedText(day = ''): string {
    return this.withTime() && day ? joinDateTime(day, this.allowedTime()) : day;
  }

  /**
   * The initial selection. A single day is moved to one that can be chosen; if there is none yet, the earliest is
   * selected.
   */
  private startingTexts(): string[] {
    const texts = [this.initialDate() ?? []].flat().filter((text) => formatIonDateString(text));
    if (this.isRange()) return texts;
    const [selected = this.minDate()] = texts;
    if (!formatIonDateString(selected)) return [];
    return [nearestChoice(selected, this.limits()) ?? []].flat();
  }
}
