import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { text } from '@app/common/text';
import { DateOnlyYearShortPipe } from '@app/pipes/date-pipes';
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

  protected readonly title = computed(
    () => this.headerTitle() ?? words('common.create', 'schedule.viewScheduleRequest.Request'),
  );
  protected readonly subtitle = computed(() => {
    const request = words(
      'schedule.availability.Availability',
      'schedule.viewScheduleRequest.Request',
    );
    return this.summary().isSupervisor
      ? words('common.Add', request)
      : words(request, 'common.confirm');
  });

  protected displayValue(value: string | undefined): string {
    return value?.trim() ? value : text('schedule.availability.NoData');
  }
}

function words(...keys: string[]): string {
  return keys.map((key) => text(key)).join(' ');
}
