import { lazy, type ModuleRow, type ModuleRows } from '@app/providers/navigation/module-row';

const timesheets: ModuleRow = {
  access: ({ may, has }) => may('TA_MANAGE_TIMESHEETS_WEEKLY_VIEW') && has('ta'),
  open: lazy(() => import('./time.openers'), 'openTimesheets'),
};

/** Menus name the module; links and voice commands name its page. */
export const timeModules: ModuleRows = {
  TimeAttendance: timesheets,
  ta: timesheets,
  TimeAttendanceTab: {
    ...timesheets,
    open: lazy(() => import('./time.openers'), 'openTimesheetsTab'),
  },
};
