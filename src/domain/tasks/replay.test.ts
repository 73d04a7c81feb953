import { OfflineTaskEntry } from './offline-list';
import { afterFailure, Failure, outcomeOf, stepFor } from './replay';

const now = new Date(2026, 2, 10, 9).getTime();
const daysAgo = (days: number) => new Date(now - days * 24 * 60 * 60_000);
const entry = (more: Partial<OfflineTaskEntry>): OfflineTaskEntry => ({ nodeDetailId: 1, ...more });

it.each<[string, Partial<OfflineTaskEntry>, string]>([
  ['answers of today', { due: daysAgo(0) }, 'send'],
  ['answers without a due time', {}, 'send'],
  ['answers that waited for a week', { due: daysAgo(6.9) }, 'send'],
  ['answers that waited longer', { due: daysAgo(8) }, 'remove'],
  ['what the portal has', { synced: true }, 'remove'],
  ['an open task for work without a network', { synced: true, offline: true, status: 2 }, 'leave'],
  ['a completed one', { synced: true, offline: true, status: 1 }, 'remove'],
])('a replay knows what to do with %s', (_, more, step) =>
  expect(stepFor(entry(more), now)).toBe(step),
);

it.each([
  [{ message: '' }, 'saved'],
  [{ message: null }, 'saved'],
  [{ message: 'Sorry! Task has been completed by Maya.' }, 'saved'],
  [{ message: 'Login Failed' }, 'loggedOut'],
  [{ message: 'This task was abandoned.' }, 'refused'],
  [null, 'refused'],
])('takes the reply %j for %s', (reply, outcome) => expect(outcomeOf(reply)).toBe(outcome));

describe('a failed save', () => {
  const failure: Failure = {
    reason: 'refused',
    counts: true,
    takesFiles: true,
    uploadLimit: 3,
  };

  it.each<
    [string, Partial<OfflineTaskEntry>, Partial<Failure>, Partial<OfflineTaskEntry>, boolean]
  >([
    ['is counted', { retry: 6 }, {}, { retry: 7 }, false],
    ['is counted from one', {}, {}, { retry: 1 }, false],
    ['is not counted on a poor connection', { retry: 3 }, { counts: false }, { retry: 3 }, false],
    ['leads to an upload in the end', { retry: 7 }, {}, { retry: 7, upload_retry: 2 }, true],
    ['has its last upload', { retry: 7, upload_retry: 3 }, {}, { upload_retry: 4 }, true],
    ['has no more uploads', { retry: 7, upload_retry: 4 }, {}, { upload_retry: 4 }, false],
    ['has no uploads', { retry: 7 }, { uploadLimit: NaN }, { retry: 7 }, false],
    ['has uploads without end', { retry: 7 }, { uploadLimit: 0 }, { retry: 7 }, true],
    [
      'has them too when the portal is not reached',
      { retry: 7, upload_retry: 9 },
      { reason: 'unreachable' },
      { upload_retry: 9 },
      true,
    ],
    ['stays where no files are taken', { retry: 7 }, { takesFiles: false }, { retry: 7 }, false],
  ])('%s', (_, before, more, after, givesUp) => {
    const result = afterFailure(entry(before), { ...failure, ...more });
    expect(result.entry).toMatchObject(after);
    expect(result.givesUp).toBe(givesUp);
  });
});
