import type { SummaryProfile } from './summary';

/** A list as the user left it, and the server's list that it was made from. */
export interface MadeRecords<R> {
  made: readonly R[];
  known: readonly R[];
}

type Rules<R> = Pick<SummaryProfile<R>, 'entry' | 'isSame'>;

/**
 * The list that the server should have: what the user has changed, in the list as others have left it meanwhile. Where
 * both have changed a record, the newer one stays.
 */
export function mergedRecords<R extends object>(
  rules: Rules<R>,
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

/** The same for a user who is sending the list now: whatever they have changed or deleted counts. */
export function updatedRecords<R extends object>(
  rules: Rules<R>,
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

function comparison<R extends object>({ entry, isSame }: Rules<R>, known: readonly R[]) {
  const find = (list: readonly R[], record: R) => list.find((other) => isSame(other, record));
  const text = (record?: R) => record && JSON.stringify(entry(record));
  const isChanged = (record: R) => text(find(known, record)) !== text(record);
  return { find, isChanged };
}

/** Of two changes to one record, which keeps its time, that on the server counts. */
function isNewer(theirs: object, mine: object): boolean {
  const [first, second] = [theirs, mine].map((record) =>
    'timestamp' in record ? Number(record.timestamp) : NaN,
  );
  return first >= second;
}
