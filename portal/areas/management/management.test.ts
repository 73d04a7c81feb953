/*
 * Tests the supervisor's operations through askPortal, from reading a detail to what is left in
 * the store. The usual course is to find a pending sample request, read its detail, send that back
 * with a decision, and look at the reply's message, the request's status and the schedule. An
 * empty message stands for success. Requests are changed in place, so one that was fetched before
 * a decision shows its new status afterwards.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { BidRequestDetail } from '@app/domain/management/bid-request';
import type { ManagementOperations } from '@app/domain/management/operations';
import type { RequestDetail } from '@app/domain/management/request-detail';
import type { RequestListData } from '@app/domain/requests/request-list';
import { withSpan } from '@app/domain/schedule/day-time-range';
import { type Person, Store } from '../../store';
import { askPortal } from '../../test-caller';
import { TYPE_IDS } from '../requests/catalogue';
import {
  addRequest,
  changeRequest,
  requests,
  type RequestType,
  type SampleRequest,
} from '../requests/requests';
import { removeShift } from '../schedule/changes';
import { openShifts } from '../schedule/posted-shifts';
import { findShift, shiftsOf, shiftsOn } from '../schedule/shifts';
import { violationsOf } from '../schedule/violations';

let store: Store;
// Decisions change the store, so each test gets a new one. With void the hook returns nothing to
// Vitest.
beforeEach(() => void (store = new Store()));

const GRACE = 'grace.lindt';
const HENRY = 'henry.doyle';
const person = (login: string) => store.person(login) as Person;
/**
 * Finds the first pending request of the type. After a decision the same call no longer finds it,
 * so tests keep the object they got before.
 */
const sample = (type: RequestType, from?: string) =>
  store
    .records(requests)
    .filter((one) => one.type === type && one.status === 'P')
    .filter((one) => !from || one.from === from)[0];
/**
 * The same two slots that namedRequest compares: the id and the number of the type.
 */
const slots = ({ id, type }: SampleRequest) => ({ paramLong1: id, paramLong2: TYPE_IDS[type] });

const ask = <Reply = RequestDetail>(
  name: keyof ManagementOperations,
  request: object,
  login = GRACE,
) => askPortal<Reply>(store, login, `/mobileSchedulingServer/${name}`, request);

/**
 * Reads a new detail first, so its seenAs is up to date unless the given fields bring an older
 * one. The credential comes last, so the decision concerns this request whatever the fields
 * contain.
 */
const decide = (
  name: keyof ManagementOperations,
  request: SampleRequest,
  fields: RequestDetail = {},
  login = GRACE,
) =>
  ask(
    name,
    { ...ask('viewRequest', slots(request), login), ...fields, credential: slots(request) },
    login,
  );

describe('a decision', () => {
  it('is about the request that its slots name, whatever the record was loaded for', () => {
    const asked = sample('PTO', 'maya.ortiz');
    const other = sample('PTO', 'priya.nair');
    const detail = ask('viewRequest', slots(other));
    // The detail was read for one request and the slots name another; the slots must win.
    expect(ask('approveOrAcknowledged', { ...detail, credential: slots(asked) }).message).toBe('');
    expect([asked.status, other.status]).toEqual(['A', 'P']);
  });

  it('is refused once another supervisor has decided, and to an associate', () => {
    const request = sample('TimeOff');
    expect(decide('denyRequest', request, { denyReasonId: 1 }, HENRY).message).toBe('');
    // The first supervisor's decision stands, and the second learns who made it.
    expect(decide('approveOrAcknowledged', request).message).toContain('decided already by Doyle');
    expect(ask('viewRequest', slots(request), 'ana.ruiz').message).toBeTruthy();
  });

  it('is refused once the employee has changed what the supervisor has read', () => {
    const request = sample('PTO', 'maya.ortiz');
    const read = ask('viewRequest', slots(request));
    // Takes out the fields that belong to the stored record, so that the rest can be passed on as
    // the employee's new input with other dates.
    const { id, status, sent, changed, ...asked } = request;
    changeRequest(request, { ...asked, start: store.day(9), end: store.day(9) });
    // The old detail brings its old seenAs and is refused; the next line reads the request again
    // and gets through.
    expect(decide('approveOrAcknowledged', request, read).message).toMatch(/changed .* meanwhile/);
    expect(decide('approveOrAcknowledged', request).message).toBe('');
  });

  it('takes the shifts of approved time off out of the schedule', () => {
    const request = sample('PTO', 'priya.nair');
    // A function rather than a value, because the request's date is moved below and the schedule
    // has to be read again after the approval.
    const shifts = () => shiftsOf(store, person('priya.nair'), request.start);
    // Moves the request to the first of these days on which she works, so that there is a shift to
    // remove.
    request.start = request.end = [3, 4, 5, 6]
      .map((day) => store.day(day))
      .find((day) => shiftsOf(store, person('priya.nair'), day).length) as Date;
    expect(shifts()).toHaveLength(1);
    // Turning the balance check off keeps the reply from being a question. The choice to remove
    // the shifts comes preselected with the detail.
    expect(decide('approveOrAcknowledged', request, { checkBenefitBalance: false }).message).toBe(
      '',
    );
    expect(shifts()).toHaveLength(0);
  });

  it('leaves the shifts alone that are outside the hours taken off', () => {
    const priya = person('priya.nair');
    const shifts = () => [3, 4, 5, 6].flatMap((day) => shiftsOf(store, priya, store.day(day)));
    const [shift] = shifts();
    // Adds a request for some hours of the shift's day and returns it as the last record.
    const takeOff = (start: number, end: number) => {
      // Turns getDay, which counts from Sunday, into an index from Monday: Sunday 0 becomes 6 and
      // Monday 1 becomes 0.
      const weekday = { id: 1, dayIndex: (shift.date.getDay() + 6) % 7 };
      // The span is given in quarter hours, so 9 o'clock becomes 36.
      const dayTimeRanges = [withSpan(weekday, { start: start * 4, end: end * 4 })];
      const day = { start: shift.date, end: shift.date };
      addRequest(store, { type: 'TimeOff', from: priya.login, ...day, entered: { dayTimeRanges } });
      return store.records(requests).slice(-1)[0];
    };
    // These two hours end exactly when the shift starts. Touching is not overlapping, so no shifts
    // are listed and the approval leaves the shift in place.
    const before = takeOff(shift.start - 2, shift.start);
    const { mEasRequest, overlapScheduleList } = ask('viewRequest', slots(before));
    expect([mEasRequest?.totalRequestHours, overlapScheduleList]).toEqual([2, undefined]);
    expect(decide('approveOrAcknowledged', before).message).toBe('');
    expect(shifts()).toContain(shift);
    // The approved hours must not count against the shift beside them either.
    const rules = violationsOf(store, priya, shift, shift).map((one) => one.constraintName);
    expect(rules).not.toContain('Approved time off');

    // Starts an hour before the shift ends, and this one hour in common is enough to list the
    // shift and remove it.
    const within = takeOff(shift.end - 1, 24);
    expect(ask('viewRequest', slots(within)).overlapScheduleList).toHaveLength(1);
    expect(decide('approveOrAcknowledged', within).message).toBe('');
    expect(shifts()).not.toContain(shift);
  });

  it('stores the labor tasks that the supervisor has chosen for a gig', () => {
    // The employee's own choice of tasks differs from the supervisor's, so the last check shows
    // which one was kept.
    const entered = { toStoreId: 121, ejcIdList: [1] };
    addRequest(store, { type: 'Gig', from: 'priya.nair', start: store.day(5), entered });
    const request = sample('Gig');
    const { mEasRequest } = ask('viewRequest', slots(request));
    decide('approveOrAcknowledged', request, {
      mEasRequest: { ...mEasRequest, toEjcIdList: [2, 3] },
    });
    expect(ask('viewRequest', slots(request)).mEasRequest?.toEjcIdList).toEqual([2, 3]);
  });

  it('is refused once a shift of the request is gone', () => {
    const request = sample('Replace');
    const shift = findShift(store, request.shift?.id);
    // Takes the shift away behind the request's back; the approval must notice that and leave the
    // request pending.
    if (shift) removeShift(store, shift);
    expect(decide('approveOrAcknowledged', request).message).toContain('schedule has changed');
    expect(request.status).toBe('P');
  });

  it('gives a replaced shift to the colleague who agreed, once its violations are allowed', () => {
    const request = sample('Replace');
    const detail = ask('viewRequest', slots(request));
    // Ticks the violations as the supervisor would; the approval works them out again and takes
    // over the ticks.
    const mViolationListTo = detail.mViolationListTo?.map((one) => ({ ...one, allowed: true }));
    decide('approveOrAcknowledged', request, { mViolationListTo });
    // The shift is looked up by its old id: a replacement changes the person and keeps the shift.
    const shift = shiftsOn(store, request.start).find(({ id }) => id === request.shift?.id);
    expect(shift?.person.login).toBe(request.to);
  });
});

it('opens a surrendered shift for bids only when the broken rule is allowed', () => {
  // Takes the first of these days on which he has a shift, since the test needs one to surrender.
  const [date] = [2, 3, 4, 5, 6]
    .map((day) => store.day(day))
    .filter((day) => shiftsOf(store, person('sam.okafor'), day).length);
  const [shift] = shiftsOf(store, person('sam.okafor'), date);
  // The part given up is as long as the shift itself, so nothing is left before or after it and
  // the whole shift goes. Both are copies, which keeps the request apart from the scheduled shift.
  addRequest(store, {
    type: 'Relinquish',
    from: 'sam.okafor',
    start: date,
    end: date,
    shift: { ...shift },
    otherShift: { ...shift },
  });
  const request = sample('Relinquish');
  // This list grows with the store, so its length has to be noted before the decision.
  const posts = store.records(openShifts);
  const before = posts.length;
  // Without ticks the surrender is refused, and the request stays pending for the second attempt.
  expect(decide('postSurrenderShift', request).message).toContain('not allowed');
  const detail = ask('viewRequest', slots(request));
  const mViolationListFrom = detail.mViolationListFrom?.map((one) => ({ ...one, allowed: true }));
  expect(decide('postSurrenderShift', request, { mViolationListFrom }).message).toBe('');
  expect(posts).toHaveLength(before + 1);
  expect(shiftsOf(store, person('sam.okafor'), date)).toEqual([]);
});

it('lists by type, status and organization, in pages, without what waits for a colleague', () => {
  const first = ask<RequestListData>('enterSubRequestList', {});
  // Starts from the first reply and picks an organization to suit the login. The query is spread
  // last, so a test can replace the organization as well.
  const list = (query: RequestListData, login = GRACE) => {
    const orgSelector = { selectedOrgsList: [login === GRACE ? 118 : 20] };
    const reply = ask<RequestListData>(
      'querySubRequestList',
      { ...first, orgSelector, ...query },
      login,
    );
    // The reply holds a list of pages, which is why the checks below flatten it or take the first
    // page.
    return reply.mpagingDataList ?? [];
  };
  const codes = list({ statusIds: [3] })
    .flat()
    .map(({ mrequest }) => mrequest?.requestStatusCode);
  // Comparing sets also fails on an empty list, so at least one pending request must be found.
  expect(new Set(codes)).toEqual(new Set(['P']));
  // Matching against an array checks its length too: there must be exactly one entry, although the
  // post has two bids.
  expect(list({ requestTypeIds: [6] }).flat()).toMatchObject([{ isBidRequest: true }]);
  expect(list({ orgSelector: { selectedOrgsList: [121] } })).toEqual([]);
  // Adds enough requests for the list to fill its first page, which holds ten.
  for (let day = 0; day < 9; day++) {
    const start = store.day(day);
    const from = 'noor.haddad';
    addRequest(store, { type: 'Availability', from, start });
  }
  expect(list({}, HENRY)[0]).toHaveLength(10);
});

describe('a bid', () => {
  const POST = 3001;
  const bidOf = (from: string) => sample('ShiftBid', from);
  // Reads the post again at every call, so it shows the bids as they are at that moment.
  const open = () => ask<BidRequestDetail>('viewBbRequestForSup', { paramLong1: POST });
  const choose = (bid: SampleRequest, detail = open()) => ({
    ...detail,
    selectedBidSubmitId: String(bid.id),
  });

  it('gets the shift once its violations are allowed, and the others are denied', () => {
    // Both bids are fetched while they are pending, as they could not be found this way after the
    // decision.
    const [tom, ana] = ['tom.wagner', 'ana.ruiz'].map(bidOf);
    const day = tom.start;
    const before = shiftsOf(store, person('tom.wagner'), day).length;
    // An approval with no bid selected is refused, and so is one whose violations are not ticked.
    expect(ask('approveBidRequest', open()).message).toMatch(/select/);
    expect(ask('approveBidRequest', choose(tom)).message).toMatch(/not allowed/);

    const detail = open();
    // Ticks the violations of all bidders; the selected bid decides who gets the shift.
    const associateSelectorList = detail.associateSelectorList?.map((bidder) => ({
      ...bidder,
      violationList: bidder.violationList?.map((one) => ({ ...one, allowed: true })),
    }));
    const approval = choose(tom, { ...detail, associateSelectorList });
    expect(ask('approveBidRequest', approval).message).toBe('');
    expect([tom.status, ana.status]).toEqual(['A', 'D']);
    expect(shiftsOf(store, person('tom.wagner'), day)).toHaveLength(before + 1);
    // Sending the same approval again finds the bid decided, and by now the post is closed as
    // well.
    expect(ask('approveBidRequest', approval).message).toMatch(/no longer pending/);
    expect(open().message).toMatch(/no longer open/);
  });

  it('can be denied alone', () => {
    const [tom, ana] = ['tom.wagner', 'ana.ruiz'].map(bidOf);
    // Denying one bid leaves the post open, with the other bidder still on its list.
    expect(ask('denyBidRequest', choose(tom)).message).toBe('');
    expect([tom.status, ana.status]).toEqual(['D', 'P']);
    expect(open().associateSelectorList).toMatchObject([{ hrName: 'Ruiz, Ana' }]);
  });
});

it('names days and choices in the language of the supervisor', () => {
  // The language is set for the supervisor who reads the request, not for the employee who made
  // it.
  person(GRACE).language = 'Spanish(MX)';
  // Indexes 0 and 6 are the first and last weekday counted from Monday, hence Lunes and Domingo.
  const entered = { selectedDayIndexArray: [0, 6], additionalHours: 4 };
  const start = store.day(5);
  addRequest(store, { type: 'AdditionalWork', from: 'priya.nair', start, entered });
  const work = ask('viewRequest', slots(sample('AdditionalWork')));
  expect(work.mEaaRequestAddWork?.transientSelectDayStr).toBe('Lunes, Domingo');

  const vacation = sample('PTO', 'maya.ortiz');
  // The choices are offered only for a day on which she works.
  const week = [12, 13, 14, 15, 16, 17, 18].map((day) => store.day(day));
  // The first shift in this week gives the date, so that the vacation is sure to overlap with one.
  const [{ date }] = week.flatMap((day) => shiftsOf(store, person(vacation.from), day));
  Object.assign(vacation, { start: date, end: date, paidDays: [{ date, hours: 8 }] });
  // Searching the whole reply as text finds untranslated words in whichever field they stand.
  const timeOff = JSON.stringify(ask('viewRequest', slots(vacation)));
  expect(timeOff).toContain('Quitarlos');
  // The quotes in the pattern make it match a weekday that is a complete value, not one inside a
  // longer text.
  expect(timeOff).not.toMatch(/Remove them|Keep them|"(Mon|Tues|Wednes|Thurs|Fri|Satur|Sun)day"/);
});
