import { inject, Injectable } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { manageRequestListRoute } from '@app/common/home-routes';
import { serverLevel } from '@app/common/server-level';
import type { DashboardData } from '@app/domain/home/dashboard';
import type { PostWithBids } from '@app/domain/management/bid-request';
import {
  buildManageRequestFilter,
  type RequestSummary,
} from '@app/domain/management/manage-requests';
import {
  type EasRequest,
  type RequestDetail,
  shownTypeOf,
  slotsOfRequest,
  wholeRequest,
} from '@app/domain/management/request-detail';
import { DECISION_PAGES, type RequestAction } from '@app/domain/requests/request-actions';
import type { RequestSlots } from '@app/domain/requests/request-details';
import type { RequestListData } from '@app/domain/requests/request-list';
import { type LoadOptions, Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { ManagementService } from './management.service';

/** Opens the pages of requests that wait for a supervisor. Each method resolves when its page has closed. */
@Injectable({ providedIn: 'root' })
export class ManagementPages {
  private readonly appData = inject(AppDataService);
  private readonly management = inject(ManagementService);
  private readonly pages = inject(Pages);

  /** Opens the list with a query that the caller already has, for example that of the home card. */
  openList(requestListData: RequestListData): Promise<unknown> {
    return this.pages.open(manageRequestListRoute(this.appData), { requestListData });
  }

  enterList(): Promise<unknown> {
    return this.pages.loadAndOpen(
      manageRequestListRoute(this.appData),
      () => this.management.enterSubRequestList(requestCredential()),
      (requestListData) => ({ requestListData }),
    );
  }

  /** Opens the list, on one status if given; the oldest portals have none, and the management page opens. */
  enterListFromHome(dashboardData?: DashboardData | null, statusId?: number): Promise<unknown> {
    const level = serverLevel();
    return this.pages.loadAndOpen(
      level < 1 ? 'associate-management' : manageRequestListRoute(this.appData),
      () => this.findWaiting(dashboardData),
      (waiting) => ({
        requestListData: buildManageRequestFilter(waiting, {
          needServerCodeVersion: level,
          statusId,
        }),
      }),
    );
  }

  /** What waits for the supervisor. Newer portals count by the days and statuses that the dashboard's data names. */
  findWaiting(dashboardData?: DashboardData | null): Promise<RequestSummary> {
    if (serverLevel() < 1) {
      return this.management.enterSubRequestList(requestCredential({ paramBool1: true }));
    }
    const credential = requestCredential({
      paramLong2: dashboardData?.startDateCalendarId,
      paramLong3: dashboardData?.endDateCalendarId,
      paramString3: dashboardData?.manageRequestStatuses,
      paramString4: dashboardData?.viewByDate,
      paramString5: dashboardData?.reportsRange,
    });
    return this.management.enterSubRequestListFromDashboard(credential);
  }

  openHub(): Promise<unknown> {
    const seesRequests = hasPermission('MODULE_LS') && hasPermission('DDS_REQUESTS_APP_REQ');
    if (!seesRequests) return this.pages.open('associate-management');
    return this.pages.loadAndOpen(
      'associate-management',
      () => this.management.enterSubRequestList(requestCredential()),
      (requestListData) => ({ requestListData }),
    );
  }

  openTimeOffCalendar(): Promise<unknown> {
    return this.pages.loadAndOpen(
      'manage-tor-by-calendar',
      () => this.management.enterTorRequestList(requestCredential()),
      (mobileTorRequestsData) => ({ mobileTorRequestsData }),
    );
  }

  openRequest(entry: EasRequest, options?: LoadOptions): Promise<unknown> {
    const slots = slotsOfRequest(entry);
    return this.pages.loadAndOpen(
      'sup-request-view',
      () => this.management.viewRequest(requestCredential(slots)),
      (requestDetailData) => ({
        requestDetailData,
        slots,
        shownType: shownTypeOf(entry, requestDetailData.mEasRequest),
      }),
      options,
    );
  }

  openRequestCalendar(entry: EasRequest): Promise<unknown> {
    return this.pages.loadAndOpen(
      'new-sup-calendar-view',
      () => this.management.viewRequest(requestCredential(slotsOfRequest(entry))),
      ({ mEasRequest }) => ({
        requestDetailData: { mEasRequest: wholeRequest(entry, mEasRequest) },
        shownType: shownTypeOf(entry, mEasRequest),
      }),
    );
  }

  /** Resolves with true once a bid has been decided. */
  openBids({ id }: PostWithBids, options?: LoadOptions): Promise<true | undefined> {
    const slots = { paramLong1: id };
    return this.pages.loadAndOpen(
      'sup-bid-request-view',
      () => this.management.viewBbRequestForSup(requestCredential(slots)),
      (requestDatail) => ({ requestDatail, slots }),
      options,
    );
  }

  /** Loads a request and lets the supervisor decide it; resolves with the decision, if there was one. */
  decide(slots: RequestSlots, action: RequestAction, options?: LoadOptions) {
    return this.pages.loadAndOpen(
      DECISION_PAGES[action],
      () => this.management.viewRequest(requestCredential(slots)),
      (requestDetailData) => ({ requestDetailData, slots }),
      options,
    );
  }

  /** Like `decide`, for a request that is already loaded. */
  decideLoaded(requestDetailData: RequestDetail, slots: RequestSlots, action: RequestAction) {
    return this.pages.open(DECISION_PAGES[action], { requestDetailData, slots });
  }
}
