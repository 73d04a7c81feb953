import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { formatDate } from '@app/common/dates/display';
import {
  chosenStores,
  offeredDepartments,
  teamAnchor,
  type TeamScheduleData,
} from '@app/domain/schedule/team';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { SchedulingService } from './scheduling.service';

/** The requests behind the team's page and card. Put them inside a portal call. */
@Injectable({ providedIn: 'root' })
export class TeamLoader {
  private readonly appData = inject(AppDataService);
  private readonly scheduling = inject(SchedulingService);

  /** The week for this filter. Without a chosen department it is that of all departments of the chosen stores. */
  async load(filter: TeamScheduleData): Promise<TeamScheduleData> {
    const complete = filter.selectedOrgTypeIdList?.length
      ? filter
      : await this.withAllDepartments(filter);
    if (!complete.selectedOrgTypeIdList?.length)
      return { ...complete, teamScheduleList: [], weeklyTeamScheduleList: [] };
    const weekOption = this.appData.get('DISPLAY_WEEK_OPTION');
    const selectWeekFirstDayStr = formatDate(teamAnchor(complete, weekOption));
    const request = { ...complete, selectWeekFirstDayStr, credential: requestCredential() };
    return { selectWeekFirstDayStr, ...(await this.scheduling.refreshTeamScheduleData(request)) };
  }

  private async withAllDepartments(filter: TeamScheduleData): Promise<TeamScheduleData> {
    const isKnown = chosenStores(filter).every(({ orgTypeItemList }) => orgTypeItemList?.length);
    const { storeList } = isKnown
      ? filter
      : await this.scheduling.getTeamScheduleOrgTypes({
          ...filter,
          credential: requestCredential(),
        });
    const departments = offeredDepartments({ ...filter, storeList });
    return { ...filter, storeList, selectedOrgTypeIdList: departments.map(({ value }) => value) };
  }
}
