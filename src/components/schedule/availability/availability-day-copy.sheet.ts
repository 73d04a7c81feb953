/*
 * Lets the user pick weekdays in a strip and overwrites their ranges with the span of the selected
 * item. The strip works with positions in the weekday list, which are turned into weekday values
 * only when the copy starts. The copy then runs one request after another, deleting surplus ranges
 * and saving the remaining one, and carries the newest reply along. Only if the whole chain
 * succeeds does the sheet confirm.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { isSameValue, toggled } from '@app/common/records';
import { WeekStrip } from '@app/components/schedule/week-strip';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import {
  type AvailabilityDayRow,
  copyTargets,
  type DayTimeRange,
  rangesOf,
  spanOf,
  withSpan,
} from '@app/domain/schedule/day-time-range';
import { spanText } from '@app/domain/schedule/span-text';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Portal } from '@app/providers/portal/portal';
import { type RangeList, RequestRanges } from '@app/providers/schedule/request-ranges';
import { Sheet } from '@app/providers/ui/sheets';

/** Gives other weekdays the times of a range, in place of their own. It confirms the portal's last reply. */
@Component({
  selector: 'app-availability-day-copy',
  imports: [TranslatePipe, WeekStrip],
  template: `
    <section>
      <h2>{{ 'additionalTranslation.CopyDay' | translate }}</h2>
      <p class="card">
        <small>{{ 'additionalTranslation.SelectedDay' | translate }}</small>
        <b>{{ source() }}</b>
      </p>
      <h3>{{ 'additionalTranslation.SelectDays' | translate }}</h3>
      <app-week-strip [cells]="cells()" [selected]="positions()" (tapped)="toggleDay($event)" />
      <p>
        <small>{{ 'schedule.onlyDaysWithTimes' | translate }}</small>
      </p>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="saveDayTimeRanges()">
          {{ 'common.Done' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class AvailabilityDayCopySheet extends Sheet<ScheduleRequestData> {
  private readonly portal = inject(Portal);
  private readonly ranges = inject(RequestRanges);

  readonly list = input.required<RangeList>();
  readonly selectedItem = input.required<DayTimeRange>();
  /** The weekday that is copied from. */
  readonly addDayIndex = input.required<number>();
  readonly allDayTimeRanges = input.required<readonly AvailabilityDayRow[]>();

  /**
   * Positions index this list, so the cells must keep its order and length.
   */
  private readonly weekdays = computed(() => this.list().request.selectableDayList ?? []);
  /** In the order in which they were chosen. */
  protected readonly positions = signal<number[]>([]);
  protected readonly cells = computed(() =>
    this.weekdays().map(({ label, value }) => {
      const isSource = value === this.addDayIndex();
      // Each weekday is tried as the only target. If copyTargets finds no range to overwrite
      // there, its cell is disabled.
      const days = { from: this.addDayIndex(), to: [value] };
      const disabled = !copyTargets(this.allDayTimeRanges(), this.list().segment, days).length;
      return { name: label, letter: '', figure: label[0], isCurrent: isSource, disabled };
    }),
  );
  protected readonly source = computed(() => {
    const day = this.weekdays().find(({ value }) => value === this.addDayIndex());
    return `${day?.label ?? ''}, ${spanText(spanOf(this.selectedItem()))}`;
  });

  protected toggleDay(position: number): void {
    // Builds a new array each time, because a signal does not notice a change inside the same one.
    this.positions.update((positions) => [...toggled(new Set(positions), position)]);
  }

  protected async saveDayTimeRanges(): Promise<void> {
    // The whole chain counts as one portal call. If any step fails, the sheet does not confirm.
    const { ok, reply } = await this.portal.call(() => this.copy());
    if (ok) this.confirm(reply);
  }

  /**
   * A day keeps one range: several would all get the same times, which the portal refuses. Each request sends what the
   * one before has returned.
   */
  private async copy(): Promise<ScheduleRequestData> {
    const { segment } = this.list();
    const days = {
      from: this.addDayIndex(),
      to: this.positions().map((position) => this.weekdays()[position].value),
    };
    let { request } = this.list();
    // Looks in the latest request rather than the first one, as each reply replaces it. A range
    // that is no longer there is skipped.
    const find = ({ id }: DayTimeRange) =>
      rangesOf(request, segment).find((range) => isSameValue(range.id, id));
    // For a day with ranges 7, 8 and 9, first 8 and 9 are deleted, then 7 is saved with the new
    // span.
    for (const [first, ...others] of copyTargets(this.allDayTimeRanges(), segment, days)) {
      for (const other of others) {
        const range = find(other);
        if (!range) continue;
        request = await this.ranges.delete({ request, segment }, range);
        // Each reply is handed on before the next request starts, so a later failure does not lose
        // it.
        this.keep(request);
      }
      const range = find(first);
      if (!range) continue;
      // Taken after the deletions, since removing ranges can shift the positions of those that
      // remain.
      const position = rangesOf(request, segment).indexOf(range);
      // The target's own range is the base, and only the span comes from the selected item.
      const copy = withSpan(range, spanOf(this.selectedItem()));
      request = await this.ranges.save({ request, segment }, position, copy);
      this.keep(request);
    }
    return request;
  }
}
