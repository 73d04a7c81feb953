/*
 * Shows a row for each punch and, in edit mode, turns a tick or a chosen time into a new punch.
 * Both controls take the same path: a domain function makes the changed punch, change() puts it
 * into a new list, and the model passes that list to the parent. The component keeps no copy, so
 * whatever the parent binds is what the rows show. A punch marked as deleted has its time struck
 * through and loses its time picker, but keeps its tick box.
 */
import { Component, input, model } from '@angular/core';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { type TimesheetPunch, withTick, withTime } from '@app/domain/time/daily-timesheet';
import { pickerText } from '@app/domain/time/punch-time';
import { APStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The punches of one shift. In edit mode, their times can be changed and they can be selected for deletion. */
@Component({
  selector: 'app-punch-table',
  imports: [APStrPipe, DatePickerBox, TranslatePipe],
  template: `
    <table class="table">
      <thead>
        <tr>
          <th>{{ 'supervisor.ta.dailyTimesheet.PunchType' | translate }}</th>
          <th>{{ 'supervisor.ta.information.Scheduled' | translate }}</th>
          <th>{{ 'supervisor.ta.dailyTimesheet.TimeEntry' | translate }}</th>
        </tr>
      </thead>
      <tbody [class.edited]="editable()">
        @for (punch of punches(); track $index) {
          <tr>
            <td>
              @if (editable()) {
                <label class="check">
                  <input
                    #tick
                    type="checkbox"
                    [checked]="!!punch.tempDeleteFlag"
                    (change)="change($index, withTick(punch, tick.checked))"
                  />
                  {{ punch.punchTypeStr }}
                </label>
              } @else {
                {{ punch.punchTypeStr }}
              }
            </td>
            <td>{{ punch.scheduleTime | apstr }}</td>
            <td>
              @if (!editable()) {
                <b class="figure">{{ (punch.timeEntry | apstr) || '–' }}</b>
              } @else if (punch.deleted) {
                <s>{{ punch.timeEntry | apstr }}</s>
                <small class="error">{{ 'timesheet.toBeDeleted' | translate }}</small>
              } @else {
                <date-picker-box
                  mode="Time"
                  [timeOpacity]="true"
                  [label]="punch.punchTypeStr ?? ''"
                  [datePipe]="shortTime"
                  [selectedDate]="pickerText(punch.editedTimeEntry || punch.timeEntry)"
                  (dateChanged)="change($index, withTime(punch, $event))"
                />
              }
            </td>
          </tr>
        }
      </tbody>
    </table>
  `,
  styles: `
    :host,
    small,
    date-picker-box {
      display: block;
    }
    /* Three columns and a tick box must fit a phone in large text too. */
    .table {
      font-size: min(1.6rem, 19px);
    }
    .table th,
    small {
      font-size: min(1.4rem, 15px);
      white-space: normal;
      overflow-wrap: normal;
    }
    .table :is(th, td):last-child {
      padding-inline-end: 0;
    }
    .table td {
      overflow-wrap: normal;
    }
    .edited td {
      padding-block: 0;
      vertical-align: middle;
    }
    .check > input {
      flex: none;
    }
    /* A missing punch has no text to tap, so the time stands in a box. */
    :host ::ng-deep .link {
      justify-content: center;
      min-width: 80px;
      margin-block: 4px;
      border: 1px solid var(--edge);
      border-radius: 8px;
      background: var(--ion-item-background);
      color: var(--ion-text-color);
    }
  `,
})
export class PunchTable {
  /**
   * Two-way: an update here also emits to the parent. The array and its punches are replaced,
   * never altered in place, so the parent can compare old and new by identity.
   */
  readonly punches = model.required<TimesheetPunch[]>();
  /**
   * Off unless the parent turns it on; the rows then show plain text without controls.
   */
  readonly editable = input(false);

  /**
   * One constant array for the life of the component. A literal built by a method call in the
   * template would be a new value at each check, and the picker would see its input change.
   */
  protected readonly shortTime = [{ name: 'apstr' }] as const;
  /**
   * The template can reach only members of the class, so the imported functions are repeated here
   * as fields. The picker gets the edited time first and falls back to the recorded one when the
   * edited time is empty.
   */
  protected readonly pickerText = pickerText;
  protected readonly withTick = withTick;
  protected readonly withTime = withTime;

  /**
   * With three punches and place 1, the result is a new array with the first and third punch
   * unchanged. The place must exist, since with() throws a RangeError otherwise; the template
   * passes the $index of the same list. Rows are tracked by index, so replacing a punch updates
   * its row instead of building it again.
   */
  protected change(place: number, punch: TimesheetPunch): void {
    this.punches.update((punches) => punches.with(place, punch));
  }
}
