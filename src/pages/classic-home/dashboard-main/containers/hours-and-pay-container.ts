/*
 * Loads the hours and pay of the current week through the home and shows a date range with a
 * summary for each week in the reply. The load also drives the state, reason and retry of the
 * card, and the heading opens the full page. A translated title stands in where the container has
 * no name of its own.
 */
import { Component, inject } from '@angular/core';
import { getWeekStart } from '@app/common/dates/calendar';
import { PayWeekSummary } from '@app/components/time/pay-week-summary';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { payWeekCredential } from '@app/providers/time/pay-week';
import { TaService } from '@app/providers/time/ta.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** The user's hours of this week, and what the scheduled ones are worth. */
@Component({
  selector: 'app-hours-and-pay-container',
  imports: [CardFrame, DateWeekWithoutYearPipe, PayWeekSummary, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="name() || ('dashboard.dbHoursAndPay.HoursPay' | translate)"
      [open]="open"
      [state]="hours.state()"
      [reason]="hours.reason()"
      (retry)="hours.refresh()"
    >
      @for (week of hours.data()?.weeklyList; track $index) {
        <b>{{ week.start | dateweekwithoutyear }} - {{ week.end | dateweekwithoutyear }}</b>
        <app-pay-week-summary [week]="week" [payData]="hours.data()!" amount="schPay" />
      }
    </app-card-frame>
  `,
})
export class HoursAndPayContainer extends HomeContainer {
  private readonly pages = inject(Pages);
  private readonly ta = inject(TaService);

  /**
   * The week start is computed inside the callback, so a run of it after the week has changed asks
   * for the new week and not for the one in which the component was created.
   */
  protected readonly hours = this.home.addData(() =>
    this.ta.findTAHoursAndPay(payWeekCredential(getWeekStart())),
  );
  protected readonly open = () => this.pages.open('hours-and-pay');
}
