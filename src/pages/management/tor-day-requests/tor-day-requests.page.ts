/*
 * Lists the requests of one day with their detail rows and lets the supervisor decide the one that
 * is chosen. The day signal holds the last reply; requests and chosen are computed from it, and
 * reload sends it back as the next question. A decision goes through ManagementPages, and its
 * result becomes the answer of the page. The day is loaded again on return to the page and after a
 * refused decision.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { MarkedDaysSheet } from '@app/components/management/marked-days.sheet';
import { RequestRows } from '@app/components/management/request-rows';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { markedDays } from '@app/domain/management/marked-days';
import { slotsOfRequest } from '@app/domain/management/request-detail';
import type { TimeOffRequest } from '@app/domain/management/time-off';
import { isApprovedList } from '@app/domain/management/time-off-calendar';
import { timeOffRows } from '@app/domain/management/time-off-rows';
import type { RequestAction } from '@app/domain/requests/request-actions';
import { DateOnlyYearShortPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { ManagementService } from '@app/providers/management/management.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';
import { Sheets } from '@app/providers/ui/sheets';

/** The requests of one day with all their details. Of the pending ones the supervisor picks one and decides it. */
@Component({
  selector: 'app-tor-day-requests',
  imports: [
    CommonHeader,
    DateOnlyYearShortPipe,
    IonContent,
    PageFooter,
    PageHeader,
    NameAbbreviationsPipe,
    RequestRows,
    TranslatePipe,
  ],
  templateUrl: './tor-day-requests.page.html',
})
export class TorDayRequestsPage {
  private readonly management = inject(ManagementService);
  private readonly managementPages = inject(ManagementPages);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly page = currentPage('tor-day-requests');
  private readonly kind = this.page.parameters.itemData;
  /**
   * Holds the whole reply and not just its requests, since reload() builds its question from the
   * other fields as well.
   */
  private readonly day = signal(this.page.parameters.torDailyDetailData);
  private readonly loads = new Load();

  /**
   * Taken from the kind that the opener passed in: approved lists share one translated heading,
   * and other lists are headed by the name of their request type. It is set once and does not
   * follow a reload.
   */
  protected readonly title = isApprovedList(this.kind.requestStatusId)
    ? text('ManageTor.ApprovedRequestSection')
    : this.kind.reqTypeName;
  protected readonly isApproved = isApprovedList(this.day().selectedWeeklyRequestStatusId);
  /**
   * Pairs each request with its rows, so the rows are worked out again only when the day changes.
   * A day without a list gives an empty array.
   */
  protected readonly requests = computed(() =>
    (this.day().selectedDailyDataList ?? []).map((request) => ({
      request,
      rows: timeOffRows(request),
    })),
  );
  /**
   * Stores the id and not the request, because a reload brings new objects. The choice survives as
   * long as the id is still in the list.
   */
  protected readonly chosenId = signal<TimeOffRequest['requestId']>(undefined);
  /**
   * Looks the id up in the current list. If request 7 was chosen and the reload no longer contains
   * it, the result is undefined and decide() stops at its first check.
   */
  protected readonly chosen = computed(
    () => this.requests().find(({ request }) => request.requestId === this.chosenId())?.request,
  );

  constructor() {
    keepLastDrawn([this.day]);
    // What somebody else has decided meanwhile must not be offered again.
    onReturn(() => this.reload());
  }

  protected async decide(action: RequestAction): Promise<void> {
    const request = this.chosen();
    // Both ids are needed to name the request to the server. An id of 0 counts as missing here,
    // just like undefined.
    if (!request?.requestId || !request.requestTypeId) return;
    const decision = await this.managementPages.decide(slotsOfRequest(request), action, {
      refused: () => this.reload(),
    });
    // Without a decision the page gives no answer and stays with its present choice.
    if (decision) await this.page.answer(decision);
  }

  protected showDays({ requestDayList }: TimeOffRequest): Promise<unknown> {
    return this.sheets.open(MarkedDaysSheet, { marks: markedDays(requestDayList) });
  }

  private async reload(): Promise<void> {
    // The last reply serves as the next question, so it asks for the same day again. The
    // credential comes after the spread so that a newly made one replaces any that the reply
    // carries.
    const question = { ...this.day(), credential: requestCredential() };
    const { ok, reply } = await this.portal.call(
      () => this.management.findDailyDetailListForPendingOrApproved(question),
      { load: this.loads, overlay: false, silent: true },
    );
    // A failed reload changes nothing: the requests shown before remain.
    if (ok) this.day.set(reply);
  }
}
