import type { ModuleRows } from '@app/providers/navigation/module-row';

export const timeModules: ModuleRows = {
  TimeAttendance: {
    access: ({ may, has }) => may('TA_MANAGE_TIMESHEETS_WEEKLY_VIEW') && has('ta'),
  },
  'hours-and-pay': {
    access: ({ may }) => may('DDS_SCH_REPORT_MYINFORMATION_BENEFIT_HOURSPAY'),
    page: 'hours-and-pay',
  },
};
