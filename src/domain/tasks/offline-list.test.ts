import { useLocale } from '@app/common/locale.fixture';
import {
  offlineEntry,
  OfflineTaskEntry,
  readList,
  uploadName,
  withEntry,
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

it.each([
  ['a confirmed task of two days ago', entry(1, { due: twoDaysAgo }), [2]],
  ['unconfirmed answers of two days ago', entry(1, { due: twoDaysAgo, synced: false }), [1, 2]],
  [
    'a task that nobody has called confirmed',
    entry(1, { due: twoDaysAgo, synced: undefined }),
    [1, 2],
  ],
  ['a confirmed task without a due time', entry(1, { due: undefined }), [1, 2]],
  ['a confirmed task of today', entry(1), [1, 2]],
  ['an older entry of the same task', entry(2, { synced: false, retry: 3 }), [2]],
])('a new entry leaves %s as it must', (_, kept, left) => {
  const list = withEntry([kept], entry(2, { retry: 0 }), now);
  expect(list.map(({ nodeDetailId }) => nodeDetailId)).toEqual(left);
  expect(list.at(-1)?.retry).toBe(0);
});

it('reads its dates back after another user has changed the locale', () => {
  useLocale('en-US');
  const made = offlineEntry({
    nodeDetailId: 4711,
    nodeId: 12,
    nodeStatus: 1,
    startTime: '03/04/2026 09:05 AM',
    endTime: '03/04/2026 05:30 PM',
  });
  const text = writeList([{ ...made, synced: false, lastUpdated: now }]);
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
    },
  ]);
});

it.each(['', 'no list', '{}', '[1]', '[{}]', '[{"nodeDetailId":1}'])(
  'takes the text "%s" for a damaged list',
  (text) => expect(readList(text)).toBeNull(),
);

it('names an upload by the minute in which it is sent', () =>
  expect(uploadName(4711, now)).toBe('4711_202603070905.task'));
