/*
 * Shows the hours, pay, job codes and violations of a single shift. Day, shift and pay data all
 * come with the page parameters, so nothing is loaded here. The values are worked out once at
 * creation and do not follow later changes, which suits a page opened anew for a shift.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { dollars, showsJobCodes, twoDecimals, violationText } from '@app/domain/time/hours-and-pay';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { punchTimes } from '../punch-times';

/** One shift of hours and pay in full. */
@Component({
  selector: 'app-hours-and-pay-detail',
  imports: [
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageHeader,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './hours-and-pay-detail.page.html',
})
export class HoursAndPayDetailPage {
  private readonly parameters = currentPage('hours-and-pay-detail').parameters;

  protected readonly day = this.parameters.day;
  protected readonly shift = this.parameters.shift;
  protected readonly hours = twoDecimals(this.shift.totalHours);
  /**
   * The total is formatted when the pay data allows rates and dollars to be seen; otherwise this
   * field carries no amount.
   */
  protected readonly pay = this.parameters.payData.viewRatesAndDollars
    ? dollars(this.shift.totalPay)
    : '';
  protected readonly showsJobCodes = showsJobCodes(this.parameters.payData);
  protected readonly violation = violationText(this.shift);
  /**
   * A template reaches the members of its class and not imported functions, so the function is
   * held in a field.
   */
  protected readonly times = punchTimes;
}
