/*
 * Edits the weekdays and time ranges of an availability request, one segment at a time. The grid
 * belongs to the shared `RequestDraft`: an action reads it, works out the grid it wants, and
 * passes that to the portal or to a sheet. A reply is then applied to the draft along with that
 * grid, and without a reply the ranges stay as they were. Ticking is the exception, since it shows
 * in the draft before the portal answers.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, copyOutline, trashOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { AvailabilityDayCopySheet } from '@app/components/schedule/availability/availability-day-copy.sheet';
import { AvailabilityTimeRangeSheet } from '@app/components/schedule/availability/availability-time-range.sheet';
import {
  type AvailabilityGrid,
  dayRows,
  rangesOn,
  weekdaysOf,
  withoutRange,
  withTicks,
} from '@app/domain/requests/availability-grid';
import { rangeText } from '@app/domain/requests/range-text';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { AvailabilitySegment, DayTimeRange } from '@app/domain/schedule/day-time-range';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Portal } from '@app/providers/portal/portal';
import { type RangeList, RequestRanges } from '@app/providers/schedule/request-ranges';
import { Sheets } from '@app/providers/ui/sheets';
import { RequestDraft } from './request-draft';

/** The weekday of a new range that applies to every ticked day. */
const ALL_DAYS = -1;

/** The weekdays of an availability request with their times. Every change of a range goes to the portal at once. */
@Component({
  selector: 'app-availability-days',
  imports: [ChoiceBar, IonIcon, TranslatePipe],
  host: { class: 'rows' },
  templateUrl: './availability-days.html',
  styleUrl: './availability-days.css',
})
export class AvailabilityDays {
  private readonly portal = inject(Portal);
  private readonly ranges = inject(RequestRanges);
  private readonly sheets = inject(Sheets);
  protected readonly draft = inject(RequestDraft);

  protected readonly segments: BarChoice<AvailabilitySegment>[] = [
    { value: 'available', label: text('supervisor.ta.information.Available') },
    { value: 'preferred', label: text('schedule.timeoff.Preferred') },
  ];
  protected readonly segment = signal<AvailabilitySegment>('available');
  /**
   * An unticked day gets an empty list here even if the grid still holds ranges for it, so they
   * are hidden and not deleted.
   */
  protected readonly days = computed(() => {
    const shown = this.draft.grid()[this.segment()];
    return weekdaysOf(this.draft.form()).map(({ label, value }) => {
      const isTicked = shown.ticked.includes(value);
      return { label, value, isTicked, ranges: isTicked ? rangesOn(shown, value) : [] };
    });
  });
  protected readonly tickedCount = computed(() => this.days().filter((day) => day.isTicked).length);
  protected readonly timeOf = rangeText;

  constructor() {
    addIcons({ add, copyOutline, trashOutline });
  }

  protected tickAll(isTicked: boolean): Promise<void> {
    // The -1 stands for the whole week in `tick`, and it also becomes the `dayIndex` of the range
    // that is sent.
    return this.tick(ALL_DAYS, isTicked);
  }

  /** A day that is ticked without times gets the portal's default times; if that fails, it is unticked again. */
  protected async tick(day: number, isTicked: boolean): Promise<void> {
    // Read once, before the request, so the reply is applied to the segment that was ticked even
    // if the user has switched to the other one meanwhile.
    const segment = this.segment();
    const before = this.draft.grid();
    const days = day === ALL_DAYS ? this.days().map(({ value }) => value) : [day];
    const grid = withTicks(before, segment, days, isTicked);
    this.draft.grid.set(grid);
    // The request is needed only when a newly ticked day has no range. Unticking stops here, and
    // so does ticking days that all have times. With seven days ticked and six of them having
    // times, the one with a length of 0 lets the request go out.
    if (!isTicked || days.every((one) => rangesOn(grid[segment], one).length)) return;
    const { ok, reply } = await this.portal.call(() =>
      this.ranges.add(this.list(grid), this.template(day), grid[segment].ticked),
    );
    // On success the reply is applied on top of the ticked grid. Otherwise the grid from before
    // the tick is put back whole.
    if (ok) this.draft.applyReply(reply, grid, segment);
    else this.draft.grid.set(before);
  }

  protected addToAll(): Promise<void> {
    return this.openEditor(this.draft.grid(), this.template(ALL_DAYS), ALL_DAYS);
  }

  protected addTo(day: number): Promise<void> {
    return this.openEditor(this.draft.grid(), this.template(day), day);
  }

  /** Opens the times of a day without any, which ticks it. Times from before it was unticked are offered again. */
  protected openDay(day: number): Promise<void> {
    // This ticked grid goes only to the editor and is not set on the draft, so closing the sheet
    // without a reply leaves the day unticked.
    const grid = withTicks(this.draft.grid(), this.segment(), [day], true);
    // The first earlier range is edited as it is. Only a day without one starts from the template,
    // and then its index is passed as the day to add to.
    const earlier = rangesOn(grid[this.segment()], day).at(0);
    return earlier
      ? this.openEditor(grid, earlier)
      : this.openEditor(grid, this.template(day), day);
  }

  protected edit(range: DayTimeRange): Promise<void> {
    // Passes no day index, because the range exists already. `addTo` and `addToAll` pass one with
    // a template.
    return this.openEditor(this.draft.grid(), range);
  }

  protected async copy(selectedItem: DayTimeRange, addDayIndex: number): Promise<void> {
    const grid = this.draft.grid();
    const allDayTimeRanges = dayRows(this.draft.form(), grid);
    const inputs = { list: this.list(grid), selectedItem, addDayIndex, allDayTimeRanges };
    this.take(await this.sheets.open(AvailabilityDayCopySheet, inputs), grid);
  }

  protected async remove(range: DayTimeRange): Promise<void> {
    const grid = this.draft.grid();
    // The portal gets the list with the range still in it, plus the range to delete. The grid
    // without it is used only for applying the reply.
    const { reply } = await this.portal.call(() => this.ranges.delete(this.list(grid), range));
    this.take(reply, withoutRange(grid, this.segment(), range));
  }

  private async openEditor(
    grid: AvailabilityGrid,
    selectedItem: DayTimeRange,
    addDayIndex?: number,
  ): Promise<void> {
    // Taken from the grid that was passed in, because the one from `openDay` has a tick that the
    // draft lacks.
    const selectedDayIndexArray = grid[this.segment()].ticked;
    const inputs = { list: this.list(grid), selectedItem, addDayIndex, selectedDayIndexArray };
    this.take(await this.sheets.open(AvailabilityTimeRangeSheet, inputs), grid);
  }

  /**
   * The common end of the sheets and of `remove`. An undefined reply, as from a sheet closed
   * without a result, changes nothing.
   */
  private take(reply: ScheduleRequestData | undefined, grid: AvailabilityGrid): void {
    if (reply) this.draft.applyReply(reply, grid, this.segment());
  }

  /**
   * Builds the request from the given grid and not from the draft's own, so ticks that are not in
   * the draft yet are sent too.
   */
  private list(grid: AvailabilityGrid): RangeList {
    return { request: this.draft.outgoing(grid), segment: this.segment() };
  }

  private template(dayIndex: number): DayTimeRange {
    // Leaves out the `id`, so that a new range does not pass for the one it is copied from. If the
    // form has no such range, the result is just `{ dayIndex }`.
    const { id, ...range } = this.draft.form().inputDayTimeRange ?? {};
    return { ...range, dayIndex };
  }
}
