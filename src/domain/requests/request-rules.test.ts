/*
 * Pins down the rules for requests as tables of inputs and expected results: which entries can be
 * answered, how the list's query is built, how times in the week are read and sent, which hours
 * can be given up and which weeks of a rotation count. The functions get plain records. The query
 * tests also depend on the capability level, a shared setting that they override first and that is
 * reset after each of them.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { appState } from '@app/common/app-state';
import { getNameByIds } from '@app/common/choice-labels';
import { timesForSending } from '@app/domain/schedule/quarter-hours';
import { weekTimeOf, withWeekTime } from '@app/domain/schedule/week-time';
import { canActOnReceivedRequest, slotsOf } from './request-actions';
import {
  type RequestListItem,
  type RequestRecord,
  requestTypeIcon,
  statusColor,
} from './request-list';
import { firstQuery, withPeriod, withSortedTypes, withStatus } from './request-query';
import { cycleWeeks, withRotation } from './rotation';
import { isPartOf } from './surrender';

const items = (...labels: string[]) => labels.map((label, value) => ({ label, value }));

describe('an entry of the request list', () => {
  // With no `canApprove` in this record, `canAccepted` decides. A null `canApprove` does count, so
  // its row expects false despite `canAccepted: '1'`.
  const asked = { requestStatusCode: 'PA', canAccepted: '1', canDenied: 'true' };

  it.each<[string, Partial<RequestListItem>, RequestRecord, boolean]>([
    ['that waits for the user', {}, {}, true],
    ['of the user', { requestFrom: '1' }, {}, false],
    ['that waits for the supervisor', {}, { requestStatusCode: 'P' }, false],
    ['that cannot be denied', {}, { canDenied: '0' }, false],
    ['whose first spelling of the right is null', {}, { canApprove: null }, false],
    ['of an unknown source', { requestSource: 5 }, {}, false],
    ['of a bid', { isBidRequest: true, mrequest: asked }, {}, false],
  ])('%s can be answered or not', (_, entry, record, expected) => {
    // `record` changes the request, `entry` the item around it. Being spread last, `entry` can
    // replace the source: 5 leads to no request at all, and `isBidRequest` makes `requestOf` take
    // `mrequest` although the source is still 2.
    const item = { requestSource: '2', mScheduleRequest: { ...asked, ...record }, ...entry };
    expect(canActOnReceivedRequest(item)).toBe(expected);
  });

  it.each([
    [1, 'mrequest', { paramLong1: 7, paramLong2: 17 }],
    ['2', 'mScheduleRequest', { paramLong1: 9, paramLong2: 17 }],
    [3, 'mScheduleShareRequest', { paramLong1: 7, paramLong2: 17 }],
    [4, 'mScheduleEditRequest', { paramLong1: 7 }],
  ])('of source %s is named by its own slots', (requestSource, field, slots) => {
    // The two ids differ so that the slots show which one was read: 9 for source 2, 7 for the
    // others.
    const record = { requestId: 7, id: 9, requestTypeId: 17 };
    expect(slotsOf({ requestSource, [field]: record })).toEqual(slots);
  });

  it('has the icon of its type and the colour of its status', () => {
    expect(['13', 21, 18, undefined].map(requestTypeIcon).join()).toMatch(
      /Vacation.*Share-Schedule.*Time-Off.*Time-Off/,
    );
    // The arrow function keeps the index that `map` passes out of `whenUnknown`. Otherwise 'C'
    // would get 3 as its color instead of green.
    expect(['PA', 'DE', 'A', 'C'].map((code) => statusColor(code)).join()).toMatch(
      /orange.*red.*green.*green/,
    );
  });
});

describe('the query of the list', () => {
  const atLevel = (level: number) =>
    (appState.configurationOverrides = { NEED_SEVER_CODE_VERSION: level });
  const brought = { startDate: '01/02/2024', requestTypeItems: items('x', 'y', 'All') };
  afterEach(() => (appState.configurationOverrides = {}));

  it('begins with single values and a period of its own on an older portal', () => {
    atLevel(19);
    // The level has to be set before this, because `withStatus` and `firstQuery` both depend on
    // it. Month 2 is March: 7 days before March 10 is 03/03, and 60 days after it is 05/09.
    const query = firstQuery(withStatus(brought, 3), new Date(2024, 2, 10));
    expect(query).toMatchObject({ startDate: '03/03/2024', endDate: '05/09/2024' });
    expect(query).toMatchObject({ requestTypeId: 0, statusId: 3 });
    expect(query.requestTypeItems?.map(({ label }) => label)).toEqual(['All', 'x', 'y']);
  });

  it("keeps the opener's period and sends lists from level 20", () => {
    atLevel(20);
    // Without an end date, `periodOf` gives a single text and `withPeriod` adds no `endDate`. The
    // status goes into `statusIds` alone.
    const query = firstQuery(withStatus(brought, 3));
    expect(query).toMatchObject({ startDate: '01/02/2024', statusIds: [3] });
    expect([query.endDate, query.statusId]).toEqual([undefined, undefined]);
  });

  it.each([
    ['keeps its end when only a start is chosen', ['2024-03-05'], '04/01/2024'],
    ['is open once its end is cleared', ['2024-03-05', ''], ''],
  ])('%s', (_, days, endDate) => {
    const period = withPeriod({ endDate: '04/01/2024' }, days);
    expect(period).toEqual({ startDate: '03/05/2024', endDate });
  });

  it('sorts the types with upper case first, and cuts their names after 18 characters', () => {
    const { requestTypeItems } = withSortedTypes({ requestTypeItems: items('b', 'A', 'a') });
    expect(requestTypeItems?.map(({ label }) => label)).toEqual(['A', 'a', 'b']);
    const types = items('Availability', 'Swaps', 'Time Off');
    // The names follow the order of the choices, not of the ids. This text has exactly 18
    // characters and stays whole, while the next one would have 21.
    expect(getNameByIds(types, [1, 0])).toBe('Availability,Swaps');
    expect(getNameByIds(types, [2, 0])).toBe('Availability,Time ...');
  });
});

describe('a time in the week', () => {
  it.each([
    [{ offsetHour: 5, offsetAP: 1 }, 17],
    [{ offsetHour: 17, offsetAP: 0 }, 17],
    [{ offsetHour: 12, offsetAP: 1 }, 12],
    [{ offsetHour: 0, offsetAP: 0 }, 0],
  ])('%j is the hour %i', (tool, hour) => {
    // Hour 5 with `offsetAP` 1 is 17, thus 68 quarters. Hour 12 with `offsetAP` 1 must stay 12.
    expect(weekTimeOf(tool).quarters).toBe(hour * 4);
  });

  it('moved from the evening to 09:00 is sent as 9 AM, and the form stays as it was', () => {
    const evening = { offset: 84, offsetDay: 3, offsetHour: 21, offsetHour24: 21, offsetAP: 1 };
    // 37 quarters are 9 hours and one quarter, hence `offsetHour` 9 and `offsetMin` 1 in the sent
    // start.
    const form = {
      startOffsetTool: withWeekTime(evening, { day: 3, quarters: 37 }),
      endOffsetTool: evening,
    };
    expect(timesForSending(form)).toEqual({
      startOffsetTool: { offsetDay: 3, offsetHour: 9, offsetMin: 1, offsetAP: 0 },
      endOffsetTool: { offsetDay: 3, offsetHour: 9, offsetAP: 1 },
    });
    expect(form.endOffsetTool).toMatchObject({ offset: 84, offsetHour: 21 });
  });
});

it.each([
  ['the whole of it', [22, 6], true],
  ['some hours after midnight', [1, 5], true],
  ['a start before it', [21, 6], false],
  ['an end after it', [22, 7], false],
  ['an end before the start', [5, 1], false],
  ['no time at all', [23, 23], false],
])('a night shift can be given up in part: %s', (_, hours, expected) => {
  // A shift from Saturday, the last day of the week, to Sunday, the first one.
  const at = (hour: number) => ({ offsetDay: hour > 12 ? 7 : 1, offsetHour: hour });
  // `at` puts hours after 12 on day 7 and the rest on day 1, so the shift crosses the end of the
  // week. Distances must wrap there, or 1:00 on day 1 would count as before 22:00 on day 7.
  const times = ([start, end]: number[]) => ({
    startOffsetTool: at(start),
    endOffsetTool: at(end),
  });
  expect(isPartOf(times([22, 6]), times(hours))).toBe(expected);
});

it.each([
  [2, 'Y-N', [true, true, false, false]],
  ['3', 'Y-N-Y', [true, true, true, false]],
  [9, 'Y-N-Y-Y', [true, true, true, true]],
  [undefined, '', [false, false, false, false]],
])('a cycle of %s weeks reads "%s"', (rotationNum, description, effective) => {
  const ticks = [true, false, true, true];
  const form = { rotationNum, rotationList: ticks.map((isApply) => ({ isApply })) };
  const { rotationDescriptionStr, rotationList } = withRotation(form);
  expect(cycleWeeks(form)).toHaveLength(effective.filter(Boolean).length);
  expect(rotationDescriptionStr).toBe(description);
  // `isApply` keeps its tick outside the cycle; only `isEffective` changes. With 3 weeks, the
  // fourth is ticked but not effective. A length of 9 stops at the four existing weeks.
  expect(rotationList).toEqual(
    ticks.map((isApply, week) => ({ isApply, isEffective: effective[week] })),
  );
});
