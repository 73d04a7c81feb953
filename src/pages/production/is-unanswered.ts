import type { ProductionDraft } from '@app/providers/production/production-draft';

/** Whether the record was finalized without an answer, so that the server may have ended it. */
export function isUnanswered<R extends { timestamp: unknown }>(
  draft: ProductionDraft<R>,
  { timestamp }: R,
): boolean {
  return !!draft.unanswered()?.records.some((record) => record.timestamp === timestamp);
}
