/*
 * Shows the time-off requests of a week by day, for a single status that is fixed when the page
 * opens. The week signal holds the last reply, and the days, dates and counts are computed from
 * it. Opening an entry first loads the requests of that day and then passes them to the day page.
 * Decisions go through ManagementPages. Returning to the page or having a decision refused loads
 * the week again, with the last reply as the base of the question.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { formatDate } from '@app/common/dates/display';
import { text } from '@app/common/text';
import { PageHeader } from '@app/components/controls/page-bars';
import { DayName } from '@app/components/management/day-name';
import { TimeOffEntry } from '@app/components/management/time-off-entry';
import {
  approvedCounts,
  pendingCounts,
  TimeOffStrip,
} from '@app/components/management/time-off-strip';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ApprovedTimeOff, PendingTimeOff, TimeOffKind } from '@app/domain/management/time-off';
import { isApprovedList, timeOffDays } from '@app/domain/management/time-off-calendar';
import type { RequestAction } from '@app/domain/requests/request-actions';
import { MonthDayPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementPages } from '@app/providers/management/management-pages';
import { ManagementService } from '@app/providers/management/management.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';

/** A week's requests of one status, day by day: the pending ones to decide, the approved ones by type. */
@Component({
  selector: 'app-tor-request-list',
  imports: [
    CommonHeader,
    DayName,
    IonContent,
    PageHeader,
    IonToolbar,
    MonthDayPipe,
    TimeOffEntry,
    TimeOffStrip,
    TranslatePipe,
  ],
  templateUrl: './tor-request-list.page.html',
})
export class TorRequestListPage {
  private readonly management = inject(ManagementService);
  private readonly managementPages = inject(ManagementPages);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly parameters = currentPage('tor-request-list').parameters;
  private readonly weekOption = inject(AppDataService).get('DISPLAY_WEEK_OPTION');
  private readonly loads = new Load();

  protected readonly kind = this.parameters.itemData;
  /**
   * Settles for the life of the page which heading, which of the two weekly lists and which counts
   * are used. It must stand above title, because field initializers run in order.
   */
  protected readonly isApproved = isApprovedList(this.kind.requestStatusId);
  protected readonly title = text(
    this.isApproved ? 'ManageTor.ApprovedRequestSection' : 'ManageTor.PendingRequestSection',
  );

  protected readonly week = signal(this.parameters.torWeeklyDetailData);
  /**
   * Dates and requests are joined by position: the third date from timeOffDays, at index 2, gets
   * the entry at index 2 of the weekly list. Both must therefore run through the days in the same
   * order. A day without an entry gets an empty array.
   */
  protected readonly days = computed(() =>
    timeOffDays(this.week(), this.weekOption).map((date, day) => ({
      date,
      pending: this.isApproved ? [] : (this.week().pendingWeeklyDataList?.[day] ?? []),
      approved: this.isApproved ? (this.week().approvedWeeklyDataList?.[day] ?? []) : [],
    })),
  );
  protected readonly dates = computed(() => this.days().map(({ date }) => date));
  /**
   * An array with a single element: the counts of the one status that this page shows.
   */
  protected readonly counts = computed(() => [
    this.isApproved ? approvedCounts(this.week()) : pendingCounts(this.week()),
  ]);

  constructor() {
    keepLastDrawn([this.week]);
    // What was decided meanwhile must not be offered again.
    onReturn(() => this.reload());
  }

  /**
   * The day is loaded before the page opens, so the new page starts with its data. The reply goes
   * there as torDailyDetailData, and this page's own kind goes along as itemData, not the entry
   * that was clicked.
   */
  protected openDay(day: Date, { reqTypeId, requestStatusId }: TimeOffKind | ApprovedTimeOff) {
    return this.pages.loadAndOpen(
      'tor-day-requests',
      () =>
        this.management.findDailyDetailListForPendingOrApproved({
          ...this.week(),
          selectedDailyRequestTypeId: reqTypeId,
          selectedDailyRequestStatusId: requestStatusId,
          selectedDailyDateStr: formatDate(day),
          credential: requestCredential(),
        }),
      (torDailyDetailData) => ({ torDailyDetailData, itemData: this.kind }),
    );
  }

  /**
   * The slots have no telling names: paramLong1 carries the id of the request and paramLong2 the
   * id of its type. Mixing them up would name a different request.
   */
  protected decide({ requestId, reqTypeId }: PendingTimeOff, action: RequestAction) {
    return this.managementPages.decide({ paramLong1: requestId, paramLong2: reqTypeId }, action, {
      refused: () => this.reload(),
    });
  }

  private async reload(): Promise<void> {
    const { reqTypeId, requestStatusId } = this.kind;
    // Type and status are set again from the kind after the spread. The question thus stays on the
    // list that the page was opened for, whatever the last reply holds in these fields.
    const question = {
      ...this.week(),
      selectedWeeklyRequestTypeId: reqTypeId,
      selectedWeeklyRequestStatusId: requestStatusId,
      credential: requestCredential(),
    };
    const { ok, reply } = await this.portal.call(
      () => this.management.findTorDetailListForPendingOrApproved(question),
      { load: this.loads },
    );
    // Only a successful reply replaces the week. After a failure the days already shown stay, and
    // the next reload starts from them.
    if (ok) this.week.set(reply);
  }
}
