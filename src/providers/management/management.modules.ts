/*
 * Registers two management modules, each with an access test and an opener whose code is imported
 * on demand.
 */
import { lazy, type ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./management.openers');

export const managementModules: ModuleRows = {
  AssociateManagement: {
    // Both isManager and scheduling are required; of the three rights below, one is enough.
    access: ({ user, may, has }) =>
      !!user.isManager &&
      has('scheduling') &&
      (may('MODULE_LS', 'DDS_REQUESTS_APP_REQ') ||
        may('MODULE_LS', 'MOBILE_SUPERVISOR_VIR_SCH') ||
        may('DDS_OP_MGMT_WALL_SCHEDULE')),
    open: lazy(openers, 'openAssociateManagement'),
  },
  'sup-request-list': {
    access: ({ user, may }) => !!user.isManager && may('MODULE_LS', 'DDS_REQUESTS_APP_REQ'),
    open: lazy(openers, 'openRequestsOfOthers'),
  },
};
