/*
 * Checks that readClockTime, joinDateTime, the hour dial functions and showClockTime agree with
 * one another. Reading is tested through joinDateTime, so one expected text covers both parsing
 * and padding.
 */
import { useLocale } from '@app/common/locale.fixture';
import {
  hourAt,
  hourIndex,
  hourLabels,
  joinDateTime,
  readClockTime,
  showClockTime,
} from './clock-time';

beforeEach(() => {
  // Only Date is faked. Texts without a time fall back to the present one, here 16:07.
  vi.useFakeTimers({ now: new Date(2024, 2, 10, 16, 7), toFake: ['Date'] });
});
afterEach(() => {
  vi.useRealTimers();
});

// The hour and the minute are capped separately, so 29:75 becomes 23:59; seconds are dropped.
it.each([
  ['2024-03-05T14:30', '14:30'],
  ['2024-03-05T14:30:59', '14:30'],
  ['2024-03-05 9:05', '09:05'],
  ['9:05', '09:05'],
  ['29:75', '23:59'],
  ['2024-03-05', '16:07'],
  ['', '16:07'],
  [null, '16:07'],
])('reads %s as %s', (text, time) => {
  expect(joinDateTime('2024-03-05', readClockTime(text))).toBe(`2024-03-05T${time}`);
});

it.each([
  [0, '12'],
  [1, '1'],
  [11, '11'],
  [12, '12'],
  [14, '2'],
  [23, '11'],
])('shows the hour %i as %s on a 12-hour dial, and reads it back', (hour, label) => {
  const index = hourIndex(hour, 'h12');
  expect(hourLabels('h12')[index]).toBe(label);
  expect(hourAt(index, 'h12', hour)).toBe(hour);
});

// Index 11 is the label 12: midnight if the former hour was 11, noon if it was 23.
it('turns from 11 to 12 within the same half of the day', () => {
  expect(hourAt(11, 'h12', 11)).toBe(0);
  expect(hourAt(11, 'h12', 23)).toBe(12);
  expect(hourAt(12, 'h23', 3)).toBe(12);
});

it('writes a time alike in all languages', () => {
  const times = (['en-US', 'es-MX'] as const).map((locale) => {
    useLocale(locale);
    return [0, 9, 12].map((hour) => showClockTime({ hour, minute: 5 }, 'h12'));
  });
  expect(times).toEqual(Array(2).fill(['12:05a', '9:05a', '12:05p']));
  expect(showClockTime({ hour: 9, minute: 5 }, 'h23')).toBe('9:05');
});
