import type { PortalReply } from '@app/domain/portal/portal-reply';

export interface ImsStore {
  orgId: number;
  orgName: string;
}

/** The stores for which the user can keep production records. `msg` is "success" or an error message. */
export interface StoreList extends PortalReply {
  list?: ImsStore[];
}

/** What the first page of a production task is opened with. */
export interface LinkParameters {
  isDeepLink: boolean;
  /** In the format that the page's menu entry names in `stores`. */
  storeList?: StoreList | StoreList['list'];
}

export function storesOf({ storeList }: LinkParameters): ImsStore[] {
  return (Array.isArray(storeList) ? storeList : storeList?.list) ?? [];
}
