/*
 * Checks the life of an offline list entry: built from a task, written as text, read back, and
 * judged by age. A fixed `now` keeps the results independent of the real clock.
 */
import { useLocale } from '@app/common/locale.fixture';
import {
  isPast,
  offlineEntry,
  OfflineTaskEntry,
  readList,
  uploadName,
  writeList,
} from './offline-list';

const now = new Date(2026, 2, 7, 9, 5);
const entry = (nodeDetailId: number, more: Partial<OfflineTaskEntry> = {}): OfflineTaskEntry => ({
  nodeDetailId,
  due: now,
  synced: true,
  ...more,
});
const twoDaysAgo = new Date(2026, 2, 5, 9, 5);

// The limit is one day before `now`, March 6 at 09:05, and a missing `synced` counts as
// unconfirmed.
it.each([
  ['a confirmed task of two days ago', { due: twoDaysAgo }, true],
  ['unconfirmed answers of two days ago', { due: twoDaysAgo, synced: false }, false],
  ['a task that nobody has called confirmed', { due: twoDaysAgo, synced: undefined }, false],
  ['a confirmed task without a due time', { due: undefined }, false],
  ['a confirmed task of today', {}, false],
])('tells whether %s is of no more use', (_, more, expected) =>
  expect(isPast(entry(1, more), now)).toBe(expected),
);

it('gives no due time to a task that has none', () =>
  expect(offlineEntry({ nodeDetailId: 1, endTime: '' }).due).toBeUndefined());

it('reads its dates back after another user has changed the locale', () => {
  useLocale('en-US');
  const made = offlineEntry({
    nodeDetailId: 4711,
    nodeId: 12,
    nodeStatus: 1,
    startTime: '03/04/2026 09:05 AM',
    endTime: '03/04/2026 05:30 PM',
  });
  // `stored` is replaced because offlineEntry fills it with the current time, which the
  // expectation could not match.
  const text = writeList([{ ...made, synced: false, lastUpdated: now, stored: now }]);
  useLocale('es-MX');
  expect(readList(text)).toEqual([
    {
      nodeDetailId: 4711,
      taskId: 12,
      status: 1,
      start: new Date(2026, 2, 4, 9, 5),
      due: new Date(2026, 2, 4, 17, 30),
      retry: 0,
      upload_retry: 1,
      synced: false,
      lastUpdated: now,
      stored: now,
    },
  ]);
});

// The last text lacks its closing bracket, so parsing throws; `[1]` and `[{}]` parse but hold no
// valid entry. One bad element rejects the whole list.
it.each(['', 'no list', '{}', '[1]', '[{}]', '[{"nodeDetailId":1}'])(
  'takes the text "%s" for a damaged list',
  (text) => expect(readList(text)).toBeNull(),
);

it('names an upload by the minute in which it is sent', () =>
  expect(uploadName(4711, now)).toBe('4711_202603070905.task'));
