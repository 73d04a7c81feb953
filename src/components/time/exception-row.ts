/*
 * Draws one exception as a button: the tag of its day, the associate's name, the state and the
 * exception's text. The tag is hidden from screen readers, so the date is given a second time as
 * text for them.
 */
import { Component, input } from '@angular/core';
import type { TaException } from '@app/domain/time/exceptions';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { DayTag } from './day-tag';
import { ExceptionState } from './exception-state';

/** An exception behind the tag of its day: whose it is, and whether it still waits. */
@Component({
  selector: 'button[appExceptionRow]',
  imports: [DateWeekWithoutYearPipe, DayTag, ExceptionState],
  host: { type: 'button', class: 'row' },
  template: `
    @let exception = appExceptionRow();
    <b aria-hidden="true" [appDayTag]="exception.dateStr"></b>
    <span>
      <b>{{ exception.associateName }}</b>
      <span class="unseen">{{ exception.dateStr | dateweekwithoutyear }}</span>
      <small>
        <span [appExceptionState]="exception"></span>
        {{ exception.exceptionStr }}
      </small>
    </span>
  `,
})
export class ExceptionRow {
  /**
   * Named like the selector, so one attribute both makes the button a row and passes the
   * exception. There is no output: the parent listens for the click on the button itself.
   */
  readonly appExceptionRow = input.required<TaException>();
}
