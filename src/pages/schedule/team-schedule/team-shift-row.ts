/*
 * Draws one shift of the team list, with a heading, a place and a time. The formatting functions
 * come from the domain module and are held as fields because a template reaches only members of
 * its class.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { appState } from '@app/common/app-state';
import {
  nameOf,
  storeAndJobLabel,
  storeLabel,
  type TeamShift,
  teamShiftTime,
} from '@app/domain/schedule/team-members';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';

/** A component of its own, so that hundreds of rows do not format their times again whenever the list grows. */
@Component({
  selector: 'app-team-shift-row',
  imports: [DateWeekWithoutYearPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'row' },
  template: `
    <span>
      <b>{{ byDay() ? nameOf(shift()) : (shift().start | dateweekwithoutyear) }}</b>
      <small>{{ placeOf(shift()) }}</small>
    </span>
    <b class="figure">{{ timeOf(shift()) }}</b>
  `,
})
export class TeamShiftRow {
  readonly shift = input.required<TeamShift>();
  /**
   * Picks what the group heading does not say already: the person's name under a day, the date
   * under a person.
   */
  readonly byDay = input.required<boolean>();

  protected readonly nameOf = nameOf;
  protected readonly timeOf = teamShiftTime;
  /**
   * Chosen once, when the row is created; without user information it falls back to `storeLabel`.
   */
  protected readonly placeOf = appState.userInfo?.isManager ? storeAndJobLabel : storeLabel;
}
