/*
 * Checks how a user's changes are merged with the server's current list, and how records of an
 * unanswered finalization are told from the rest. Lists are written as short texts that `counts`
 * parses, and the table runs each rule through `mergedRecords` with its default decision, by which
 * the later timestamp wins.
 */
import { mergedRecords, parted } from './merged-records';

interface Count {
  upc: string;
  qty: number;
  timestamp: number;
}

const rules = {
  content: ({ qty }: Count) => [qty],
  isSame: (one: Count, other: Count) => one.upc === other.upc,
};
/** Parses the counts of a list: "milk 4@1" is 4 of milk, counted at time 1. */
const counts = (text: string): Count[] =>
  text.split(', ').flatMap((one) => {
    // Text that does not match, such as an empty string, yields no record, so '' stands for an
    // empty list.
    const [, upc, qty, timestamp] = /^(\w+) (\d+)@(\d+)$/.exec(one) ?? [];
    return upc ? { upc, qty: Number(qty), timestamp: Number(timestamp) } : [];
  });

// The columns are the rule, the list the user started from, the user's list, the server's list and
// the expected result.
it.each([
  [
    'adds what was made to what others have counted',
    '',
    'milk 4@2',
    'eggs 1@3',
    'eggs 1@3, milk 4@2',
  ],
  [
    'counts the later of two lookups',
    '',
    'milk 4@2, tea 2@5',
    'milk 9@3, tea 1@4',
    'milk 9@3, tea 2@5',
  ],
  ['changes what nobody else has changed', 'milk 4@1', 'milk 5@1', 'milk 4@1', 'milk 5@1'],
  ['leaves what others have changed meanwhile', 'milk 4@1', 'milk 4@1', 'milk 7@1', 'milk 7@1'],
  [
    'prefers the server where both have changed a record',
    'milk 4@1',
    'milk 5@1',
    'milk 7@1',
    'milk 7@1',
  ],
  ['deletes what was deleted here', 'milk 4@1, tea 1@1', 'tea 1@1', 'milk 4@1, tea 1@1', 'tea 1@1'],
  ['keeps a deleted record that others have changed', 'milk 4@1', '', 'milk 7@1', 'milk 7@1'],
  [
    'does not bring back what others have finalized',
    'milk 4@1',
    'milk 4@1, tea 2@2',
    '',
    'tea 2@2',
  ],
])('%s', (_rule, known, made, current, merged) => {
  const list = { known: counts(known), made: counts(made) };
  expect(mergedRecords(rules, list, counts(current))).toEqual(counts(merged));
});

// The server's list is empty. Milk stays because it was in the unanswered finalization, and tea
// because it is new; the eggs were known but not sent, so others must have closed them.
it('keeps what a finalization without an answer may have closed', () => {
  const made = counts('milk 4@1, tea 2@2');
  const list = { known: counts('milk 4@1, eggs 1@1'), made: [...made, ...counts('eggs 1@1')] };
  const unanswered = { sendingId: '', records: made };
  expect(mergedRecords(rules, { ...list, unanswered }, [])).toEqual(made);
});

// No record has time 1, so the sent milk counts as removed and the first milk entered anew, 5@7,
// takes its place despite the other quantity. Each removed record is matched once, which leaves
// 4@8 in the rest. Tea 2@2 is matched by its time, so tea 1@9 is a separate record.
it('takes what was removed and entered anew for what was finalized without an answer', () => {
  const byTime = { isSame: (one: Count, other: Count) => one.timestamp === other.timestamp };
  const unanswered = { sendingId: '', records: counts('milk 4@1, tea 2@2') };
  const [finalized, rest] = parted(
    byTime,
    counts('tea 2@2, milk 5@7, milk 4@8, tea 1@9'),
    unanswered,
  );
  expect(finalized).toEqual(counts('tea 2@2, milk 5@7'));
  expect(rest).toEqual(counts('milk 4@8, tea 1@9'));
});
