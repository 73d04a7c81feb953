import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isMissing } from '@app/common/blank';
import type { RequestListData } from '@app/domain/requests/request-list';
import type { OrgSelector } from '@app/domain/session/profile-operations';
import { ManagementService } from './management.service';

/** The queries of every list in which supervisors find requests. Each reply is also the record for the next query. */
@Injectable({ providedIn: 'root' })
export class RequestLists {
  private readonly management = inject(ManagementService);

  query(data: RequestListData): Promise<RequestListData> {
    return this.ask(this.management.querySubRequestList, data);
  }

  sort(data: RequestListData, sortById: number | string): Promise<RequestListData> {
    return this.ask(this.management.subRequestListSortBy, { ...data, sortById });
  }

  /** The first query of a list looks up which organization it covers. Where there is none, the portal is not asked. */
  private async ask(
    operation: (question: RequestListData) => Promise<RequestListData>,
    data: RequestListData,
  ): Promise<RequestListData> {
    const orgSelector = hasOrgs(data.orgSelector) ? data.orgSelector : await this.findOrgs();
    const credential = requestCredential({ paramLong1: 1 });
    const question = { ...data, orgSelector, credential };
    if (!hasOrgs(orgSelector)) return question;
    return withJoinedPages(await operation(question));
  }

  /** Selects the first organization of the supervisor's first level, where the portal has selected none. */
  private async findOrgs(): Promise<OrgSelector> {
    const credential = requestCredential();
    const selector = await this.management.initOrgSelector(credential);
    const [level] = selector.orgLevelList ?? [];
    if (!level || !isMissing(selector.selectedOrgLevel)) return selector;
    const ofLevel = await this.management.changeOrgLevelForOrg({
      ...selector,
      selectedOrgLevel: level.value,
      credential,
    });
    const [org] = ofLevel.orgList ?? [];
    if (!org) return { ...ofLevel, selectedOrgsList: [] };
    const [, ...others] = ofLevel.selectedOrgsList ?? [];
    return { ...ofLevel, selectedOrgsList: [org.value, ...others] };
  }
}

function hasOrgs(selector?: OrgSelector): boolean {
  return !isMissing(selector?.selectedOrgLevel) && !isMissing(selector?.selectedOrgsList);
}

function withJoinedPages(reply: RequestListData): RequestListData {
  return { ...reply, mSpecificPageDataList: (reply.mpagingDataList ?? []).flat() };
}
