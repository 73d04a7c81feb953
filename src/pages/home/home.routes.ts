/*
 * Declares which home pages can be opened, with their parameters and answers, and maps each path
 * to a lazy import.
 */
import { SOLLANT_WIDGET_CODE_VALUES } from '@app/domain/home/widgets';
import type { WidgetCode } from '@app/domain/home/widgets';
import type { TaskTemplate } from '@app/domain/tasks/templates';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Merges into the shared interface, so paths added below need their entry here too.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts extends Record<`widget-main/${WidgetCode}`, Contract> {
    'widget-main': Contract;
    'footer-menu': Contract;
    'side-menu': Contract;
    /**
     * Matches any id, as `folder/:id` does below.
     */
    [folder: `folder/${string}`]: Contract;
    'template-select': Contract<{ templateList: TaskTemplate[]; upcId: string }, TaskTemplate>;
  }
}

/**
 * One loader for all widget codes.
 */
const card = () => import('./widget-standalone/widget-standalone.page');

/**
 * The spread adds a `widget-main/` path for each code; coming last, it would win over an equal key
 * above.
 */
export const homeRoutes = pageRoutes({
  'widget-main': () => import('./widget-main/widget-main.page'),
  'template-select': () => import('./template-select/template-select.page'),
  'footer-menu': () => import('./footer-menu/footer-menu.page'),
  'side-menu': () => import('./side-menu/side-menu.page'),
  'folder/:id': () => import('./folder/folder.page'),
  ...Object.fromEntries(SOLLANT_WIDGET_CODE_VALUES.map((code) => [`widget-main/${code}`, card])),
});
