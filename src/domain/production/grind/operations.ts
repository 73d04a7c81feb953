import type { Call, NoArguments } from '@app/domain/portal/services';
import type { ImsReply, ListReply } from '../operations';
import type { GrindLogAttribute } from './entry';
import type {
  binEnvelope,
  deletionEnvelope,
  logEnvelope,
  manufacturerRecord,
  pendingEnvelope,
  TrimBin,
} from './envelopes';
import type { customerEnvelope, GrindPrimalRecord, primalEnvelope } from './requests';

export interface Grinder {
  id: number;
  name: string;
}

/** What was saved on the way to a submission, as a JSON text. */
export interface PendingRecord {
  extra?: { value?: string } | null;
}

/** The task that follows a grind: cleaning the grinder. */
export interface FollowUp {
  isJumpCleaning?: boolean;
  paramLong1?: number;
  focusId?: number;
}

type OfStore<Reply> = Call<{ orgId: number }, ImsReply & Reply>;
type FollowUpReply = ImsReply & { data?: FollowUp | null };

/** The operations for grinds; their paths are below "/mob". Paths that end in 11 are also used for cases of type 15. */
export interface GrindOperations {
  'grind/grinders': Call<NoArguments, ListReply<Grinder>>;
  'grind/attributes': Call<NoArguments, ImsReply & { attributes?: GrindLogAttribute[] }>;
  'item/record/pending-11': OfStore<{ datas?: PendingRecord[] }>;
  'item/record/pending-15': OfStore<{ datas?: PendingRecord[] }>;
  'item/record/submit-auto-11': Call<ReturnType<typeof pendingEnvelope>, ImsReply>;
  'item/record/del-cloud-11': Call<ReturnType<typeof deletionEnvelope>, ImsReply>;
  'item/record/savemf': Call<ReturnType<typeof manufacturerRecord>, ImsReply>;
  'item/record/submit-11': Call<ReturnType<typeof logEnvelope>, FollowUpReply>;
  'trim-bin/list': OfStore<{ data?: TrimBin[] }>;
  'trim-bin/with-items': OfStore<{ data?: TrimBin[] }>;
  'item/record/submit-16': Call<ReturnType<typeof binEnvelope>, FollowUpReply>;
  'grind/primals': Call<
    { orgId: number; itemId: number; sellDate: string },
    ImsReply & { data?: GrindPrimalRecord[] }
  >;
  'item/record/submit-18': Call<ReturnType<typeof primalEnvelope>, ImsReply>;
  'item/record/submit-19': Call<ReturnType<typeof customerEnvelope>, ImsReply>;
}
