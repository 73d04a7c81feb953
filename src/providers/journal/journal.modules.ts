import type { ModuleRows } from '@app/providers/navigation/module-row';

export const journalModules: ModuleRows = {
  Journal: {
    access: ({ user, may, has }) => !!user.isManager && may('SHOW_JOURNAL') && has('task'),
  },
};
