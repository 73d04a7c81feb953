/*
 * Maps the page names of the shelf survey to dynamic imports, so that the code of a page is
 * fetched when its import function is called, and declares what two of the pages take and answer.
 */
import type { ShelfLocationItem } from '@app/domain/production/shelf-surveys/shelf-item';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract, NoParameters } from '@app/providers/navigation/page-contracts';

/**
 * Declaration merging adds these entries to the shared interface; their keys must stay spelled
 * like the route names below.
 */
declare module '@app/providers/navigation/page-contracts' {
  /** Both pages answer with the item to continue with. Without one, the summary leads back to scan more. */
  interface PageContracts {
    'survey-shelf-location-summary': Contract<NoParameters, { item?: ShelfLocationItem }>;
    'survey-shelf-location-save': Contract<{ recordList: ShelfLocationItem[] }, ShelfLocationItem>;
  }
}

export const shelfSurveyRoutes = pageRoutes({
  'survey-shelf-location': () => import('./survey-shelf-location/survey-shelf-location.page'),
  'survey-shelf-location-summary': () =>
    import('./survey-shelf-location-summary/survey-shelf-location-summary.page'),
  'survey-shelf-location-save': () =>
    import('./survey-shelf-location-save/survey-shelf-location-save.page'),
});
