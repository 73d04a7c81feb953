import { Component, computed, inject, input, output } from '@angular/core';
import { text } from '@app/common/text';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import {
  customRangeFault,
  pickedRange,
  pickerDays,
  shiftedRange,
} from '@app/domain/analytics/date-range';
import type { DayRange } from '@app/domain/analytics/filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The date range of a filter. If a range is rejected, the field keeps the previous one. */
@Component({
  selector: 'app-range-field',
  imports: [DatePickerBox, TranslatePipe],
  host: { style: 'display: grid; flex: auto' },
  template: `
    <date-picker-box
      mode="Muti"
      [label]="'sollant.kpi.dateLabel' | translate"
      [startEndDates]="days()"
      [datePipe]="[{ name: 'monthdaywithoutyear' }]"
      [readonly]="accepts() === 'none'"
      [activePreNext]="withSteps() && accepts() !== 'none'"
      (dateRangeChanged)="take($event)"
      (previousMonthClicked)="shift(-1)"
      (nextMonthClicked)="shift(1)"
    />
  `,
})
export class RangeField {
  private readonly uiTool = inject(UiTool);

  readonly range = input.required<DayRange>();
  /** Which ranges the user may pick: "kpi" are those that the portal has KPI figures for. */
  readonly accepts = input<'any' | 'kpi' | 'none'>('any');
  /** Adds buttons that move the range by one day, without any check. */
  readonly withSteps = input(false);
  readonly changed = output<DayRange>();

  protected readonly days = computed(() => pickerDays(this.range()));

  protected take(days: string[]): void {
    const range = pickedRange(days);
    const fault = this.accepts() === 'kpi' && customRangeFault(range);
    if (fault) this.uiTool.showError(text(fault), false);
    else if (days.length > 1) this.changed.emit(range);
  }

  protected shift(days: number): void {
    this.changed.emit(shiftedRange(this.range(), days));
  }
}
