import type { Call } from '@app/domain/portal/services';
import type { ImsTaskRecord } from '../envelope';
import type { TrimBin } from '../grind/envelopes';
import type { ImsReply } from '../operations';
import type { TrimBinItem } from './bin-item';

/** One entry, which lists all cases. The server expects the store id of this record as text. */
export interface TrimBinRecord extends Omit<ImsTaskRecord, 'orgId'> {
  orgId: string;
  recordList: { timestamp: number; extra: { itemList: readonly TrimBinItem[] } }[];
  extra: { binId: number };
}

/** Below "/mob". The list of a store's bins is among the grind's operations. */
export interface TrimBinOperations {
  'trim-bin/new': Call<{ orgId: number }, ImsReply & { data: TrimBin }>;
  'trim-bin/rename': Call<{ binId: number; name: string; orgId: number }, ImsReply>;
  'trim-bin/delete': Call<{ binId: number }, ImsReply>;
  'item/record/submit-14': Call<TrimBinRecord, ImsReply>;
}
