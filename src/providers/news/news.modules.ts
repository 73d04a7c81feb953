import { lazy, ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./news.openers');

export const newsModules: ModuleRows = {
  'news-list': { open: lazy(openers, 'openNews') },
  'manage-news-list': { open: lazy(openers, 'openManageNews') },
};
