import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Pages } from '@app/providers/navigation/pages';
import { SchedulePages } from './schedule-pages';
import { SchedulingService } from './scheduling.service';

export const openOwnShifts = () => inject(SchedulePages).openThisWeek('showScheduleList');
export const openAvailableShifts = () => inject(SchedulePages).openAvailable();
export const openSharedSchedules = () => inject(SchedulePages).openThisWeek('showSharedList');

export function openEssHome(): Promise<unknown> {
  const schedulePages = inject(SchedulePages);
  return inject(Pages).loadAndOpen(
    'employee-self-service',
    () => schedulePages.findEssHome(),
    (mobileESSData) => ({ mobileESSData }),
  );
}

export function openTeamSchedule(): Promise<unknown> {
  const scheduling = inject(SchedulingService);
  return inject(Pages).loadAndOpen(
    'team-schedule',
    () => scheduling.initTeamScheduleData(requestCredential()),
    (requestListData) => ({ requestListData }),
  );
}
