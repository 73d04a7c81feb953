import type { StoreList } from '@app/domain/production/store-list';
import type { Contract } from '@app/providers/navigation/pages';

interface LinkParameters {
  isDeepLink: boolean;
  /** In the form that the page's link names in `stores`. */
  storeList?: StoreList | StoreList['list'];
}

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'record-production': Contract<LinkParameters>;
    'record-inventory': Contract<LinkParameters>;
    'record-yield': Contract<LinkParameters>;
    'record-shrink': Contract<LinkParameters>;
    'record-grind': Contract<LinkParameters>;
    'record-conversion': Contract<LinkParameters>;
    'survey-shelf-location': Contract<LinkParameters>;
    'record-markdown': Contract<LinkParameters>;
    'record-cycle-counts': Contract<LinkParameters>;
    'manage-trim-bins': Contract<LinkParameters>;
    'record-grind-trim': Contract<LinkParameters>;
    'order-view-main': Contract<LinkParameters>;
    'grind-request-main': Contract<LinkParameters>;
    'over-printed-labels': Contract<LinkParameters>;
    'price-change-main': Contract<LinkParameters>;
  }
}
