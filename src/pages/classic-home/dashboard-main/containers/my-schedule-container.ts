/*
 * Shows one week of the user's shifts and lets the user move to other weeks. The home supplies the
 * current week; a week the user moves to is loaded here and put into the same signal, from which
 * the strip, the rows and the selection are derived. Whenever the home brings new data, another
 * shown week is kept and loaded again in the background. The strip counts all days of the week,
 * but the rows leave out days without shifts, so positions must be translated between the two.
 */
import {
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  linkedSignal,
  untracked,
  viewChildren,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronBack, chevronForward } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { addDayToDate, getWeekStart, isToday } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { dayCell } from '@app/components/schedule/day-cell';
import { ScheduleDayRows } from '@app/components/schedule/schedule-day';
import { WeekField } from '@app/components/schedule/week-field';
import { WeekStrip } from '@app/components/schedule/week-strip';
import { type ScheduleDay, scheduleDays } from '@app/domain/schedule/my-week';
import { isBreakRow } from '@app/domain/schedule/shift-lines';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { type CallOptions, Load, Portal } from '@app/providers/portal/portal';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { storeTime } from '@app/providers/ui/current-time';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';
import { HomeSchedule, type HomeWeeks } from '../home-schedule';

const SHOWN = { showScheduleList: true, showBulletinList: true, showSharedList: false };

/** The user's shifts of one week, under the strip of its days. */
@Component({
  selector: 'app-my-schedule-container',
  imports: [CardFrame, IonIcon, ScheduleDayRows, TranslatePipe, WeekField, WeekStrip],
  templateUrl: './my-schedule-container.html',
  styles: `
    .week {
      display: flex;
      align-items: center;
    }
    .week > app-week-field {
      flex: 1;
      min-width: 0;
    }
  `,
})
export class MyScheduleContainer extends HomeContainer {
  private readonly portal = inject(Portal);
  private readonly schedulePages = inject(SchedulePages);
  private readonly scheduling = inject(SchedulingService);
  /**
   * Used for loads that the user starts; the background reload of another week has a Load of its
   * own.
   */
  private readonly loads = new Load();
  private readonly refreshes = new Load();
  /**
   * Indexed by position in days(), so the rows must be rendered one per day and in that order.
   */
  private readonly dayRows = viewChildren(ScheduleDayRows, { read: ElementRef });

  protected readonly weeks = inject(HomeSchedule).weeks;
  protected readonly display = this.schedulePages.display();
  protected readonly now = storeTime();
  /** The current week, or another one that the user has chosen, which stays when the home loads again. */
  private readonly shown = linkedSignal<HomeWeeks | undefined, HomeWeeks | undefined>({
    source: this.weeks.data,
    // Compares the shown week with the one the home brought before. If the home had brought 3 June
    // and the user moved to 10 June, new data leaves 10 June in place. If 3 June was still shown,
    // the new data replaces it, also when the home has moved on to a new week.
    computation: (current, before) =>
      current && isOtherWeek(before?.value, before?.source) ? before?.value : current,
  });

  protected readonly week = computed(() => formatIonDate(this.shown()?.start ?? getWeekStart()));
  private readonly allDays = computed(() => {
    const week = this.shown();
    return week ? scheduleDays(week.schedule, week.start, SHOWN) : [];
  });
  /** Leaves out open shifts, which have a container of their own. */
  protected readonly days = computed(() =>
    this.allDays()
      .map((day) => ({ ...day, shifts: day.shifts.filter((shift) => !isBreakRow(shift)) }))
      .filter(({ shifts }) => shifts.length)
      .map((day) => ({ ...day, openShifts: [] })),
  );
  /**
   * Built from all days, so a position in the strip is a position in allDays(). A day with only
   * open shifts stays enabled.
   */
  protected readonly strip = computed(() =>
    this.allDays().map((day) => ({ ...dayCell(day, this.now()), disabled: !hasShifts(day) })),
  );
  protected readonly isThisWeek = computed(() =>
    this.allDays().some(({ date }) => isToday(date, this.now())),
  );
  /** The position of the day that the user has tapped; -1 for none. */
  protected readonly selected = linkedSignal({ source: this.shown, computation: () => -1 });
  protected readonly open = () => this.schedulePages.openThisWeek('showScheduleList');

  constructor() {
    super();
    addIcons({ chevronBack, chevronForward });
    // Reading the data is what makes the effect run again. The reload reads and sets the shown
    // week, so without untracked its own result would trigger the effect again and load without
    // end.
    effect(() => {
      this.weeks.data();
      untracked(() => void this.refreshOtherWeek());
    });
  }

  /** A day with only open shifts leads to the list of open shifts. */
  protected select(position: number): void {
    // Translates a strip position into a row. With shifts on days 0, 2 and 4, position 4 becomes
    // row 2. The copies in days() keep the date of the original, so the strict comparison finds
    // them.
    const { date } = this.allDays()[position];
    const row = this.days().findIndex((day) => day.date === date);
    if (row < 0) return void this.schedulePages.openWeekOf(date, 'showBulletinList');
    this.selected.set(position);
    this.dayRows()[row]?.nativeElement.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  }

  /**
   * Counts from the shown week, not from today; -1 goes back 7 days.
   */
  protected move(weeks: number): Promise<void> {
    return this.show(addDayToDate(parseIonDate(this.week()), 7 * weeks));
  }

  protected showWeek(week: string): Promise<void> {
    return this.show(parseIonDate(week));
  }

  /**
   * Any date of a week will do, as it is moved to the week start first; without a date it is
   * today. If the call fails, the shown week stays. A new week also resets the selected day.
   */
  protected async show(date = new Date()): Promise<void> {
    const week = await this.find(getWeekStart(date), { load: this.loads });
    if (week) this.shown.set(week);
  }

  /** A load of the home brings only the weeks from the current one on, so any other shown week is loaded here. */
  private async refreshOtherWeek(): Promise<void> {
    const shown = this.shown();
    if (!shown || !isOtherWeek(shown, this.weeks.data())) return;
    const options = { load: this.refreshes, overlay: false, silent: true };
    const week = await this.find(shown.start, options);
    // The user may have moved on during the call. The result is used only if the very object that
    // was to be refreshed is still shown.
    if (week && this.shown() === shown) this.shown.set(week);
  }

  private async find(start: Date, options: CallOptions): Promise<HomeWeeks | undefined> {
    const slots = { paramInt1: 1, paramLong1: 1, paramString2: formatDateTime(start) };
    const { ok, reply } = await this.portal.call(
      () => this.scheduling.findScheduleDataNextDays(requestCredential(slots)),
      options,
    );
    // Both callers take undefined as a sign to leave the shown week as it is.
    if (!ok) return undefined;
    const { selectWeekFirstDayStr, weeklyScheduleInfo, weeklyEasBbBidPost } = reply;
    // The start named in the reply wins over the requested one. The single week is wrapped in
    // lists of one, the shape that a schedule of several weeks has, and missing lists become empty
    // ones.
    return {
      start: selectWeekFirstDayStr ? parseDate(selectWeekFirstDayStr) : start,
      schedule: {
        message: '',
        multiWeeklyIntegratedList: [weeklyScheduleInfo ?? []],
        multiWeeklyEasBbBidPost: [weeklyEasBbBidPost ?? []],
      },
    };
  }
}

/**
 * Compares times, because two Date objects for the same moment are never strictly equal. If either
 * week is missing the answer is false.
 */
function isOtherWeek(one: HomeWeeks | undefined, other: HomeWeeks | undefined): boolean {
  return !!one && !!other && one.start.getTime() !== other.start.getTime();
}

function hasShifts({ shifts, openShifts }: ScheduleDay): boolean {
  return shifts.length + openShifts.length > 0;
}
