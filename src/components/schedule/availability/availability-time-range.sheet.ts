import { Component, inject, input, linkedSignal } from '@angular/core';
import { SpanWheels } from '@app/components/schedule/span-wheels';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import {
  type DayTimeRange,
  positionOf,
  rangesOf,
  spanOf,
  withSpan,
} from '@app/domain/schedule/day-time-range';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Portal } from '@app/providers/portal/portal';
import { type RangeList, RequestRanges } from '@app/providers/schedule/request-ranges';
import { Sheet } from '@app/providers/ui/sheets';

/** Adds a range to one weekday or to all chosen ones, or changes one. It confirms the portal's new request. */
@Component({
  selector: 'app-availability-time-range',
  imports: [SpanWheels, TranslatePipe],
  template: `
    <section>
      <h2>{{ 'common.SelectTimeRange' | translate }}</h2>
      <app-span-wheels [(span)]="span" />
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="apply()">
          {{ 'schedule.timeoff.apply' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class AvailabilityTimeRangeSheet extends Sheet<ScheduleRequestData> {
  private readonly portal = inject(Portal);
  private readonly ranges = inject(RequestRanges);

  readonly list = input.required<RangeList>();
  /** The range to change, or the one that an add starts from. */
  readonly selectedItem = input.required<DayTimeRange>();
  /** The weekday of an add, -1 for all chosen days. Without it the range is changed. */
  readonly addDayIndex = input<number>();
  /** The days that are chosen in the segment. */
  readonly selectedDayIndexArray = input<readonly number[]>([]);

  protected readonly span = linkedSignal(() => spanOf(this.selectedItem()));

  protected async apply(): Promise<void> {
    if (!this.ranges.isInOrder(this.span())) return;
    const range = withSpan(this.selectedItem(), this.span());
    const day = this.addDayIndex();
    const { ok, reply } = await this.portal.call(() =>
      day === undefined ? this.save(range) : this.add(range, day),
    );
    if (ok) this.confirm(reply);
  }

  private add({ id, ...range }: DayTimeRange, dayIndex: number): Promise<ScheduleRequestData> {
    const days = new Set([...this.selectedDayIndexArray(), dayIndex].filter((day) => day >= 0));
    return this.ranges.add(this.list(), { ...range, dayIndex }, [...days]);
  }

  private save(range: DayTimeRange): Promise<ScheduleRequestData> {
    const { request, segment } = this.list();
    const ranges = rangesOf(request, segment);
    // Two ranges of one weekday that are not stored yet differ only by identity.
    const own = ranges.indexOf(this.selectedItem());
    const days = {
      dayIndex: range.dayIndex,
      selectedDayIndexArray: [...this.selectedDayIndexArray()],
    };
    return this.ranges.save(
      { segment, request: { ...request, ...days } },
      own >= 0 ? own : positionOf(ranges, range),
      range,
    );
  }
}
