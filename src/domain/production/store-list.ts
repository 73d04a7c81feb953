import type { PortalReply } from '@app/domain/portal/portal-reply';

export interface ImsStore {
  orgId: number;
  orgName: string;
}

/** The stores for which the user keeps production records. Its `msg` is "success", or says what went wrong. */
export interface StoreList extends PortalReply {
  list?: ImsStore[];
}

/** What the first page of a production task is opened with. */
export interface LinkParameters {
  isDeepLink: boolean;
  /** In the form that the page's link names in `stores`. */
  storeList?: StoreList | StoreList['list'];
}

export function storesOf({ storeList }: LinkParameters): ImsStore[] {
  return (Array.isArray(storeList) ? storeList : storeList?.list) ?? [];
}
