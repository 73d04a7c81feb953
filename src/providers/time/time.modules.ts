import type { ModuleRows } from '@app/providers/navigation/module-row';

export const timeModules: ModuleRows = {
  TimeAttendance: {
    access: ({ may, has }) => may('TA_MANAGE_TIMESHEETS_WEEKLY_VIEW') && has('ta'),
  },
};
