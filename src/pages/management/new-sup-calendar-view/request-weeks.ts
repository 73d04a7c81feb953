/*
 * Draws weeks of calendar cells as a table, with a row for each week and a cell for each day. The
 * weekday names in the header come from the first week alone, so later weeks have to start on the
 * same weekday.
 */
import { Component, input } from '@angular/core';
import { formatDateWithFormat } from '@app/common/dates/display';
import type { CalendarCell } from './request-calendar';

/** A calendar of several weeks, with what is requested under each day. */
@Component({
  selector: 'app-request-weeks',
  template: `
    <table>
      <thead>
        <tr>
          @for (day of weeks()[0]; track $index) {
            <th scope="col">
              <span aria-hidden="true">{{ write(day.date, 'EEEEE') }}</span>
              <span class="unseen">{{ write(day.date, 'EEEE') }}</span>
            </th>
          }
        </tr>
      </thead>
      <tbody>
        @for (week of weeks(); track $index) {
          <tr>
            @for (day of week; track $index) {
              <td [class.marked]="day.isMarked">
                <small>{{ day.monthLabel }}</small>
                <b>{{ day.date.getDate() }}</b>
                @for (line of day.lines; track $index) {
                  <span>{{ line }}</span>
                }
              </td>
            }
          </tr>
        }
      </tbody>
    </table>
  `,
  styleUrl: './request-weeks.css',
})
export class RequestWeeks {
  /**
   * With an empty list the header loop gets undefined and draws no columns, and the body stays
   * empty too.
   */
  readonly weeks = input.required<readonly (readonly CalendarCell[])[]>();

  /**
   * A template reaches members of its class but not imports, so the function is passed on here.
   */
  protected readonly write = formatDateWithFormat;
}
