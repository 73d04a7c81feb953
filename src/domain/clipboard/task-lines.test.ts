/*
 * Checks the short texts of task cards and the report pill against a clock frozen at noon. Before
 * each test the date and the text lookup are replaced, so the expected strings hold text keys and
 * parameters, not translations. The tables place due and start times in minutes relative to that
 * noon.
 */
import { clientNowForClipboard } from '@app/common/dates/task-times';
import { useLocale } from '@app/common/locale.fixture';
import { setTextLookup } from '@app/common/text';
import { reportStatusPill } from '@app/domain/reports/report-status';
import { compactTaskSubtitle, dueLine, formatMinutesShort, lastModifiedLine } from './task-lines';

/**
 * Months count from 0, so this is March 5. From noon, 150 minutes stay within the day, while 1440
 * reach the next and bring its date into the label.
 */
const NOW = new Date(2026, 2, 5, 12);
const inMinutes = (minutes: number) => NOW.getTime() + minutes * 60_000;
const task = (newTaskStatusIdV20: number | null, due: number, start = -90) => ({
  newTaskStatusIdV20,
  sortDate: inMinutes(due),
  startDateForSort: inMinutes(start),
});

beforeEach(() => {
  useLocale('en-US');
  vi.useFakeTimers({ now: NOW, toFake: ['Date'] });
  // Keeps the last part of the key, then the values: `clipboard.dueIn` with 1m gives `dueIn 1m`.
  setTextLookup((key, params) => [key.split('.').at(-1), ...Object.values(params ?? {})].join(' '));
});
afterEach(() => {
  vi.useRealTimers();
  setTextLookup(undefined);
});

it('writes minutes short', () =>
  expect([59, 60, 61, 135].map(formatMinutesShort)).toEqual(['59m', '1h', '1h 1m', '2h 15m']));

// The second column is for `dueLine`, the third for `compactTaskSubtitle`. A due time 0.3 minutes
// ahead comes to 0 whole minutes and is raised to 1.
it.each([
  [task(2, -1500), 'dueAgo 25h', 'overdueBy 25h'],
  [task(5, 0.3), 'dueIn 1m', 'endingIn 1m'],
  [task(3, 150), 'dueIn 2h 30m', 'Due: 2:30p'],
  [task(3, 1440), 'Due: 3/6 12:00p', 'Due: 3/6 12:00p'],
  [task(1, -30), 'Due: 11:30a', 'Due: 11:30a'],
  [task(null, -30), 'dueAgo 30m', 'overdueBy 30m'],
  [task(0, 300, 60), 'Start: 1:00p', 'Due: 5:00p'],
  [{}, '', undefined],
])('tells when %j is due', (card, onClipboard, onHome) => {
  expect(dueLine(card, clientNowForClipboard())).toBe(onClipboard);
  expect(compactTaskSubtitle(card, clientNowForClipboard())?.text).toBe(onHome);
});

// 12:30 is half an hour after the frozen noon, so the difference of -30 is raised to 1. A blank
// name empties the line even with a valid date.
it.each([
  ['Ann', '03/05/2026 12:30 PM', 'lastModifiedPrefix Ann · ago 1 min'],
  ['Ann', '03/05/2026 10:45 AM', 'lastModifiedPrefix Ann · ago 1h 15m'],
  ['Ann', null, 'lastModifiedPrefix Ann'],
  [' ', '03/05/2026 10:45 AM', ''],
])('tells of a change by "%s" at %s', (lastModifiedBy, lastModifiedDate, line) =>
  expect(lastModifiedLine({ lastModifiedBy, lastModifiedDate }, clientNowForClipboard())).toBe(
    line,
  ),
);

it.each([
  [task(5, 0.3), 'endingIn 1m', 'var(--orange)'],
  [task(5, -5), 'Ending 1', 'var(--orange)'],
  [task(4, -120), 'expiredBy 2h', 'var(--red)'],
  [task(3, 60), 'openFor 1h 30m', 'var(--teal)'],
  [task(3, 60, 30), 'openFor 1m', 'var(--teal)'],
  [{ desc7: ' Ending soon ' }, 'Ending soon', 'var(--orange)'],
  [{ desc7: 'Ending' }, 'Ending', undefined],
  [{ desc7: '' }, undefined, undefined],
])('tells how the report %j stands', (report, text, color) => {
  const pill = reportStatusPill(report, clientNowForClipboard());
  expect([pill?.text, pill?.color]).toEqual([text, color]);
});
