import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { formatDate } from '@app/common/dates/display';
import { parseIonDate } from '@app/common/dates/control-texts';
import type { OrgFilter } from '@app/domain/management/org-filter';
import type { VirtualAssignment } from '@app/domain/master-schedule/virtual-offers';
import { type VirtualWeek, weekQuery } from '@app/domain/master-schedule/virtual-schedule';
import { OrgLists } from '@app/providers/management/org-lists';
import { type LoadOptions, Pages } from '@app/providers/navigation/pages';
import { MasterScheduleService } from './master-schedule.service';

/** The requests that the pages of open shifts share. `day` stands for its week, in the format of the date controls. */
@Injectable({ providedIn: 'root' })
export class OpenShiftRequests {
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly orgLists = inject(OrgLists);
  private readonly pages = inject(Pages);

  /** The open shifts of the week. Call it inside `portal.call`, like `changed`. */
  find(week: VirtualWeek, day: string): Promise<VirtualWeek> {
    const request = { ...weekQuery(week, day), credential: requestCredential() };
    return this.masterSchedule.findVirtualScheduleListForSubNew(request);
  }

  /** The filter after a choice, with the lists that follow from it. */
  async changed(week: VirtualWeek, change: OrgFilter): Promise<VirtualWeek> {
    return { ...week, ...(await this.orgLists.changed(week, change)) };
  }

  /** Opens the page that assigns the shift. Resolves with true once somebody has it. */
  assign(
    id: number | null | undefined,
    day: string,
    shown: Pick<VirtualAssignment, 'virEjcItems' | 'virtualEjcId'> = {},
    options?: LoadOptions,
  ): Promise<true | undefined> {
    const slots = { paramLong1: id, paramString1: formatDate(parseIonDate(day)) };
    return this.pages.loadAndOpen(
      'virtual-schedule-assign',
      () => this.masterSchedule.enterAssignVirtualForSub(requestCredential(slots)),
      (assignment) => ({ requestData: { ...assignment, ...shown }, slots }),
      options,
    );
  }
}
