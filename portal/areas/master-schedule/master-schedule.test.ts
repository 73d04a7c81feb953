/*
 * Tests the master schedule by sending named operations to a fresh `Store` and reading the
 * replies. Most tests follow a form through its cycle: they open it, spread the reply into the
 * next request with a few fields replaced, and check `message`, where an empty string means
 * success. Some also look into the store or change it directly, to act as another user who was
 * faster. `ask` calls as the supervisor grace.lindt unless another login is given.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { RequestDetail } from '@app/domain/management/request-detail';
import type { MasterShiftDetail } from '@app/domain/master-schedule/master-shift';
import type {
  OwnShiftDetail,
  ReplaceRequestData,
} from '@app/domain/master-schedule/shift-requests';
import type { SwapData } from '@app/domain/master-schedule/shift-swap';
import type {
  VirtualAssignment,
  VirtualBids,
  VirtualPost,
  VirtualPosts,
} from '@app/domain/master-schedule/virtual-offers';
import type { WeekSchedule } from '@app/domain/master-schedule/week-schedule';
import type { VirtualShift, VirtualWeek } from '@app/domain/master-schedule/virtual-schedule';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { OperationName } from '@app/domain/portal/services';
import { RequestTypeCode } from '@app/domain/requests/request-list';
import type { EssScheduleData } from '@app/domain/schedule/schedule';
import { dateText } from '../../dates';
import { type Person, Store } from '../../store';
import { askPortal } from '../../test-caller';
import { requests } from '../requests/requests';
import { giveShift } from '../schedule/changes';
import { removeUnposted, unpostedShifts } from './open-shifts';
import { mondayOf, partId, type Shift, shiftsOf, timeOf, weekFrom } from '../schedule/shifts';

/**
 * The helpers below read this variable when they are called, not when they are defined, so they
 * work on the store of the running test.
 */
let store: Store;
// A new store for each test keeps posted, assigned or deleted shifts from reaching the next one.
// `void` makes the hook return nothing, as vitest would take a returned function for a cleanup.
beforeEach(() => void (store = new Store()));

const person = (login: string) => store.person(login) as Person;
/**
 * 7 * 24 = 168 hours after this week's Monday. Days of next week cannot have passed, which
 * `shiftsFrom` would refuse.
 */
const nextMonday = () => timeOf({ date: mondayOf(store.day(0)) }, 7 * 24);

const ask = <Reply = PortalReply>(
  name: OperationName<'/mobileSchedulingServer'>,
  request: object,
  login = 'grace.lindt',
) => askPortal<Reply>(store, login, `/mobileSchedulingServer/${name}`, request);

const findWeek = () =>
  ask<VirtualWeek>('findVirtualScheduleListForSubNew', {
    selectedStoreId: 118,
    selectWeekFirstDayStr: dateText(nextMonday(), person('grace.lindt')),
  });
/**
 * Asks the portal again on each call, so rows taken before and after an action can be compared.
 */
const rows = (posted: boolean) =>
  (findWeek().virturlScheduleListForSup ?? []).filter((row) => row.posted === posted);

/** A new shift in the bakery, from 5 to 9 in the evening. */
function newShift(selectedDayIndexArray: number[]): VirtualShift {
  // A null id opens the form for a new shift instead of an existing one.
  const form = ask<VirtualShift>('viewVirtualScheduleDetailForSubNew', {
    ...findWeek(),
    selectedVirScheduleId: null,
  });
  // With `offsetAP: 1` the hour counts as afternoon: 5 becomes 17, which `shiftsFrom` gets as 68
  // quarters divided by 4.
  const evening = (offsetHour: number) => ({ offsetDay: 0, offsetHour, offsetMin: 0, offsetAP: 1 });
  // Task and department must fit together, or `shiftsFrom` refuses the form. `tasksOf` numbers
  // tasks as department * 10 + index + 1, so 51 is the first task of department 5.
  return {
    ...form,
    selectedDayIndexArray,
    virtualSubDeptId: 5,
    virtualEjcId: 51,
    virtualJobCodeId: 1,
    startOffsetTool: evening(5),
    endOffsetTool: evening(9),
    credential: { associateId: 5007, focusId: 118, paramLong1: null },
  };
}

describe('an open shift', () => {
  // Weekdays count from 1 Sunday, but the week starts on Monday, so weekday 1 has to land at the
  // end of the week and not at its start.
  it.each([1, 2, 3, 4, 5, 6, 7])('that is saved on weekday %i lands on that day', (weekday) => {
    // The store starts with open shifts of its own, so the new row is recognised by an id that was
    // not there before.
    const before = rows(false).map((row) => row.indivScheduleId);
    expect(ask('saveVirtualScheduleForSubNew', newShift([weekday])).message).toBe('');
    const [added] = rows(false).filter((row) => !before.includes(row.indivScheduleId));
    const day = weekFrom(nextMonday()).find((date) => date.getDay() + 1 === weekday) as Date;
    expect(added).toMatchObject({
      startDate: dateText(day, person('grace.lindt')),
      schTimeStr: '5:00 PM - 9:00 PM',
    });
  });

  it('is seen by associates once it is posted, and goes to the bidder who is chosen', () => {
    const post = ask<VirtualPost>('enterSaveAndPostForSubNew', newShift([4]));
    // The refused attempt must leave the shift unposted, as the same form with its type selected
    // is sent right after it and has to succeed.
    expect(ask('saveAndPostForSubNew', { ...post, primaryTypeSelected: false }).message).toMatch(
      /type/,
    );
    expect(ask('saveAndPostForSubNew', post).message).toBe('');
    const [row] = rows(true).filter(({ schTimeStr }) => schTimeStr === '5:00 PM - 9:00 PM');

    const wednesday = weekFrom(nextMonday())[2];
    const paramString2 = dateText(wednesday, person('grace.lindt'));
    const seen = ask<EssScheduleData>(
      'findScheduleDataMultipleWeeks',
      { paramString2, paramBool2: true },
      'tom.wagner',
    );
    // The first index is the week, the second the day counted from Monday, so 2 is the Wednesday
    // that weekday 4 stands for.
    const offered = seen.multiWeeklyEasBbBidPost?.[0][2] ?? [];
    expect(offered.map(({ bidPostId }) => bidPostId)).toContain(row.bidPostId);

    for (const login of ['tom.wagner', 'ana.ruiz'])
      ask('saveBid', { mcurBidPost: { bidPostId: row.bidPostId } }, login);
    const bids = ask<VirtualBids>('enterVirtualSchBidDetail', { paramLong1: row.bidPostId });
    // Taking the last of the bidders makes sure that the choice counts: an approval that simply
    // took the first would give the shift to somebody else.
    const bidder = bids.associateSelectorList?.at(-1);
    const decision = {
      ...bids,
      selectedBidSubmitId: String(bidder?.bidSubmitId),
      violationList: bids.violationList?.map((one) => ({ ...one, allowed: true })),
    };
    const winner = store.company.people.find(({ id }) => id === bidder?.associateId) as Person;
    const before = shiftsOf(store, winner, wednesday).length;
    expect(ask('approveBidRequest', decision).message).toBe('');
    expect(shiftsOf(store, winner, wednesday)).toHaveLength(before + 1);
    // The decision has already been carried out, so sending it again as a denial must find the bid
    // gone.
    expect(ask('denyBidRequest', decision).message).toMatch(/no longer/);
  });

  it('is not changed by somebody who has it open as it was before', () => {
    ask('saveVirtualScheduleForSubNew', newShift([2]));
    const [{ indivScheduleId }] = rows(false).filter(({ ejcName }) => ejcName === 'Oven');
    const credential = { associateId: 5007, focusId: 118, paramLong1: indivScheduleId };
    const form = ask<VirtualShift>('viewVirtualScheduleDetailForSubNew', {
      ...findWeek(),
      selectedVirScheduleId: indivScheduleId,
    });
    // Both saves send the form as it was first opened, with the same `seenAs`. The first turns
    // task 51 into 52 and so changes the state of the shift; the second then no longer matches,
    // although it asks for the original task.
    const save = (virtualEjcId: number) =>
      ask('saveVirtualScheduleForSubNew', { ...form, virtualEjcId, credential }).message;
    expect(save(52)).toBe('');
    expect(save(51)).toMatch(/changed meanwhile/);
  });

  it('is open to supervisors only, and only in their own stores', () => {
    const [posted, unposted] = [rows(true)[0].indivScheduleId, rows(false)[0].indivScheduleId];
    const offer = ask('enterSaveAndPostForSubNew', newShift([4]));
    // The requests are prepared with the supervisor's rights and then sent as maya.ortiz, so it is
    // the caller that makes them fail and not a badly filled form.
    const asked: [OperationName<'/mobileSchedulingServer'>, object][] = [
      ['findVirtualScheduleListForSubNew', findWeek()],
      ['viewVirtualScheduleDetailForSubNew', { ...findWeek(), selectedVirScheduleId: null }],
      ['saveVirtualScheduleForSubNew', newShift([4])],
      ['saveAndPostForSubNew', { ...offer, primaryTypeSelected: true }],
      ['enterVirtualSchBidDetail', { paramLong1: posted }],
      ['enterAssignVirtualForSub', { paramLong1: unposted }],
      ['deleteVirtualForSub', { virtualScheduleId: unposted }],
      ['deleteVirtualForSub', { virtualScheduleId: posted }],
    ];
    const answers = asked.map(([name, request]) => ask(name, request, 'maya.ortiz').message);
    expect(answers).toEqual(asked.map(() => expect.stringMatching(/your stores|no longer open/)));
    // Here the caller is a supervisor, but store 121 is not among her stores.
    expect(ask('saveVirtualScheduleForSubNew', { ...newShift([4]), storeId: 121 }).message).toMatch(
      /your stores/,
    );
    // Both deletions were among the refused calls, so the same ids must still come first.
    expect([rows(true)[0].indivScheduleId, rows(false)[0].indivScheduleId]).toEqual([
      posted,
      unposted,
    ]);
  });

  it('gets an id of its own, also after another one was posted', () => {
    // The store starts with the ids 4001 to 4004. With one removed, an id made from the length of
    // the list would be 4001 + 3 = 4004 and clash with the last; `addUnposted` counts on from 4100
    // instead and gives 4101.
    removeUnposted(store, store.records(unpostedShifts)[0]);
    ask('saveVirtualScheduleForSubNew', newShift([2]));
    const ids = store.records(unpostedShifts).map(({ id }) => id);
    expect(new Set(ids).size).toBe(ids.length);
  });

  it('is neither assigned nor posted with other hours than the supervisor has seen', () => {
    ask('saveVirtualScheduleForSubNew', newShift([2]));
    // The filter finds the new shift alone, as it has task 51, while the bakery shift that the
    // store starts with has task 52.
    const [row] = rows(false).filter(({ ejcName }) => ejcName === 'Oven');
    const credential = { associateId: 5007, focusId: 118, paramLong1: row.indivScheduleId };
    const form = ask<VirtualAssignment>('enterAssignVirtualForSub', credential);
    const posts = ask<VirtualPosts>('enterSaveAndPostForSubNewMulti', {
      virturlScheduleListForSup: [{ ...row, selected: true }],
    });
    const shift = store.records(unpostedShifts).find(({ id }) => id === row.indivScheduleId);
    // Changes the stored shift from 17-21 to 6-14 behind both open forms, which still carry the
    // earlier state.
    Object.assign(shift ?? {}, { start: 6, end: 14 });
    const associateId = form.associateSelectorList?.[0].associateId;
    // All violations are ticked, so that the changed hours are the only reason left to refuse.
    const violationList = form.violationList?.map((one) => ({ ...one, allowed: true }));
    expect(
      ask('saveAssignVirtualForSub', { ...form, associateId, violationList, credential }).message,
    ).toMatch(/changed meanwhile/);
    // The message has to name the hours that the supervisor saw, not the new ones.
    expect(ask('saveAndPostForSubNewMulti', posts).message).toMatch(/5:00 PM - 9:00 PM: .*changed/);
  });

  it('is posted with the other chosen ones or not at all', () => {
    ask('saveVirtualScheduleForSubNew', newShift([2, 3]));
    const virturlScheduleListForSup = rows(false)
      .filter(({ ejcName }) => ejcName === 'Oven')
      .map((row) => ({ ...row, selected: true }));
    const enter = () =>
      ask<VirtualPosts>('enterSaveAndPostForSubNewMulti', { virturlScheduleListForSup });
    const posts = enter();
    const [{ indivScheduleId, startDate }] = virturlScheduleListForSup;
    // One of the two chosen shifts disappears while the form for posting is open.
    ask('deleteVirtualForSub', { virtualScheduleId: indivScheduleId });
    // Taken after the deletion, so that any difference found later comes from the attempts to
    // post.
    const before = [rows(true), rows(false)];
    // Saving the old form and opening a new one with the old rows must both name the missing shift
    // by its day and hours.
    for (const { message } of [ask('saveAndPostForSubNewMulti', posts), enter()])
      expect(message).toContain(`${startDate}, 5:00 PM - 9:00 PM`);
    // The other shift must still be unposted, which shows that the posting did not stop halfway.
    expect([rows(true), rows(false)]).toEqual(before);
  });

  it('is given only to somebody whose violations are allowed, and never twice', () => {
    ask('saveVirtualScheduleForSubNew', newShift([2]));
    const [{ indivScheduleId }] = rows(false).filter(({ ejcName }) => ejcName === 'Oven');
    const credential = { associateId: 5007, focusId: 118, paramLong1: indivScheduleId };
    const form = ask<VirtualAssignment>('enterAssignVirtualForSub', credential);
    const assign = (associateId: unknown, allowed: boolean) => {
      const violationList = form.violationList?.map((one) => ({ ...one, allowed }));
      return ask('saveAssignVirtualForSub', { ...form, associateId, violationList, credential })
        .message;
    };
    const forbidden = form.violationList?.find(({ violationType }) => violationType === 4);
    // Looks for somebody who has at least one violation but none of type 4, because only then does
    // ticking decide the outcome.
    const allowable = form.associateSelectorList?.find(
      ({ violationList: found }) =>
        found?.length && found.every(({ violationType }) => violationType !== 4),
    );
    // A tick does not help against type 4. Whether the form lists such a violation depends on the
    // schedule, hence the condition.
    if (forbidden) expect(assign(forbidden.associateId, true)).toMatch(/not allowed/);
    expect(allowable).toBeDefined();
    // The order matters: the refusal leaves the shift open for the next call, that call assigns
    // it, and the last one finds it gone.
    expect(assign(allowable?.associateId, false)).toMatch(/not allowed/);
    expect(assign(allowable?.associateId, true)).toBe('');
    expect(assign(allowable?.associateId, true)).toMatch(/no longer/);
  });
});

describe('a part of a shift', () => {
  it('goes to the colleague who takes it, and the rest stays', () => {
    const luis = person('luis.herrera');
    const [shift] = shiftsOf(store, luis, store.day(1));
    // Parts count from 0, so this names the second part of the shift.
    const part = { paramLong1: partId(shift, 1) };
    const form = ask<ReplaceRequestData>(
      'enterCreateNewReplaceRequestForTransition',
      part,
      luis.login,
    );
    const hrId = form.associateItems?.[0].value;
    const colleague = store.company.people.find(({ id }) => id === hrId) as Person;
    // No credential is sent along: the id of the part travels in the form as `partId`.
    const save = { ...form, hrId };
    expect(ask('saveCreateNewReplaceRequestForTransition', save, luis.login).message).toBe('');

    const [request] = store.records(requests).slice(-1);
    // The request passes through two people: the colleague accepts it, then the supervisor
    // approves it with the violations ticked.
    ask('acceptScheduleRequest', { paramLong1: request.id }, colleague.login);
    const credential = { paramLong1: request.id, paramLong2: RequestTypeCode.Replace };
    const detail = ask<RequestDetail>('viewRequest', credential);
    const allowed = (list: RequestDetail['mViolationListTo']) =>
      list?.map((one) => ({ ...one, allowed: true }));
    const decision = { ...detail, credential, mViolationListTo: allowed(detail.mViolationListTo) };
    expect(ask('approveOrAcknowledged', decision).message).toBe('');
    const hours = (one: Person) =>
      shiftsOf(store, one, store.day(1)).map(({ start, end }) => [start, end]);
    // The shift from 12 to 20.5 is cut at 16.5. Luis keeps the first part, and the colleague gets
    // the second beside any other shifts of that day.
    expect(hours(luis)).toEqual([[12, 16.5]]);
    expect(hours(colleague)).toContainEqual([16.5, 20.5]);
  });
});

it('offers an associate to give away work, but no paid leave', () => {
  const maya = person('maya.ortiz');
  const [work] = shiftsOf(store, maya, store.day(2));
  const [leave] = shiftsOf(store, maya, store.day(9));
  // Maya asks about her own shifts in both cases, so the difference can only come from
  // `canBeGivenAway`.
  const isOffered = ({ id }: Shift) =>
    ask<OwnShiftDetail>('findMasterScheduleDetail', { paramLong1: id }, maya.login)
      .canSwapMasterBySelf;
  expect([work, leave].map(isOffered)).toEqual([true, false]);
});

it("counts no leave as work in an associate's week", () => {
  const maya = person('maya.ortiz');
  const halfDay = store.day(9);
  const week = ask<WeekSchedule>('findWeeklySchedules', {
    selectedStoreId: 118,
    selectedDeptId: maya.department,
    selectHrId: maya.id,
    selectedDateForWallScheduleStr: dateText(halfDay, person('grace.lindt')),
  });
  // Work from 8 to 13 makes 5 hours; the leave on the same day must add nothing.
  expect(week.weeklyDailyTotalHoursList?.[0]).toBe(5);
  expect(week.weeklyScheduleInfo?.[0]).toMatchObject([{ timeDistance: 'SCH: 8:00 AM-1:00 PM' }]);
});

describe('a shift that a supervisor has open', () => {
  // Without a.m. or p.m. the numbers are hours of a 24-hour clock. "10 - 6" therefore ends at 6
  // the next morning, which makes 20 hours and is refused; it is not taken for 6 p.m.
  it.each([
    ['10a - 6p', [10, 18]],
    ['10 - 18', [10, 18]],
    ['9:30 AM–5 p.m.', [9.5, 17]],
    ['10 - 6', /16 hours/],
    ['10:75 - 18', /write the times/],
    ['10', /write the times/],
  ])('takes the times "%s" as they are typed', (inputStartEndTimeStr, expected) => {
    const [shift] = weekFrom(nextMonday()).flatMap((day) =>
      shiftsOf(store, person('ana.ruiz'), day),
    );
    const credential = { associateId: 5007, focusId: 118, paramLong1: shift.id };
    const detail = ask<MasterShiftDetail>('viewMasterScheduleForEdit', credential);
    const form = ask<MasterShiftDetail>('editMasterScheduleTimeRange', { ...detail, credential });
    const [work] = form.scheduleLaborTaskList ?? [];
    const scheduleLaborTaskList = [{ ...work, inputStartEndTimeStr }];
    const { message } = ask('saveMasterScheduleEdit', {
      ...form,
      credential,
      scheduleLaborTaskList,
    });
    // `shift` is the object in the store itself, so its fields show what was saved.
    if (expected instanceof RegExp) expect(message).toMatch(expected);
    else expect([shift.start, shift.end]).toEqual(expected);
  });

  it('is left alone once somebody else has given it away', () => {
    const [ana, maya] = ['ana.ruiz', 'maya.ortiz'].map(person);
    const [shift] = weekFrom(nextMonday()).flatMap((day) => shiftsOf(store, ana, day));
    const credential = { associateId: 5007, focusId: 118, paramLong1: shift.id };
    const detail = {
      ...ask<MasterShiftDetail>('viewMasterScheduleForEdit', credential),
      credential,
    };
    const form = ask<SwapData>('swapMasterScheduleTimeRange', detail);
    // The state of a shift begins with the id of its owner, so the new owner makes the `seenAs` of
    // both open forms out of date.
    giveShift(shift, maya);
    for (const how of ['lock', 'unassign', 'delete'] as const)
      expect(ask(`${how}MasterSchedule`, detail).message).toMatch(/changed/);
    expect(ask('getMasterSwapViolation', { ...form, credential }).message).toMatch(/changed/);
    // `toContain` compares by identity: the very same shift must still be Maya's, neither removed
    // nor replaced.
    expect(shiftsOf(store, maya, shift.date)).toContain(shift);
  });
});
