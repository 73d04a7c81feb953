import { lazy, ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./schedule.openers');

export const scheduleModules: ModuleRows = {
  Schedule: {
    access: ({ may, has }) => may('MODULE_LS') && has('scheduling'),
    open: lazy(openers, 'openEssHome'),
  },
  TeamSchedule: {
    access: ({ may }) => may('VIEW_TEAM_SCH_IN_MOBILE'),
    open: lazy(openers, 'openTeamSchedule'),
  },
  schedule: {
    access: ({ may }) => may('MODULE_LS'),
    open: lazy(openers, 'openOwnShifts'),
  },
  'available-shifts': {
    access: ({ may }) => may('MODULE_LS', 'DDS_REQUESTS_APP_REQ'),
    open: lazy(openers, 'openAvailableShifts'),
  },
  'shared-schedule': {
    access: ({ may }) => may('MODULE_LS'),
    open: lazy(openers, 'openSharedSchedules'),
  },
  'hours-and-pay': {
    access: ({ may }) => may('DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY'),
    page: 'hours-and-pay',
  },
};
