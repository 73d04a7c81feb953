/*
 * Maps two task modules to their access rules and to what shows them: a page name, or an opener
 * imported on demand.
 */
import { lazy, ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./tasks.openers');

export const taskModules: ModuleRows = {
  Task: {
    access: ({ may, has }) => may('MODULE_GH4', 'EEM_PERFORM_TASK') && has('task'),
    page: 'task-manage',
  },
  'create-new-store-task': {
    access: ({ may, has }) => may('EEM_STORE_TASK_CREATE') && has('task'),
    open: lazy(openers, 'openNewStoreTask'),
  },
};
