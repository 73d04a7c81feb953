import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { getWeekStart } from '@app/common/dates/calendar';
import { formatIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { isNoId } from '@app/common/records';
import { Pages } from '@app/providers/navigation/pages';
import { MasterScheduleService } from './master-schedule.service';
import { OpenShiftRequests } from './open-shift-requests';

export function openScheduleEdit(): Promise<unknown> {
  const masterSchedule = inject(MasterScheduleService);
  return inject(Pages).loadAndOpen(
    'schedule-edit-filter',
    () => masterSchedule.enterScheduleEdit(requestCredential()),
    (mobileScheduleData) => ({ mobileScheduleData }),
  );
}

/** Opens the open shifts of this week, in the store that the portal has selected, or else in the first one. */
export function openVirtualWeek(): Promise<unknown> {
  const masterSchedule = inject(MasterScheduleService);
  const weeks = inject(OpenShiftRequests);
  const firstDay = getWeekStart();
  const virtualDate = formatIonDate(firstDay);
  const slots = { paramLong1: null, paramString1: formatDate(firstDay) };
  return inject(Pages).loadAndOpen(
    'virtual-schedule-list',
    async () => {
      const offered = await masterSchedule.enterVirtualScheduleList(requestCredential(slots));
      const selectedStoreId = offered.storeItems?.at(0)?.value;
      const week = isNoId(offered.selectedStoreId)
        ? await weeks.changed(offered, { selectedStoreId })
        : offered;
      // The page has no filter for sub-departments, so a preselected one would hide shifts unnoticed.
      return weeks.find({ ...week, selectedSubDeptIdList: [] }, virtualDate);
    },
    (requestListData) => ({ requestListData, virtualDate }),
  );
}
