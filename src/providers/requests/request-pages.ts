import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { offeredKinds } from '@app/domain/requests/request-kinds';
import type { RequestListData } from '@app/domain/requests/request-list';
import { takesLists, withStatus } from '@app/domain/requests/request-query';
import type { RequestTab } from '@app/domain/schedule/ess-home';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { RequestTabSheet } from './request-tab.sheet';
import { RequestsService } from './requests.service';

/** The ways to an associate's list of requests and to a new one. */
@Injectable({ providedIn: 'root' })
export class RequestPages {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly requests = inject(RequestsService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  openList(tabName?: RequestTab): Promise<unknown> {
    return this.pages.loadAndOpen(
      'review-requests',
      () => this.requests.enterMobileRequestList(requestCredential()),
      (dsRequestData) => ({ dsRequestData, tabName }),
    );
  }

  /** Opens the list that the home page has loaded, without a new request; on one status if that is given. */
  openListFromHome(
    loaded: RequestListData | null | undefined,
    tabName?: RequestTab,
    statusId?: number,
  ): Promise<unknown> {
    const parameters = (data: RequestListData) => ({
      dsRequestData: statusId === undefined ? data : withStatus(data, statusId),
      tabName,
    });
    // After a failed load, the home page's list has no query.
    if (loaded?.viewByDate != null) return this.pages.open('review-requests', parameters(loaded));
    const { enterMobileRequestList, enterMobileRequestListFromDashboard } = this.requests;
    const find = takesLists() ? enterMobileRequestListFromDashboard : enterMobileRequestList;
    return this.pages.loadAndOpen('review-requests', () => find(requestCredential()), parameters);
  }

  /** Offers the kinds that the user may create, and opens the form of the chosen one. */
  async create(): Promise<void> {
    const { ok, reply: permissions } = await this.pages.loadFor('add-requests', () =>
      this.requests.enterCreateNewRequestByEmployeeSelf(requestCredential()),
    );
    if (!ok) return;
    const kinds = offeredKinds(permissions, (setting) => this.appData.getBoolean(setting, true));
    if (!kinds.length) return this.uiTool.warn('requestForm.noKinds');
    const kind = await this.sheets.open(RequestTabSheet, { kinds });
    if (!kind) return;
    await this.pages.loadAndOpen(
      'add-requests',
      () => this.requests[kind.own](requestCredential(kind.slots)),
      (requestData) => ({ requestData, permissions, requestSegment: kind.segment }),
    );
  }
}
