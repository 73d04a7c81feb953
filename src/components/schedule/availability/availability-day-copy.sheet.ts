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

/** Copies the times of a range onto the stored ranges of other weekdays. It confirms the portal's last reply. */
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

  private readonly weekdays = computed(() => this.list().request.selectableDayList ?? []);
  /** In the order in which they were chosen. */
  protected readonly positions = signal<number[]>([]);
  protected readonly cells = computed(() =>
    this.weekdays().map(({ label, value }) => {
      const isSource = value === this.addDayIndex();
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
    this.positions.update((positions) => [...toggled(new Set(positions), position)]);
  }

  protected async saveDayTimeRanges(): Promise<void> {
    const { ok, reply } = await this.portal.call(() => this.copy());
    if (ok) this.confirm(reply);
  }

  /** One range at a time: each save sends the request that the one before has returned. */
  private async copy(): Promise<ScheduleRequestData> {
    const { segment } = this.list();
    const days = {
      from: this.addDayIndex(),
      to: this.positions().map((position) => this.weekdays()[position].value),
    };
    let { request } = this.list();
    for (const { id } of copyTargets(this.allDayTimeRanges(), segment, days)) {
      const ranges = rangesOf(request, segment);
      const position = ranges.findIndex((range) => isSameValue(range.id, id));
      if (position < 0) continue;
      const copy = withSpan(ranges[position], spanOf(this.selectedItem()));
      request = await this.ranges.save({ request, segment }, position, copy);
      this.keep(request);
    }
    return request;
  }
}
