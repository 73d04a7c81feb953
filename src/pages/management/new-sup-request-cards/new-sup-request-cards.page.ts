/*
 * Shows the requests behind a card in full. The selection, the loading of details and the
 * decisions live in the review object created here; this class adds what the template needs to
 * write them out. A described request goes through `rows`, which turns it into labelled lines and
 * puts its message log at the end.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { RequestRows } from '@app/components/management/request-rows';
import { RequestStatus } from '@app/components/requests/request-status';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { calendarKind } from '@app/domain/management/calendar-kind';
import { type RequestRow, requestRows, row } from '@app/domain/management/request-rows';
import { isOn } from '@app/domain/requests/form-rules';
import { namedDays } from '@app/domain/requests/request-list';
import { MonthDayWithoutYearPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { idOf, type KnownRequest, RequestReview } from '../request-review';
import { ReviewCard } from '../review-card';
import { WindowField } from '../window-field';

/** Requests of one type that is not about shifts, to read in full and to decide. */
@Component({
  selector: 'app-new-sup-request-cards',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    ListEnd,
    ListState,
    MonthDayWithoutYearPipe,
    NameAbbreviationsPipe,
    RequestRows,
    RequestStatus,
    ReviewCard,
    TranslatePipe,
    WindowField,
  ],
  templateUrl: './new-sup-request-cards.page.html',
})
export class NewSupRequestCardsPage {
  protected readonly managementPages = inject(ManagementPages);
  /**
   * Has to be created in a field initializer: its constructor and fields call `inject` and
   * `effect`, which fail outside an injection context.
   */
  protected readonly review = new RequestReview();
  protected readonly calendarKind = calendarKind;
  protected readonly idOf = idOf;
  protected readonly isOn = isOn;
  protected readonly days = namedDays;

  /**
   * Takes what `review.describe` returns. Until the details are loaded, `detail` is an empty
   * object and the rows rest on the list's entry.
   */
  protected rows({ request, detail, shownType }: KnownRequest): RequestRow[] {
    // An entry with the time 08:15 and the content Thanks becomes "08:15 Thanks". A field that is
    // absent counts as empty text.
    const messages = (request.transientRequestLogList ?? []).map(
      ({ msgTime = '', content = '' }) => `${msgTime} ${content}`,
    );
    const rows = requestRows(request, detail, shownType);
    // Without messages the row is left out, so no label stands there with nothing under it.
    return messages.length ? [...rows, row('schedule.Message', messages)] : rows;
  }
}
