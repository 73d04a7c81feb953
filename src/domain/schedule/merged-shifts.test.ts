/*
 * Checks the arithmetic on times of day and the merging of a day's segments into rows. The helpers
 * inside the describe block build one day of segments, wrap it as a single week and return that
 * day's merged rows.
 */
import { setTextLookup } from '@app/common/text';
import {
  formatDuration,
  getDurationInMinutes,
  getDurationInMinutesForTimeRange,
  mergeScheduleData,
} from './merged-shifts';
import type { ScheduleItem } from './schedule';

// Every text key yields this one word, so the label for merged places is predictable.
beforeEach(() => setTextLookup(() => 'Varios'));

// An end with a smaller hour falls on the next day: 10 PM to 6 AM is 6 + 24 - 22 = 8 hours. Equal
// times give 0 minutes, which is written as an empty text.
it.each([
  ['9:00 AM', '5:30 PM', 510, '8h 30m'],
  ['10:00 PM', '6:00 AM', 480, '8h'],
  ['12:00 AM', '8:00 AM', 480, '8h'],
  ['11:00 PM', '12:30 AM', 90, '1h 30m'],
  ['12:00 PM', '12:45 PM', 45, '45m'],
  ['21:00', '21:00', 0, ''],
])('from %s to %s it is %i minutes, "%s"', (start, end, minutes, text) => {
  expect(getDurationInMinutes(start, end)).toBe(minutes);
  expect(getDurationInMinutesForTimeRange(`${start} - ${end}`)).toBe(minutes);
  expect(formatDuration(minutes)).toBe(text);
});

describe('the rows of a day', () => {
  const segment = (
    masterScheduleGroupId: number | string | null,
    startTime: string,
    endTime: string,
    more: Partial<ScheduleItem> = {},
  ): ScheduleItem => ({ masterScheduleGroupId, startTime, endTime, modelType: 1, ...more });
  // The type is text here and a number in the segments, as the merging has to accept both.
  const pause = { modelType: '2' };
  const rows = (...day: ScheduleItem[]) =>
    mergeScheduleData({ multiWeeklyIntegratedList: [[day]] })[0];

  // 480 minutes less the break of 30 leave 450. The break does not move the end of the row.
  it('take a break that ends the list off the time', () => {
    const [row] = rows(segment(7, '9:00 AM', '5:00 PM'), segment(7, '12:00 PM', '12:30 PM', pause));
    expect(row).toMatchObject({ startTime: '9:00 AM', endTime: '5:00 PM', durationStr: '7h 30m' });
  });

  // The work after the break sets the length anew from 9 AM to 5 PM, so the break's deduction is
  // gone: 8h. The net time adds the portal's own minutes, 240 + 210 = 450.
  it('join the segments of a shift', () => {
    const [row, ...others] = rows(
      segment(7, '9:00 AM', '1:00 PM', {
        schDurationMins: 240,
        orgName: 'Dairy',
        costDollarStr: '$10.50',
      }),
      segment(7, '1:00 PM', '1:30 PM', pause),
      segment('7', '1:30 PM', '5:00 PM', { schDurationMins: 210, costDollarStr: '$4' }),
    );
    expect(others).toEqual([]);
    expect(row).toMatchObject({
      endTime: '5:00 PM',
      durationStr: '8h',
      schDurationStr: '7h 30m',
      orgName: 'Dairy, Varios',
      orgTypeName: 'Varios',
      costDollarStr: '$14.50',
    });
    expect(row).not.toHaveProperty('benefitList');
  });

  // Just neighbouring segments are joined, so the second 7 starts a third row, while the two nulls
  // count as equal and share the last one.
  it('begin anew with each shift, and keep entries without one together', () => {
    const day = [7, 8, 7, null, null].map((id) => segment(id, '9:00 AM', '10:00 AM'));
    expect(rows(...day).map((row) => row.masterScheduleGroupId)).toEqual([7, 8, 7, null]);
  });

  it('set paid leave apart', () => {
    const [row] = rows(
      segment(7, '9:00 AM', '1:00 PM'),
      segment(7, '1:00 PM', '1:30 PM', pause),
      segment(7, '1:30 PM', '5:00 PM', { isBenefit: true }),
    );
    expect(row.isBenefit).toBe(true);
    expect(row.tranScheduleList?.map(({ startTime }) => startTime)).toEqual(['9:00 AM']);
    expect(row.benefitList?.map(({ startTime }) => startTime)).toEqual(['1:30 PM']);
  });

  // A null day still yields an empty list, which keeps each day at its index.
  it('are none where the portal sends none', () => {
    expect(mergeScheduleData({ message: '' })).toEqual([]);
    expect(mergeScheduleData({ multiWeeklyIntegratedList: [[null, []]] })).toEqual([[], []]);
  });
});
