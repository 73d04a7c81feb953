import { lazy, ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./news.openers');

export const newsModules: ModuleRows = {
  'news-list': { page: 'news-list', open: lazy(openers, 'openNews') },
  'manage-news-list': { page: 'manage-news-list', open: lazy(openers, 'openManageNews') },
};
