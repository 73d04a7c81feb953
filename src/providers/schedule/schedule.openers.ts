import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { getWeekStart } from '@app/common/dates/calendar';
import { getCurrentDateString } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import { Pages } from '@app/providers/navigation/pages';
import { SchedulingService } from './scheduling.service';

type ScheduleList = 'showScheduleList' | 'showBulletinList' | 'showSharedList';

export const openOwnShifts = () => openThisWeek('showScheduleList');
export const openAvailableShifts = () => openThisWeek('showBulletinList');
export const openSharedSchedules = () => openThisWeek('showSharedList');

function openThisWeek(list: ScheduleList): Promise<unknown> {
  const scheduling = inject(SchedulingService);
  const shown = {
    showScheduleList: list === 'showScheduleList',
    showBulletinList: list === 'showBulletinList',
    showSharedList: list === 'showSharedList',
  };
  const credential = requestCredential({
    paramBool1: shown.showScheduleList,
    paramBool2: shown.showBulletinList,
    paramBool3: shown.showSharedList,
    paramInt1: 0,
    paramInt2: 0,
    paramString2: formatDateTime(getWeekStart()),
  });
  return inject(Pages).loadAndOpen(
    'schedule',
    () => scheduling.findScheduleDataMultipleWeeks(credential),
    (scheduleData) => ({
      scheduleData,
      filterConditions: { ...shown, selectedDate: getCurrentDateString() },
    }),
  );
}
