import type { Call } from '@app/domain/portal/services';
import type { ImsSurveyType } from '../envelope';
import type { ItemReply } from '../operations';
import type { ImsStore, StoreList } from '../store-list';
import type { ImsGs1ItemInfo } from './label-data';

export interface LabelLookup {
  codeText: string;
  codeType: string;
  orgId: number;
  surveyType: ImsSurveyType;
  action?: string;
}

interface StoreChoice extends StoreList {
  /** All stores, while `list` has only the user's own. */
  allList?: ImsStore[];
  /** The store in whose network the device is. */
  matchedOrgId?: number | null;
}

/** The operations for case labels; their paths are below "/mob". */
export interface CaseLabelOperations {
  'store/select-and-all': Call<{ ipAddress?: string }, StoreChoice>;
  'item/info': Call<LabelLookup, ItemReply<ImsGs1ItemInfo>>;
  'item/info/dual-barcode': Call<LabelLookup, ItemReply<ImsGs1ItemInfo>>;
  'item/info/gtin': Call<LabelLookup, ItemReply<ImsGs1ItemInfo>>;
}
