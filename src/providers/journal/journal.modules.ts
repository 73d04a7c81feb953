import { lazy, ModuleRow, ModuleRows } from '@app/providers/navigation/module-row';

const journal: ModuleRow = {
  access: ({ user, may, has }) => !!user.isManager && may('SHOW_JOURNAL') && has('task'),
  open: lazy(() => import('./journal.openers'), 'openJournal'),
};

/** Menus name the module; links and voice commands name its page. */
export const journalModules: ModuleRows = { Journal: journal, 'journal-list': journal };
