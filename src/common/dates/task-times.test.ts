/*
 * Checks how task times are read, written and compared in the store's time zone, with the device
 * clock held at `NOW`. The setup before each test puts the locale, the store's zone and the
 * portal's clock back to known values, since `appState` and the clock offset are shared module
 * state that one test would pass on to the next.
 */
import { appState } from '../app-state';
import { useLocale } from '../locale.fixture';
import {
  clientNowForClipboard,
  clipboardDueInIonRange,
  formatClipboardMonthDayOnly,
  formatClipboardTaskDateTime,
  formatClipboardTaskListDateTime,
  isSameClipboardClientDay,
  momentInStoreTz,
  parseMomentInStoreTz,
  parseTaskDisplayMoment,
  syncClientNowFromApi,
} from '.';

/** 14:05 in Chicago, already the next day in Tokyo. */
const NOW = Date.UTC(2026, 0, 5, 20, 5);
const HOUR = 3_600_000;

/**
 * The zone is looked up again at each conversion, so a new one counts from the next call on.
 */
function workIn(timeZone: string | null): void {
  const user = { successful: true, credential: { associateId: 1, focusId: 1 }, timeZone };
  appState.userInfo = user;
}

// The timers come first: the sync stores the portal's time minus `Date.now()`, which is zero only
// once the device clock stands at `NOW`.
beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  useLocale('en-US');
  workIn('America/Chicago');
  syncClientNowFromApi(NOW);
});
afterEach(() => vi.useRealTimers());

// Digits alone count as milliseconds, and a text without an offset as the store's local time,
// hence -05:00 in July.
it.each([
  [NOW, '2026-01-05T14:05:00-06:00'],
  [String(NOW), '2026-01-05T14:05:00-06:00'],
  [new Date(NOW), '2026-01-05T14:05:00-06:00'],
  ['2026-01-05T20:05:00Z', '2026-01-05T14:05:00-06:00'],
  ['2026-07-05T14:05', '2026-07-05T14:05:00-05:00'],
  ['soon', 'Invalid date'],
  [null, 'Invalid date'],
])('takes %s into the time zone of the store', (time, expected) => {
  expect(momentInStoreTz(time).format()).toBe(expected);
});

it('takes the zone of the device where the portal names none, or one that nobody knows', () => {
  for (const zone of [null, 'Mars/Olympus']) {
    workIn(zone);
    // The two offsets have opposite signs, such as -360 and 360, so equal zones add up to zero.
    expect(momentInStoreTz(NOW).utcOffset() + new Date(NOW).getTimezoneOffset()).toBe(0);
  }
});

// On March 8 the hour from 2:00 is skipped, so 1:30 to 3:30 lasts one hour; on November 1 an hour
// repeats, so midnight to noon lasts 13.
it('finds the clock changes of the store', () => {
  const read = (text: string) => parseMomentInStoreTz(text, ['M/D/YYYY H:mm'], true);
  expect(read('3/8/2026 3:30').diff(read('3/8/2026 1:30'), 'hours')).toBe(1);
  expect(read('11/1/2026 12:00').diff(read('11/1/2026 0:00'), 'hours')).toBe(13);
});

// "25/12" has no month 25, so the day-first patterns read it. December 25, 2026 is over six months
// after `NOW`, which makes it 2025.
it.each([
  ['en-US', '03/04 02:05 PM', '2026-03-04T14:05'],
  ['en-US', '3/4 2:05 PM', '2026-03-04T14:05'],
  ['en-US', '25/12 2:05 PM', '2025-12-25T14:05'],
  ['en-US', '2026-03-04 14:05', '2026-03-04T14:05'],
  ['en-US', '03/04/2027 2:05 PM', '2027-03-04T14:05'],
  ['es-MX', '03/04 14:05', '2026-04-03T14:05'],
  ['es-MX', '03/04 2:05 PM', '2026-04-03T14:05'],
  ['es-MX', '12/25 14:05', '2025-12-25T14:05'],
  ['en-US', '3/4  2:05下午', '2026-03-04T14:05'],
] as const)('reads a task text of %s: %s', (locale, text, expected) => {
  useLocale(locale);
  workIn('America/Chicago');
  expect(parseTaskDisplayMoment(text).format('YYYY-MM-DDTHH:mm')).toBe(expected);
});

it('falls back to the given time, and else stays invalid', () => {
  expect(parseTaskDisplayMoment('soon', NOW).valueOf()).toBe(NOW);
  expect(parseTaskDisplayMoment('soon').isValid()).toBe(false);
  expect(parseTaskDisplayMoment(null, NOW).valueOf()).toBe(NOW);
});

it.each([
  ['en-US', '5:05 PM', '1/6 5:05 PM', '05:05 PM', '01/06 05:05 PM', '1/6'],
  ['es-MX', '17:05', '6/1 17:05', '17:05', '06/01 17:05', '6/1'],
] as const)(
  'writes task times the way of %s',
  (locale, today, tomorrow, long, longTomorrow, day) => {
    useLocale(locale);
    workIn('America/Chicago');
    const later = momentInStoreTz(NOW + 3 * HOUR);
    const nextDay = momentInStoreTz(NOW + 27 * HOUR);
    expect(formatClipboardTaskListDateTime(later)).toBe(today);
    expect(formatClipboardTaskListDateTime(later, true)).toContain(' ');
    expect(formatClipboardTaskListDateTime(nextDay)).toBe(tomorrow);
    expect(formatClipboardTaskDateTime(later)).toBe(long);
    expect(formatClipboardTaskDateTime(nextDay)).toBe(longTomorrow);
    expect(formatClipboardMonthDayOnly(nextDay)).toBe(day);
    expect(formatClipboardTaskListDateTime(momentInStoreTz('soon'))).toBe('');
  },
);

// Tonight is 2:05 on January 6. The second sync moves the portal to 0:05 that day, while the
// device stays on January 5.
it('takes today from the clock of the portal', () => {
  const tonight = momentInStoreTz(NOW + 12 * HOUR);
  expect(isSameClipboardClientDay(tonight, clientNowForClipboard())).toBe(false);
  syncClientNowFromApi(NOW + 10 * HOUR);
  expect(isSameClipboardClientDay(tonight, clientNowForClipboard())).toBe(true);
});

// Each value becomes zero, negative or an invalid date, 1e20 because it exceeds the range of
// `Date`; the offset of one hour must survive.
it.each([undefined, null, '', 'soon', NaN, 0, -1, Infinity, 1e20])(
  'keeps its clock when the portal tells the time as %s',
  (told) => {
    syncClientNowFromApi(String(NOW + HOUR));
    syncClientNowFromApi(told);
    expect(clientNowForClipboard().diff(NOW + HOUR, 'seconds')).toBe(0);
  },
);

// Both limits are inclusive. "soon" is compared as text with the written day, and letters sort
// after digits: it lies past any last day, but also after any first.
it.each([
  ['', '2026-01-05', '2026-01-05', true],
  ['1/6 2:05 PM', '2026-01-05', '2026-01-06', true],
  ['1/6 2:05 PM', '2026-01-05', '2026-01-05', false],
  ['1/6 2:05 PM', '2026-01-07', null, false],
  ['1/6 2:05 PM', 'any', '', true],
  ['soon', null, '2026-01-05', false],
  ['soon', '2026-01-05', null, true],
])('finds "%s" due from %s to %s: %s', (due, from, to, expected) => {
  expect(clipboardDueInIonRange(due, null, from, to)).toBe(expected);
});
