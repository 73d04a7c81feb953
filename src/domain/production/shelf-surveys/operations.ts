import type { Call } from '@app/domain/portal/services';
import type { ImsReply } from '../operations';
import type { StoredExtra } from '../stored-extra';
import type { ShelfRecord } from './envelopes';

/** The operations for shelf surveys; their paths are below "/mob". Items are found with the general UPC lookup. */
export interface ShelfSurveyOperations {
  'SShelfLo/record/submit-auto-4': Call<ShelfRecord, ImsReply>;
  'SShelfLo/record/pending-4': Call<{ orgId: number }, ImsReply & { datas?: StoredExtra[] | null }>;
  'SShelfLo/record/submit-4': Call<ShelfRecord, ImsReply>;
}
