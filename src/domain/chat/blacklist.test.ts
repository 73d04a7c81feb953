/*
 * Checks that the type and the search text narrow the blacklist together.
 */
import { matchingEntries } from './blacklist';

const entries = [
  { id: 1, type: 1, content: '🍺' },
  { id: 2, type: '2', content: 'slacker' },
  { id: 3, type: 2, content: 'no show' },
];

// With its space kept, ' s' would find only entry 3.
it.each<[number | '', string, number[]]>([
  ['', '  ', [1, 2, 3]],
  [2, '', [2, 3]],
  ['', 'SLACK', [2]],
  ['', ' s', [2, 3]],
  [1, 's', []],
])('type "%s" and the search "%s" list %j', (type, search, ids) =>
  expect(matchingEntries(entries, type, search).map(({ id }) => id)).toEqual(ids),
);
