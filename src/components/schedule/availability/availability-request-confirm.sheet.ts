/*
 * Displays a summary prepared by the opener and sends nothing itself. The title and subtitle are
 * computed from the inputs, and displayValue fills gaps in the optional texts.
 */
import { Component, computed, input } from '@angular/core';
import { text } from '@app/common/text';
import { DateOnlyYearShortPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

export interface AvailabilityConfirmSummary {
  /** A supervisor makes the request for an employee. */
  isSupervisor?: boolean;
  org?: string;
  department?: string;
  showSubDepartment?: boolean;
  subDepartment?: string;
  employee?: string;
  startDate?: Date | string;
  endDate?: Date | string;
  recurrence?: string;
  reason?: string;
  comment?: string;
  rows?: { day: string; availability: string; preferred: string }[];
}

/** Shows a new availability request once more before it is saved. */
@Component({
  selector: 'app-availability-request-confirm',
  imports: [DateOnlyYearShortPipe, TranslatePipe],
  templateUrl: './availability-request-confirm.sheet.html',
})
export class AvailabilityRequestConfirmSheet extends Sheet<true> {
  readonly summary = input<AvailabilityConfirmSummary>({});
  readonly headerTitle = input<string>();

  /**
   * Only a missing header title falls back to the standard text; an empty one is kept.
   */
  protected readonly title = computed(
    () => this.headerTitle() ?? text('supervisor.createRequest.title'),
  );
  protected readonly subtitle = computed(() =>
    text(
      this.summary().isSupervisor
        ? 'schedule.availability.AddRequest'
        : 'schedule.availability.ConfirmRequest',
    ),
  );

  /**
   * Undefined, empty and blank values such as "  " become the text for no data. Any other value is
   * returned as it is, including spaces around it.
   */
  protected displayValue(value: string | undefined): string {
    return value?.trim() ? value : text('schedule.availability.NoData');
  }
}
