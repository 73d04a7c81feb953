import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call, NoArguments } from '@app/domain/portal/services';
import type { UserInfo } from '@app/domain/session/user-info';
import type { ImsSurveyType, ImsTaskRecord } from './envelope';
import type { ImsUpcInfo, UpcLookupRecord } from './item';
import type { StoreList } from './store-list';

/** The reply of a production service. Its `msg` is "success" or an error message. */
export interface ImsReply extends PortalReply {
  code?: number;
}

export interface ItemReply<Item = ImsUpcInfo> extends ImsReply {
  info: Item;
  retail?: number | null;
}

export interface ListReply<Entry> extends ImsReply {
  list?: Entry[] | null;
}

export interface PickListRequest {
  itemId: number;
  format: string;
  orgId: number;
  surveyType: ImsSurveyType;
}

/**
 * The operations that all production records share; their paths are below "/mob". Form-encoded requests send all fields
 * as text.
 */
export interface ProductionOperations {
  'store/list': Call<UserInfo, StoreList>;
  properties: Call<NoArguments, ImsReply & { properties?: Record<string, unknown> }>;
  'item/upc': Call<UpcLookupRecord, ItemReply>;
  'item/upc/production': Call<UpcLookupRecord, ItemReply>;
  'item/upc/shrink': Call<UpcLookupRecord, ItemReply>;
  'item/upc/inventory': Call<UpcLookupRecord, Partial<ItemReply>>;
  'item/pick-list/add': Call<PickListRequest, ImsReply>;
  'item/pick-list/remove': Call<PickListRequest, ImsReply>;
  /** Returns the records in the format in which their kind sent them. */
  'item/record/saved': Call<{ orgId: number; surveyType: ImsSurveyType }, ListReply<object>>;
  'item/record/submit': Call<ImsTaskRecord, ImsReply>;
  'shrink/store-reasons': Call<
    { orgId: number },
    ListReply<{ code: number | string; displayName: string }>
  >;
  'shrink/reasons': Call<
    NoArguments,
    ListReply<{ dicDetailCode: number | string; dicDetailName: string }>
  >;
}
