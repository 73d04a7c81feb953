import {
  ChangeDetectorRef,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { caretDown, chevronBack, chevronForward } from 'ionicons/icons';
import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, getCurrentDateString, parseIonDate } from '@app/common/dates/control-texts';
import { formatDateWithFormat } from '@app/common/dates/display';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import {
  addMonths,
  clamp,
  DateLimits,
  DayCell,
  isWithin,
  monthChoices,
  monthWeeks,
  yearChoices,
} from './month';

/**
 * What the arrows change: the months in one step, and the length of the control text that names a month ("2024-03") or
 * a year ("2024").
 */
const UNITS = {
  month: {
    months: 1,
    length: 7,
    pattern: 'LLLL',
    previous: 'common.previousMonth',
    next: 'common.nextMonth',
  },
  year: {
    months: 12,
    length: 4,
    pattern: 'y',
    previous: 'common.previousYear',
    next: 'common.nextYear',
  },
};

type Unit = keyof typeof UNITS;

const DAYS_BY_KEY: Partial<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -7,
  ArrowDown: 7,
};

/** Shows the days of a month to choose from. Month and year are changed by arrows, or chosen from a list. */
@Component({
  selector: 'app-month-calendar',
  imports: [IonIcon, TranslatePipe],
  templateUrl: './month-calendar.html',
  styleUrl: './month-calendar.css',
})
export class MonthCalendar {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly changes = inject(ChangeDetectorRef);

  /** One day, or the first and the last of a range. */
  readonly picked = input.required<readonly string[]>();
  readonly limits = input<DateLimits>({});
  /** 0 Sunday to 6 Saturday. */
  readonly weekStartDay = input(0);
  /** The texts under marked days, for example their hours. */
  readonly marks = input<ReadonlyMap<string, string>>(new Map());
  readonly dayPicked = output<string>();

  protected readonly units: readonly Unit[] = ['month', 'year'];
  protected readonly texts = UNITS;
  protected readonly today = getCurrentDateString();
  /** The day that has the keyboard focus; its month is shown. */
  protected readonly day = linkedSignal<readonly string[], string>({
    source: this.picked,
    computation: ([first = this.today], previous) => previous?.value ?? clamp(first, this.limits()),
  });
  protected readonly weeks = computed(() =>
    monthWeeks(this.day(), this.weekStartDay(), this.limits()),
  );

  /** The list that is open in place of the days. */
  protected readonly choice = signal<Unit | null>(null);
  protected readonly choices = computed(() =>
    this.choice() === 'month' ? monthChoices(this.day()) : yearChoices(this.day(), this.limits()),
  );

  constructor() {
    addIcons({ caretDown, chevronBack, chevronForward });
  }

  protected toggleChoice(unit: Unit): void {
    this.choice.update((open) => (open === unit ? null : unit));
  }

  protected show(day: string): void {
    this.day.set(day);
    this.choice.set(null);
  }

  /** Moves the focus to the day, because the list that had it is gone. */
  protected choose(day: string): void {
    this.show(day);
    this.focusDay();
  }

  protected step(unit: Unit, steps: number): string {
    return addMonths(this.day(), steps * UNITS[unit].months);
  }

  protected isAllowed(unit: Unit, day: string): boolean {
    return isWithin(day.slice(0, UNITS[unit].length), this.limits());
  }

  protected write(day: string, pattern: string): string {
    return formatDateWithFormat(parseIonDate(day), pattern);
  }

  protected isInRange({ iso }: DayCell): boolean {
    const [first, last = first] = this.picked();
    return first <= iso && iso <= last;
  }

  protected selectDay({ iso, disabled }: DayCell): void {
    if (disabled) return;
    this.day.set(iso);
    this.dayPicked.emit(iso);
  }

  protected moveByKey(event: KeyboardEvent): void {
    const days = DAYS_BY_KEY[event.key];
    if (!days) return;
    event.preventDefault();
    const day = formatIonDate(addDayToDate(parseIonDate(this.day()), days));
    if (!this.isAllowed('month', day)) return;
    this.day.set(day);
    this.focusDay();
  }

  /** Renders at once: keys are lost while no element has the focus. */
  private focusDay(): void {
    this.changes.detectChanges();
    this.host.nativeElement.querySelector<HTMLElement>('[role="gridcell"][tabindex="0"]')?.focus();
  }
}
