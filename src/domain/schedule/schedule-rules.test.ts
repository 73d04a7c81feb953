/*
 * Checks the rules of the schedule screens across several modules: ranges of a weekday, bids, the
 * rows of a week, request counts and the configured word for surrender. Most cases build portal
 * records with the two helpers below and pass them through the merging before they look at lines,
 * hours or upcoming shifts. Times appear as quarter hours, clock texts or dates, depending on the
 * module under test.
 */
import { appState } from '@app/common/app-state';
import { useLocale } from '@app/common/locale.fixture';
import { bidForSending, postingDate, timePart } from './bid';
import { copyTargets, isStartAfterEnd, rangesForSending, spanOf, withSpan } from './day-time-range';
import { requestCounts } from './ess-home';
import { mergeScheduleData } from './merged-shifts';
import { chosenColleagues, ownHours, scheduleDays } from './my-week';
import { getShiftDuration } from './quarter-hours';
import type { EssScheduleData, ScheduleItem } from './schedule';
import { openShiftLine, shiftLine } from './shift-lines';
import { surrenderWord } from './surrender-word';
import { findUpcomingShifts } from './upcoming-shifts';

beforeEach(() => useLocale('en-US'));

/**
 * A work segment of 8 hours by the clock in most cases, with 450 net minutes. The two differ on
 * purpose, so that a result shows which of them was used.
 */
const work = (
  startTime: string,
  endTime: string,
  more: Partial<ScheduleItem> = {},
): ScheduleItem => ({
  masterScheduleGroupId: 7,
  modelType: 1,
  schDurationMins: 450,
  associateId: 1,
  isShared: false,
  orgName: 'Maple Dairy',
  storeName: '118 Maple',
  storeNameOnly: 'Maple',
  orgTypeName: 'Dairy',
  startTime,
  endTime,
  costDollarStr: '$90.00',
  ...more,
});
const week = (...day: ScheduleItem[]): EssScheduleData => ({ multiWeeklyIntegratedList: [[day]] });

// Offsets are quarter hours since midnight, so 17:00 is 17 * 4 = 68. An end of 0 is accepted as
// the midnight that closes the day, but 0:15 after 0:45 is refused like any other reversed range.
describe('a range of a weekday', () => {
  it.each([
    ['9:00 to 17:00', 36, 68, false],
    ['17:00 to 9:00', 68, 36, true],
    ['10:45 to 10:15', 43, 41, true],
    ['9:15 to 9:15', 37, 37, false],
    ['12:00 to 13:00', 48, 52, false],
    ['13:00 to 12:00', 52, 48, true],
    ['22:00 to midnight', 88, 0, false],
    ['0:45 to 0:15', 3, 1, true],
  ])('%s', (_name, start, end, isRefused) => {
    const stored = withSpan({ startOffset: 1, endOffset: 2 }, { start, end });
    expect(spanOf(stored)).toEqual({ start, end });
    // Noon and midnight are both stored as hour 0, so a stored hour stays below 12.
    expect(Math.max(Number(stored.startHour), Number(stored.endHour))).toBeLessThan(12);
    // The old offsets would contradict the new hours if they stayed in the record.
    expect(stored).not.toHaveProperty('startOffset');
    expect(isStartAfterEnd({ start, end })).toBe(isRefused);
  });

  it('goes back without the offsets, which the portal computes', () => {
    const ranges = [{ id: 1, startOffset: 36, endOffset: 68 }];
    const sent = rangesForSending({ dayTimeRanges: ranges, preferDayTimeRanges: null });
    expect(sent).toEqual({ dayTimeRanges: [{ id: 1 }], preferDayTimeRanges: null });
  });

  // Day 0 is the source and is skipped, and day 2 holds a range without an id, which is not a
  // stored one. That leaves days 3 and 1, in the order of the choice.
  it('is copied onto stored ranges in the order chosen, never onto its own day', () => {
    const rows = [[{ id: 1 }, { id: 2 }], [{ id: 3 }], [{}], [{ id: 4 }]].map(
      (notPreferList, value) => ({ label: '', value, notPreferList, preferList: [] }),
    );
    expect(copyTargets(rows, 'available', { from: 0, to: [0, 3, 2, 1] })).toEqual([
      [{ id: 4 }],
      [{ id: 3 }],
    ]);
  });
});

describe('a bid', () => {
  // Hour 20 becomes 8 with the PM mark, even though the record said AM. Hour 12 is not above 12
  // and stays.
  it('goes out in 12-hour form, and stays as it was', () => {
    const detail = {
      startOffsetTool: { offset: 48, offsetHour: 12, offsetAP: 1 },
      endOffsetTool: { offset: 80, offsetHour: 20, offsetHour24: 20, offsetAP: 0 },
    };
    // A deep copy is needed, because a shallow one would share the nested times and hide a change
    // to them.
    const before = structuredClone(detail);
    const sent = bidForSending(detail, {} as never);
    expect([sent.startOffsetTool, sent.endOffsetTool]).toEqual([
      { offsetHour: 12, offsetAP: 1 },
      { offsetHour: 8, offsetAP: 1 },
    ]);
    expect(detail).toEqual(before);
  });

  // The start 0 is midnight, so 30 quarters make 450 minutes, while null means that there is no
  // time. Posting texts carry no year: seen from 2 January 2026, 30 December would lie ahead and
  // thus belongs to 2025, while 1 January stays in 2026.
  it('reads midnight as a time, and a posting that would be in the future as last year', () => {
    expect([getShiftDuration(0, 30), getShiftDuration(null, 30)]).toEqual(['7h 30m', '']);
    expect(timePart('Sat 05/18/2024 09:00 AM')).toBe('09:00 AM');
    expect(postingDate('Tue 12/30 02:00 PM', new Date(2026, 0, 2))).toEqual(
      new Date(2025, 11, 30, 14),
    );
    expect(postingDate('Thu 01/01 09:00 AM', new Date(2026, 0, 2))).toEqual(
      new Date(2026, 0, 1, 9),
    );
  });
});

describe('the rows of a week', () => {
  const [[shift]] = mergeScheduleData(week(work('9:00 AM', '5:00 PM')));

  // Level 16 shows the 8 hours between start and end, and from level 17 on the net 450 minutes
  // appear. The label type picks the fields that make up the place, and type 4 leaves it empty.
  it.each([
    [16, 1, true, ['8h', '$90.00'], 'Maple Dairy'],
    [17, 2, false, ['7h 30m'], '118 Maple - Dairy'],
    [25, 3, false, ['7h 30m'], 'Maple - Dairy'],
    [25, 4, false, ['7h 30m'], ''],
  ])('at level %i with label type %i', (level, orgType, showDollars, details, place) => {
    expect(shiftLine(shift, { level, orgType, showDollars })).toEqual({
      kind: 'own',
      time: '9:00a - 5:00p',
      details,
      place,
    });
  });

  it('tell the hours of leave apart from those of work', () => {
    const leave = { isBenefit: true, payTypeShowName: 'Vacation', schDurationMins: 180 };
    const [mixed, whole] = [
      week(work('8:00 AM', '1:00 PM', { schDurationMins: 300 }), work('1:00 PM', '4:00 PM', leave)),
      week(work('1:00 PM', '4:00 PM', leave)),
    ].map((schedule) => mergeScheduleData(schedule)[0][0]);
    const display = { level: 25, orgType: 1, showDollars: true };
    // The details give the 180 minutes of leave, and the segments give each part its own length.
    // Arrays have to match in full here, so this also shows that no dollar amount appears,
    // although the display asks for it.
    expect(shiftLine(mixed, display)).toMatchObject({
      details: ['3h'],
      segments: ['8:00a - 1:00p Dairy · 5h', '1:00p - 4:00p Vacation · 3h'],
    });
    expect(shiftLine(whole, display)).toMatchObject({ details: ['3h'], segments: [] });
  });

  // The portal's net time is passed over at this level: 10 PM to 6 AM is 6 + 24 - 22 = 8 hours.
  it('count an open night shift themselves on an old portal', () => {
    const post = { bidPostId: 1, schTimeStr: '10:00 PM - 6:00 AM', schDurationStr: '7h 30m' };
    expect(openShiftLine(post, { level: 16, orgType: 1, showDollars: false }).details).toEqual([
      '8h',
    ]);
  });

  // Without group ids both segments have the same null, so the associate and the shared mark are
  // what keep them from merging into one row. The hours count just the user's own 450 minutes,
  // which is 7.5.
  it('keep two people apart, and hide colleagues while shared schedules are off', () => {
    const ungrouped = { masterScheduleGroupId: null };
    const schedule = week(
      work('9:00 AM', '1:00 PM', ungrouped),
      work('1:00 PM', '5:00 PM', { ...ungrouped, associateId: 2, isShared: true }),
    );
    const rows = (showSharedList: boolean) =>
      scheduleDays(schedule, new Date(), {
        showScheduleList: true,
        showBulletinList: true,
        showSharedList,
      })[0].shifts.map(({ endTime }) => endTime);
    expect([rows(true), rows(false)]).toEqual([['1:00 PM', '5:00 PM'], ['1:00 PM']]);
    expect(ownHours(schedule)).toBe(7.5);
  });

  // With no net minutes, the hours come from the merged rows. Leave and the colleague's shift are
  // left out first. The morning gives 300 - 30 = 270 minutes and the evening 240, together 510 or
  // 8.5 hours.
  it('add up to the hours of work where an old portal does not count them', () => {
    const uncounted = { schDurationMins: null };
    const schedule = week(
      work('8:00 AM', '1:00 PM', uncounted),
      work('1:00 PM', '4:00 PM', { ...uncounted, isBenefit: true }),
      work('10:00 AM', '10:30 AM', { ...uncounted, modelType: 2 }),
      work('5:00 PM', '9:00 PM', { ...uncounted, masterScheduleGroupId: 8 }),
      work('8:00 AM', '4:00 PM', { ...uncounted, associateId: 2, isShared: true }),
    );
    expect(ownHours(schedule)).toBe(8.5);
  });

  // The shift starts at 9 AM, and at that very minute it no longer counts as upcoming.
  it('are upcoming only until they begin', () => {
    const day = new Date(2026, 2, 9);
    const starts = (hour: number) =>
      findUpcomingShifts([[shift]], [day], new Date(2026, 2, 9, hour)).length;
    expect([starts(8), starts(9)]).toEqual([1, 0]);
  });
});

// The status sits in a different field for each kind of request, and the sources come as text or
// as numbers. At level 23 the portal's total of 4 is ignored; at 22 it is used, and the missing
// totals become 0.
it('counts a pending own bid once, and "DE" as denied', () => {
  const mSpecificPageDataList = [
    {
      requestFrom: '1',
      requestSource: 2,
      isBidRequest: true,
      mrequest: { requestStatusCode: 'P' },
    },
    { requestFrom: 2, requestSource: '3', mScheduleShareRequest: { requestStatusCode: 'DE' } },
  ];
  const data = { myRequests: { mSpecificPageDataList }, approvedCount: 4 };
  expect(requestCounts(data, 23)).toEqual([
    { tab: 'submitted', approved: 0, pending: 1, denied: 0 },
    { tab: 'received', approved: 0, pending: 0, denied: 1 },
  ]);
  expect(requestCounts(data, 22)).toEqual([{ approved: 4, pending: 0, denied: 0 }]);
});

// The setting has to be JSON with an entry for the current language. A missing language, plain
// text and the valid JSON null each lead to the general text key instead.
it.each([
  ['{"en":"Relinquish"}', 'en', 'Relinquish'],
  ['{"en":"Relinquish"}', 'es', 'schedule.surrender'],
  ['Relinquish', 'en', 'schedule.surrender'],
  ['null', 'en', 'schedule.surrender'],
])('the word for surrender of %s in "%s"', (setting, language, word) => {
  appState.SingletonConfigMap.set('MOBILE_SURRENDER_BUTTON_NAME', setting).set(
    'language',
    language,
  );
  expect(surrenderWord()).toBe(word);
});

it('reads records in which the portal left fields null', () => {
  // Typed as a plain object, so that the compiler does not hold the nulls against the fields of a
  // ScheduleItem.
  const nulls: object = { startTime: null, endTime: null, associateName: null, isShared: true };
  const [[shift]] = mergeScheduleData({ multiWeeklyIntegratedList: [[[work('', '', nulls)]]] });
  const display = { level: 23, orgType: 1, showDollars: false };
  expect(shiftLine(shift, display)).toMatchObject({ time: '', owner: '' });
  expect([timePart(null), postingDate(null)]).toEqual(['', undefined]);
  expect(chosenColleagues({ selectedSharedHrIds: '' })).toEqual([]);
});
