import {
  type Conflict,
  type Decide,
  hasSameContent,
  type ItemRules,
  mergeLists,
} from '@app/domain/portal/merge';

/** Records that were finalized without an answer: the server may have them. */
export interface UnansweredRecords<R> {
  /** Under this id the server recognizes a repetition. */
  sendingId: string;
  /** As they were sent first. If that has arrived, these figures count. */
  records: readonly R[];
}

/** The list as the user has changed it (`made`), and the server's list that they started from (`known`). */
export interface MadeRecords<R> {
  made: readonly R[];
  known: readonly R[];
  /** The list of the last save, if no answer came back. */
  sent?: readonly R[];
  unanswered?: UnansweredRecords<R>;
}

/** Merges the user's changes into the server's current list, which others may have changed too. */
export function mergedRecords<R extends object>(
  rules: ItemRules<R>,
  { made, known, sent, unanswered }: MadeRecords<R>,
  current: readonly R[],
  decide: Decide<R> = newerOf,
): R[] {
  // The server closes what was finalized. Here it stays until the answer has come.
  const [finalized] = parted(rules, known, unanswered);
  const closed = finalized.filter((record) => !has(rules, current, record));
  const present = [...current, ...closed];
  const versions = { opened: known, mine: made, present, ...(sent && { sent }) };
  return mergeLists(rules, versions, decide);
}

/**
 * The records of an unanswered finalization as they now stand, and the others. One that was removed and entered anew is
 * still the same: the server must not book both.
 */
export function parted<R>(
  rules: Pick<ItemRules<R>, 'isSame'>,
  records: readonly R[],
  unanswered: UnansweredRecords<R> | undefined,
): [finalized: R[], rest: R[]] {
  const sent = unanswered?.records ?? [];
  const removed = sent.filter((record) => !has(rules, records, record)).map(codesOf);
  const finalized = records.filter((record) => {
    if (has(rules, sent, record)) return true;
    const at = removed.indexOf(codesOf(record));
    return at >= 0 && removed.splice(at, 1);
  });
  return [finalized, records.filter((record) => !finalized.includes(record))];
}

/** Whether two lists have the same records with the same content. */
export function hasSameRecords<R>(
  { isSame, content }: Pick<ItemRules<R>, 'isSame' | 'content'>,
  list: readonly R[],
  other: readonly R[],
): boolean {
  const isIn = (record: R) => {
    const twin = other.find((one) => isSame(one, record));
    return !!twin && hasSameContent(content(twin), content(record));
  };
  return list.length === other.length && list.every(isIn);
}

/** Decides where nobody can be asked: the newer version of a record wins, and none is deleted. */
function newerOf<R extends object>({ mine, present }: Conflict<R>): R | undefined {
  if (!mine || !present) return mine ?? present;
  return timeOf(present) >= timeOf(mine) ? present : mine;
}

function has<R>({ isSame }: Pick<ItemRules<R>, 'isSame'>, list: readonly R[], record: R): boolean {
  return list.some((one) => isSame(one, record));
}

/** The codes of what was recorded, at any depth: those of a case, or of both items of a conversion. */
function codesOf(record: unknown): string {
  return JSON.stringify(record, ['upc', 'gtin', 'lot', 'serialNo', 'value', 'from', 'to', 'item']);
}

function timeOf(record: object): number {
  return 'timestamp' in record ? Number(record.timestamp) : NaN;
}
