import type { SummaryProfile } from './summary';

/** The list as the user has changed it (`made`), and the server's list that they started from (`known`). */
export interface MadeRecords<R> {
  made: readonly R[];
  known: readonly R[];
}

export type MergeRules<R> = Pick<SummaryProfile<R>, 'entry' | 'isSame'>;

/**
 * Merges the user's changes into the server's current list, which others may have changed too. If both have changed a
 * record, the newer version wins.
 */
export function mergedRecords<R extends object>(
  rules: MergeRules<R>,
  { made, known }: MadeRecords<R>,
  current: readonly R[],
): R[] {
  const { find, isChanged } = comparison(rules, known);
  const settled = current.flatMap((theirs) => {
    const mine = find(made, theirs);
    if (!mine) return isChanged(theirs) ? [theirs] : [];
    return isChanged(mine) && !(isChanged(theirs) && isNewer(theirs, mine)) ? [mine] : [theirs];
  });
  return [...settled, ...made.filter((mine) => !find(current, mine) && isChanged(mine))];
}

/** Merges the list when the user sends it themselves. All their changes and deletions win then. */
export function updatedRecords<R extends object>(
  rules: MergeRules<R>,
  { made, known }: MadeRecords<R>,
  current: readonly R[],
): R[] {
  const { find, isChanged } = comparison(rules, known);
  const settled = current.flatMap((theirs) => {
    const mine = find(made, theirs);
    if (!mine) return find(known, theirs) ? [] : [theirs];
    return [isChanged(mine) ? mine : theirs];
  });
  return [...settled, ...made.filter((mine) => !find(current, mine) && isChanged(mine))];
}

function comparison<R extends object>({ entry, isSame }: MergeRules<R>, known: readonly R[]) {
  const find = (list: readonly R[], record: R) => list.find((other) => isSame(other, record));
  const text = (record?: R) => record && JSON.stringify(entry(record));
  const isChanged = (record: R) => text(find(known, record)) !== text(record);
  return { find, isChanged };
}

/** Whether the server's version of a record is newer. It also wins if the times are equal. */
function isNewer(theirs: object, mine: object): boolean {
  const [first, second] = [theirs, mine].map((record) =>
    'timestamp' in record ? Number(record.timestamp) : NaN,
  );
  return first >= second;
}
