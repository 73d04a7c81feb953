/*
 * Checks the date helpers as one set: display texts, reading them back, control texts, calendar
 * steps, and the short texts of schedules and ages. Each test starts with the clock stopped at
 * `NOW` and the en-US locale, and switches locale, user or configuration itself where a case needs
 * it. These settings live in shared state that the helpers read at the moment of the call, so they
 * must be set before formatting or parsing. Many cases go both ways, since a text that the app
 * shows must give the same date when it is read again.
 */
import { appState } from '../app-state';
import { CommonLabel } from '../common-label';
import { useLocale } from '../locale.fixture';
import {
  addDayToDate,
  applyMobileTimeMeridiem,
  formatDate,
  formatDateTime,
  formatDateWithFormat,
  formatElapsedShort,
  formatIonDate,
  formatIonDateString,
  formatIonDateTime,
  formatTime,
  getDateDuration,
  getDateTimeFormat,
  getFirstDayOfMonth,
  getLastDayOfMonth,
  getTimeFormatLanguage,
  getTimeFromOffset,
  getWeekEnd,
  getWeekStart,
  isToday,
  isTomorrow,
  parseDate,
  parseDateTime,
  parseDateTimeWithoutYear,
  parseDateWithFormat,
  parseIonDate,
  parseIonDateTime,
  parseLooseDate,
  parseTime,
  readClockTime,
  virtualAssignStyleTime,
  virtualListStyleDate,
} from '.';

/**
 * Day and month are both at most 12, so a swapped order gives 1 May instead of failing, and 14:05
 * tells the 12-hour clock from the 24-hour one.
 */
const NOW = new Date(2024, 0, 5, 14, 5);

/** Local time, so that the cases hold in every time zone. */
const written = (date: Date): string => formatDateWithFormat(date, 'yyyy-MM-dd HH:mm:ss');

function preferDayFirst(): void {
  appState.userInfo = {
    successful: true,
    credential: { associateId: 1, focusId: 1 },
    showDateFormatAsddMMyyyy: true,
  };
}

beforeEach(() => {
  // Readers that fill in a missing date or year take it from the clock, as do ages, so exact
  // results need a fixed time.
  vi.useFakeTimers({ now: NOW });
  useLocale('en-US');
});
afterEach(() => vi.useRealTimers());

describe('display texts', () => {
  // The hour has two digits with en-US but not with plain en, where the date with time says 2:05
  // PM and the time alone still says 02:05 PM.
  it.each([
    ['en-US', '01/05/2024', '01/05/2024 02:05 PM', '02:05 PM', 'MM/DD/YYYY hh:mm a'],
    ['en-UK', '05/01/2024', '05/01/2024 02:05 PM', '02:05 PM', 'DD/MM/YYYY hh:mm a'],
    ['es-MX', '05/01/2024', '05/01/2024 14:05', '14:05', 'DD/MM/YYYY HH:mm'],
    ['en', '01/05/2024', '01/05/2024 2:05 PM', '02:05 PM', 'MM/DD/YYYY h:mm a'],
    ['es', '05/01/2024', '05/01/2024 14:05', '14:05', 'DD/MM/YYYY HH:mm'],
  ] as const)('follow %s and are read back', (locale, date, dateTime, time, pattern) => {
    useLocale(locale);
    expect([formatDate(NOW), formatDateTime(NOW), formatTime(NOW)]).toEqual([date, dateTime, time]);
    expect(getDateTimeFormat()).toBe(pattern);
    expect(written(parseDate(date))).toBe('2024-01-05 00:00:00');
    expect(parseDateTime(dateTime)).toEqual(NOW);
    // A time without a date falls on the current day, here 5 January.
    expect(written(parseTime(time))).toBe('2024-01-05 14:05:00');
  });

  // The user's wish overrides both locales: en-US loses its month-first order, and es-MX also gets
  // the 12-hour clock, so 14:05 becomes 2:05 PM.
  it.each(['en-US', 'es-MX'] as const)(
    'are day first for the user who wants it, in %s',
    (locale) => {
      useLocale(locale);
      preferDayFirst();
      const march = new Date(2024, 2, 5, 14, 5);
      expect(formatDate(march)).toBe('05/03/2024');
      expect(parseDate('05/03/2024').getMonth()).toBe(2);
      expect(formatDateTime(march)).toBe('05/03/2024 2:05 PM');
      expect(parseDateTime(formatDateTime(march))).toEqual(march);
    },
  );

  it('are empty for what is no date', () => {
    // `new Date(NaN)` is an object like any other date, so a check for null alone would let it
    // through.
    for (const missing of [null, undefined, '', 'soon', new Date(NaN)]) {
      expect([formatDate(missing), formatDateTime(missing), formatIonDate(missing)]).toEqual([
        '',
        '',
        '',
      ]);
    }
  });

  it('keep the calendar year at New Year, however the year is written', () => {
    // 30 December 2024 is a Monday in the first ISO week of 2025, so a pattern letter taken as the
    // week's year would print 2025.
    expect(formatDateWithFormat(new Date(2024, 11, 30), 'MM/dd/YYYY')).toBe('12/30/2024');
  });

  it.each([
    ['en', 'en'],
    ['English(US)', 'en'],
    ['fr', 'en'],
    ['es', 'es'],
    ['es-MX', 'es'],
    ['Spanish(MX)', 'es'],
  ])('have the patterns of %s', (code, language) => {
    appState.language = code;
    expect(getTimeFormatLanguage()).toBe(language);
  });
});

describe('reading', () => {
  it('takes an empty date as now, and an unreadable one too', () => {
    // Only `parseDate` falls back to now for unreadable text. `parseDateTime` does so for empty
    // text but returns an invalid date for "N/A", which its callers have to test for.
    for (const text of ['', null, undefined, 'N/A']) expect(parseDate(text)).toEqual(NOW);
    expect(parseDateTime('')).toEqual(NOW);
    expect(parseDateTime('N/A').getTime()).toBeNaN();
  });

  it('takes year-month-day texts in every locale', () => {
    for (const locale of ['en-US', 'es-MX'] as const) {
      useLocale(locale);
      // The digits of 2012 could pass for day 20 and month 12 in a day-first pattern; those of
      // 2024 could not, as there is no month 24.
      for (const text of ['2024-03-05', '2012-03-05'])
        expect(written(parseDate(text))).toBe(`${text} 00:00:00`);
    }
  });

  // The year comes from the clock. The last two rows show that es-MX reads the 12-hour form as
  // well as its own.
  it.each([
    ['en-US', '03/04 02:05 PM', '2024-03-04 14:05:00'],
    ['en-UK', '03/04 02:05 PM', '2024-04-03 14:05:00'],
    ['es-MX', '03/04 02:05 PM', '2024-04-03 14:05:00'],
    ['es-MX', '03/04 14:05', '2024-04-03 14:05:00'],
  ] as const)('takes a date without a year in the order of %s: %s', (locale, text, expected) => {
    useLocale(locale);
    expect(written(parseDateTimeWithoutYear(text))).toBe(expected);
  });

  it('takes it day first for the user who wants that', () => {
    preferDayFirst();
    expect(written(parseDateTimeWithoutYear('03/04 02:05 PM'))).toBe('2024-04-03 14:05:00');
  });

  // A date in front of the time is ignored: "1/5 9:30" would mean 1 May in es-MX, yet the result
  // stays on 5 January.
  it.each([
    ['10:30 am', '10:30:00'],
    ['12:05 AM', '00:05:00'],
    ['9:30 PM', '21:30:00'],
    ['22:30', '22:30:00'],
    ['10:30:15 PM', '22:30:15'],
    ['10:30:15:250 PM', '22:30:15'],
    ['01/05/2024 10:30 PM', '22:30:00'],
    ['1/5 9:30', '09:30:00'],
  ])('finds the time in "%s" on either clock', (text, expected) => {
    for (const locale of ['en-US', 'es-MX'] as const) {
      useLocale(locale);
      expect(written(parseTime(text))).toBe(`2024-01-05 ${expected}`);
      // The first 11 characters are the date and a space; only the time of day is compared for
      // `readClockTime`.
      expect(written(readClockTime(text)).slice(11)).toBe(expected);
    }
  });

  it('takes a pattern of the caller', () => {
    const date = parseDateWithFormat('03/05/2024 02:05 PM', 'MM/DD/YYYY hh:mm a');
    expect(written(date)).toBe('2024-03-05 14:05:00');
    // Unlike an empty date, an empty time does not become now.
    expect(parseTime('').getTime()).toBeNaN();
  });
});

describe('control texts', () => {
  it('name the local day and time', () => {
    // Half past eleven at night is already the next day in UTC for time zones west of Greenwich,
    // so a detour through UTC would show 6 March there.
    const late = new Date(2024, 2, 5, 23, 30);
    expect([formatIonDate(late), formatIonDateTime(late)]).toEqual([
      '2024-03-05',
      '2024-03-05T23:30',
    ]);
    expect(parseIonDateTime('2024-03-05T23:30')).toEqual(late);
    expect(parseIonDateTime('2024-03-05T23:30:00')).toEqual(late);
    expect(written(parseIonDate('2024-03-05T23:30'))).toBe('2024-03-05 00:00:00');
    expect(written(parseIonDateTime('2024-03-05'))).toBe('2024-03-05 00:00:00');
    expect(formatIonDateString('2024-03-05T23:30')).toBe('2024-03-05');
    expect(formatIonDate('2024-03-05')).toBe('2024-03-05');
  });

  it('that name no date read as an invalid one', () => {
    // The last text has ten characters too, but the strict pattern insists on the year first and
    // on dashes.
    for (const text of ['', null, '03/05/2024']) expect(parseIonDate(text).getTime()).toBeNaN();
  });
});

describe('calendar', () => {
  // Clocks change in Chicago on 10 March and 3 November 2024.
  it.each([
    [new Date(2024, 2, 9, 2, 30), 7, '2024-03-16 02:30:00'],
    [new Date(2024, 10, 2, 14, 5), 2, '2024-11-04 14:05:00'],
    [new Date(2024, 2, 1), -1, '2024-02-29 00:00:00'],
  ])('moves %s by %i days at the same time of day', (date, days, expected) => {
    const before = date.getTime();
    // Adding 7 times 24 hours to the first case would give 03:30 in Chicago, and 48 hours in the
    // second would give 13:05.
    expect(written(addDayToDate(date, days))).toBe(expected);
    expect(date.getTime()).toBe(before);
  });

  // The date is a Sunday, weekday 0. With a week that begins on 3, (0 - 3 + 7) % 7 steps back 4
  // days to 6 March; a user without a setting gets weeks from Sunday.
  it.each([
    [undefined, '2024-03-10', '2024-03-16'],
    [0, '2024-03-10', '2024-03-16'],
    [1, '2024-03-04', '2024-03-10'],
    [3, '2024-03-06', '2024-03-12'],
  ])('begins the week on weekday %s', (weekStartDay, first, last) => {
    const user = { successful: true, credential: { associateId: 1, focusId: 1 }, weekStartDay };
    appState.userInfo = user;
    const sunday = new Date(2024, 2, 10, 12);
    expect([formatIonDate(getWeekStart(sunday)), formatIonDate(getWeekEnd(sunday))]).toEqual([
      first,
      last,
    ]);
  });

  it('knows the ends of a month, today and tomorrow', () => {
    const date = new Date(2024, 1, 10, 12);
    expect(written(getFirstDayOfMonth(date))).toBe('2024-02-01 00:00:00');
    expect(written(getLastDayOfMonth(date))).toBe('2024-02-29 00:00:00');
    expect(isToday(new Date(2024, 0, 5, 23), NOW)).toBe(true);
    // Calendar days count, not 24 hours: one o'clock the next morning is only 11 hours after
    // `NOW`.
    expect(isTomorrow(new Date(2024, 0, 6, 1), NOW)).toBe(true);
    expect(isTomorrow(new Date(2024, 0, 7), NOW)).toBe(false);
  });
});

describe('texts of schedules and ages', () => {
  it('names weekdays and months in the language of the labels', () => {
    const monday = new Date(2026, 0, 5, 9, 5);
    expect(virtualListStyleDate(monday)).toBe('Monday,January 5');
    expect(virtualAssignStyleTime(monday)).toBe('Monday 09:05AM');
    // A time stamp in milliseconds is accepted too, and hour 0 is written as 12 AM.
    expect(virtualAssignStyleTime(new Date(2026, 0, 5, 0, 5).getTime())).toBe('Monday 12:05AM');
    CommonLabel.MONDAY = 'Lunes';
    expect(virtualAssignStyleTime(new Date(2026, 0, 5, 12))).toBe('Lunes 12:00PM');
    // The labels are one object for all tests, so the English name is put back.
    CommonLabel.MONDAY = 'Monday';
  });

  // An end before the start belongs to the next day: from 22:00 to 06:00 is 8 hours. Zero minutes
  // are left out, and a missing time gives an empty text.
  it.each([
    ['09:00 AM', '05:30 PM', '8h 30m'],
    ['10:00 PM', '06:00 AM', '8h'],
    ['', '06:00 AM', ''],
  ])('counts the shift from %s to %s', (start, end, length) => {
    expect(getDateDuration(start, end)).toBe(length);
  });

  it('counts schedule offsets in quarter hours', () => {
    // 36 quarters are 540 minutes, which is 09:00. Offset 97 is 1455 minutes, 15 past the end of
    // the day, and wraps round to 12:15 AM.
    expect([36, 70, 96 + 1].map(getTimeFromOffset)).toEqual(['09:00 AM', '05:30 PM', '12:15 AM']);
  });

  // Units are rounded down and change at 60 minutes and 24 hours: the third case is 25 hours old
  // and shows 1d. A time still to come counts as 0m.
  it.each([
    ['01/05/2024 01:06 PM', '59m'],
    ['01/05/2024 01:05 PM', '1h'],
    ['01/04/2024 01:05 PM', '1d'],
    ['01/05/2024 05:00 PM', '0m'],
    [' ', ''],
    ['2024-01-05T12:05:00', '2h'],
    ['soon', ''],
  ])('gives the age of %s', (text, age) => {
    expect(formatElapsedShort(text)).toBe(age);
    expect(parseLooseDate(text) === null).toBe(age === '');
  });

  // The declared type is text, but a number at run time must not break the readers; the cast
  // passes one in.
  it.each([parseLooseDate, readClockTime, parseIonDate])('reads a number as its text: %o', (read) =>
    expect(read(1030 as unknown as string)).toEqual(read('1030')),
  );

  // A text without a meridiem stays as it is under both settings, and the space at the end is
  // dropped.
  it.each([
    ['10:30 AM', '10:30a', '10:30am'],
    ['1/5 10:30pm ', '1/5 10:30p', '1/5 10:30pm'],
    ['10:30p', '10:30p', '10:30pm'],
    ['14:05', '14:05', '14:05'],
    ['', '', ''],
  ])('writes the meridiem of "%s" as the portal wants it', (text, short, long) => {
    expect(applyMobileTimeMeridiem(text)).toBe(short);
    appState.SingletonConfigMap.set('MOBILE_TIME_FORMAT', '2');
    expect(applyMobileTimeMeridiem(text)).toBe(long);
  });
});

it('reads a date that was written before a change of language', () => {
  useLocale('en-UK');
  // Day first would need a month 26, which does not exist, so the text is read month first despite
  // the en-UK locale.
  expect(parseDateTime('12/26/2026 6:52 AM')).toEqual(new Date(2026, 11, 26, 6, 52));
  expect(parseDate('12/26/2026')).toEqual(new Date(2026, 11, 26));
});
