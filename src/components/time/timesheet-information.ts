/*
 * Prepares an associate's information for display: which fields appear, under which labels, and
 * how times are worded. The constant lists pair a field's key with the translation key of its
 * label. Benefit figures depend on the information and on an app setting, while the profile and
 * week lists are fixed.
 */
import { Component, computed, inject, input } from '@angular/core';
import { text } from '@app/common/text';
import {
  type BenefitFigure,
  dollars,
  payTypeTime,
  type PayTypeTotal,
  type ProfileField,
  shortNumber,
  type TimesheetInformation,
  type WeekToDate,
} from '@app/domain/time/hours-and-pay';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';

const PROFILE: [ProfileField, string][] = [
  ['org', 'supervisor.ta.Org'],
  ['employeeId', 'supervisor.ta.information.EmployeeID'],
  ['rate', 'supervisor.ta.information.Rate'],
  ['jobCode', 'supervisor.ta.JobCode'],
  ['contactNo', 'ta.information.contactNo'],
  ['employeeType', 'ta.information.fullOrPart'],
];
/**
 * Kept apart from the balances because these two can be hidden together.
 */
const EARNED_AND_TAKEN: [BenefitFigure, string][] = [
  ['earned', 'ta.information.benefit.Earned'],
  ['taken', 'ta.information.benefit.Taken'],
];
/**
 * Shown whether or not the earned and taken figures are hidden.
 */
const BALANCES: [BenefitFigure, string][] = [
  ['available', 'ta.information.benefit.Balance'],
  ['claimed', 'ta.information.benefit.Claimed'],
  ['pending', 'ta.information.benefit.Pending'],
  ['remaining', 'ta.information.benefit.Remaining'],
];
const WEEK_TO_DATE: [WeekToDate, string][] = [
  ['scheduled', 'supervisor.ta.information.Scheduled'],
  ['scheduledOT', 'supervisor.ta.information.ScheduledOT'],
  ['actual', 'supervisor.ta.information.Actual'],
  ['actualOT', 'supervisor.ta.information.ActualOT'],
  ['variance', 'supervisor.ta.information.Variance'],
  ['scheduledTotal', 'supervisor.ta.information.ScheduledTotal'],
  ['projectedTotal', 'supervisor.ta.information.ProjectedTotal'],
];

/** An associate's profile, benefit balances and the totals of one week. */
@Component({
  selector: 'app-timesheet-information',
  imports: [TranslatePipe],
  templateUrl: './timesheet-information.html',
  styles: ':host { display: grid; gap: 20px; grid-template-columns: minmax(0, 1fr); }',
})
export class TimesheetInformationView {
  /**
   * Read once at creation; it only decides when the information itself does not say.
   */
  private readonly hidesTaken = inject(AppDataService).getBoolean('MOBILE_HIDE_TAKEN_ON_TA');

  readonly information = input.required<TimesheetInformation>();
  readonly showsMoney = input.required<boolean>();

  /**
   * A `hideEarnedTaken` of false must win over the setting, hence `??` and not `||`: only null or
   * undefined falls back to it.
   */
  protected readonly benefitFigures = computed(() =>
    (this.information().hideEarnedTaken ?? this.hidesTaken)
      ? BALANCES
      : [...EARNED_AND_TAKEN, ...BALANCES],
  );
  protected readonly profile = PROFILE;
  protected readonly weekToDate = WEEK_TO_DATE;
  protected readonly dollars = dollars;
  protected readonly shortNumber = shortNumber;

  /**
   * Words the hours or the adjustment of one pay type. The whole total goes to `payTypeTime` along
   * with the chosen figure, and the shape of the answer selects the text: none gives an empty
   * string, days have their own wording, and the rest is hours.
   */
  protected timeText(total: PayTypeTotal, field: 'hours' | 'adjustment'): string {
    const time = payTypeTime(total, total[field]);
    if (!time) return '';
    if ('days' in time) return text('ta.information.days', time);
    // The sign goes in front of the whole text, outside the translation. Without minutes the
    // shorter wording is used, so 8 hours are not followed by 0 minutes.
    return (
      time.sign +
      text(time.minutes ? 'ta.information.hoursAndMinutes' : 'ta.information.hours', time)
    );
  }
}
