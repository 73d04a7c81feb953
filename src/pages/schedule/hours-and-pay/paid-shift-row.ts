/*
 * Draws one shift of the pay week from what its parent passes in. It loads nothing and keeps a
 * single piece of state, whether the further facts are unfolded; choosing the shift is reported to
 * the parent, which decides what follows.
 */
import { Component, computed, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import {
  type BreakFilter,
  dollars,
  type HoursAndPayShift,
  type PaidDay,
  shortNumber,
  violationText,
  visibleBreaks,
} from '@app/domain/time/hours-and-pay';
import { MonthDayWithoutYearPipe, WeekOnlyPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { punchTimes } from '../punch-times';

/** One shift of hours and pay: the punched times beside the scheduled ones, and optionally its breaks and charges. */
@Component({
  selector: 'app-paid-shift-row',
  imports: [IonIcon, MonthDayWithoutYearPipe, TranslatePipe, WeekOnlyPipe],
  templateUrl: './paid-shift-row.html',
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr) auto;
      align-items: center;
      border-bottom: 1px solid var(--line);
    }
    .row {
      border: 0;
    }
    .facts {
      grid-column: 1 / -1;
      margin-bottom: 12px;
    }
  `,
})
export class PaidShiftRow {
  readonly day = input.required<PaidDay>();
  readonly shift = input.required<HoursAndPayShift>();
  readonly filter = input.required<BreakFilter>();
  /**
   * Both display switches are decided by the parent from the pay data of the whole week, so the
   * rows agree with each other.
   */
  readonly showsMoney = input.required<boolean>();
  readonly showsJobCodes = input.required<boolean>();
  /**
   * Carries no value: the parent bound the shift to this row and so knows which one is meant.
   */
  readonly opened = output();

  /**
   * Held by each row for itself, so unfolding one leaves the others closed.
   */
  protected readonly showMore = signal(false);
  /**
   * Follows the filter as well as the shift: when meals are switched off, the list is worked out
   * again in the existing row.
   */
  protected readonly breaks = computed(() => visibleBreaks(this.shift(), this.filter()));
  protected readonly violation = computed(() => violationText(this.shift()));
  /**
   * Held as fields so that the template can call them.
   */
  protected readonly dollars = dollars;
  protected readonly shortNumber = shortNumber;
  protected readonly times = punchTimes;

  constructor() {
    addIcons({ chevronDown, chevronUp });
  }
}
