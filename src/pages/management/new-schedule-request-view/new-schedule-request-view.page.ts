/*
 * Lets a supervisor review one request and offers just the decisions that the portal allows for
 * it. `RequestReview` holds the selected card and its detail, and the computed list of actions
 * follows `review.detail()`. Denying and approving go through `review.decide`, while posting and
 * cancelling hand `review.act` a callback that ends in `RequestActions`.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { EmployeeTypes } from '@app/components/management/employee-types';
import { RequestRows } from '@app/components/management/request-rows';
import { ShiftExchangeCards } from '@app/components/requests/shift-exchange-cards';
import { ShiftSegments } from '@app/components/requests/shift-segments';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { isOn } from '@app/domain/requests/form-rules';
import { requestTypeIcon } from '@app/domain/requests/request-list';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { RequestActions } from '@app/providers/management/request-actions';
import { idOf, RequestReview } from '../request-review';
import { ReviewCard } from '../review-card';
import { WindowField } from '../window-field';
import { shiftRequestRows } from './shift-request';

/** Swaps, replacements or surrenders, with their shifts, to decide or to post for bids. */
@Component({
  selector: 'app-new-schedule-request-view',
  imports: [
    CommonHeader,
    DateWeekWithoutYearPipe,
    EmployeeTypes,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    NameAbbreviationsPipe,
    RequestRows,
    ReviewCard,
    ShiftExchangeCards,
    ShiftSegments,
    TranslatePipe,
    WindowField,
  ],
  templateUrl: './new-schedule-request-view.page.html',
  styles: 'small > ion-icon { font-size: 1.6rem; vertical-align: middle; }',
})
export class NewScheduleRequestViewPage {
  private readonly requestActions = inject(RequestActions);

  /**
   * Must stay above `icon`, as class fields are initialised in the order in which they are
   * written.
   */
  protected readonly review = new RequestReview();
  /**
   * Read once from the card when the page is created; it is no signal, so it does not follow a
   * later change of the card.
   */
  protected readonly icon = requestTypeIcon(this.review.card.requestTypeId);
  protected readonly idOf = idOf;
  /**
   * A template reaches class members only, so the imported function is exposed as a field.
   */
  protected readonly rows = shiftRequestRows;

  /** What the portal allows for the selected request. */
  protected readonly actions = computed(() => {
    // Without a detail both names are undefined, so the flags below are read as absent instead of
    // throwing.
    const { mEasRequest: request, mSurrenderRequest: surrender } = this.review.detail() ?? {};
    // Each entry pairs a flag with its label, style and handler. The filter at the end keeps this
    // order.
    return [
      {
        isAllowed: isOn(request?.canDeny),
        label: 'supervisor.supRequestView.Deny',
        style: 'danger',
        run: () => this.review.decide('deny'),
      },
      {
        isAllowed: isOn(request?.canApprove),
        label: 'supervisor.supRequestView.Approve',
        style: 'primary',
        run: () => this.review.decide('approve'),
      },
      {
        isAllowed: !!surrender?.canPost,
        label: 'supervisor.supRequestView.post',
        style: '',
        // The arrow function passes on whatever arguments `act` supplies and keeps `post` bound to
        // its service.
        run: () => this.review.act((...about) => this.requestActions.post(...about)),
      },
      {
        isAllowed: isOn(request?.canCancel),
        label: 'requestForm.cancelApproved',
        style: 'danger',
        run: () => this.review.act((...about) => this.requestActions.cancelApproved(...about)),
      },
    ].filter(({ isAllowed }) => isAllowed);
  });
}
