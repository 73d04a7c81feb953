import type { Call, NoArguments } from '@app/domain/portal/services';
import type { ImsTaskRecord } from '../envelope';
import type { ImsReply, ListReply } from '../operations';
import type { YieldCut, YieldRecord } from './record';

/** The scan actions of a cut's lookup. */
export const CUT_SCAN = 'cut-scan';
export const MANUALLY = 'manually';
/** The `code` of a lookup for a known item without a price, whose weight can't be computed. */
export const NO_PRICE = 5001;

/** A department, a species, a subprimal or an item. */
export interface YieldOption {
  id?: number | string | null;
  name: string;
}

export interface YieldTaskRecord extends ImsTaskRecord {
  departmentId: number;
  species: string | null;
  subprimalId: number;
  recordList: [YieldRecord & { qty: number; extra: { cuttingList: YieldCut[] | null } }];
}

export interface PendingYieldRecord extends YieldTaskRecord {
  recordJson: string;
}

export interface PendingEntry {
  /** The JSON text of an object whose `records` is the `recordJson` that was saved. */
  extra?: { value?: string | null } | null;
}

type ItemsCall = Call<{ orgTypeId: string }, ImsReply & { subPrimalList?: YieldOption[] | null }>;

/** The operations for cutting tests; their paths are below "/mob". */
export interface YieldOperations {
  'yield/departments': Call<NoArguments, ListReply<YieldOption> & { meatOrgId?: number | null }>;
  'yield/species': Call<{ departmentId: string }, ListReply<YieldOption>>;
  'yield/subprimals': Call<{ species: string }, ListReply<YieldOption>>;
  'yield/items': ItemsCall;
  'yield/items/v2': ItemsCall;
  'yield/record/pending': Call<{ orgId: number }, ImsReply & { datas?: PendingEntry[] | null }>;
  'yield/record/submit-auto-10': Call<PendingYieldRecord, ImsReply>;
  'yield/record/del-cloud-10': Call<PendingYieldRecord, ImsReply>;
  'item/record/submit-10': Call<YieldTaskRecord, ImsReply>;
}
