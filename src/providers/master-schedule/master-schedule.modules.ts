/*
 * Offers two schedule modules to managers, with a separate MODULE_LS right for each.
 */
import { lazy, type ModuleRows } from '@app/providers/navigation/module-row';

/**
 * The import sits in a function, so the openers load only once this is called.
 */
const openers = () => import('./master-schedule.openers');

export const masterScheduleModules: ModuleRows = {
  'virtual-schedule-list': {
    access: ({ user, may }) => !!user.isManager && may('MODULE_LS', 'MOBILE_SUPERVISOR_VIR_SCH'),
    open: lazy(openers, 'openVirtualWeek'),
  },
  'schedule-edit-filter': {
    access: ({ user, may }) => !!user.isManager && may('MODULE_LS', 'DDS_OP_MGMT_WALL_SCHEDULE'),
    open: lazy(openers, 'openScheduleEdit'),
  },
};
