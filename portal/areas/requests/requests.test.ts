/*
 * Runs the request operations through the portal as various people and checks both the replies and
 * the stored records. Most steps go through ask, which calls an operation by name for a login.
 * formFor and listed chain two calls each, as the second needs the reply of the first, and sample
 * picks a stored request to act on. The expected values rest on the sample requests and on days
 * counted from today, so changing the samples can break tests here.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { RequestOperations } from '@app/domain/requests/operations';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { type RequestListData, requestOf } from '@app/domain/requests/request-list';
import type { SurrenderRequestData } from '@app/domain/requests/surrender';
import { dateText } from '../../dates';
import { type Person, Store } from '../../store';
import { askPortal } from '../../test-caller';
import { shares } from '../schedule/sharing';
import { findShift, shiftsOf } from '../schedule/shifts';
import { requests, type RequestType } from './requests';

let store: Store;
// A new store for each test keeps saved, accepted or surrendered requests from changing the counts
// and lists that the next test expects.
beforeEach(() => void (store = new Store()));

const MAYA = 'maya.ortiz';
const person = (login: string) => store.person(login) as Person;
const day = (fromToday: number) => dateText(store.day(fromToday), person(MAYA));
/**
 * Takes the first request of the type in stored order. For ShareSchedule that is the one sent to
 * Maya, not the one she has sent, so the order of the samples matters.
 */
const sample = (type: RequestType) => store.records(requests).filter((one) => one.type === type)[0];

/**
 * Reply only types the result and checks nothing at run time. Without a login the call is made as
 * Maya.
 */
const ask = <Reply = ScheduleRequestData>(
  name: keyof RequestOperations,
  request = {},
  login = MAYA,
) => askPortal<Reply>(store, login, `/mobileSchedulingServer/${name}`, request);

/**
 * Opens an empty form as Maya, then sends it back with the dates so that the fields depending on
 * them are filled in. Reason 1 is set so that a test about something else is not refused for a
 * missing reason.
 */
function formFor(enter: keyof RequestOperations, first: number, last = first) {
  const dates = { startDate: day(first), endDate: day(last) };
  return ask('refreshAfterStartEndDateChanged', { ...ask(enter), ...dates, reasonId: 1 });
}

/**
 * The first reply supplies the default filters and the query overrides just the ones a test names.
 * A reply without a list counts as an empty one.
 */
function listed(query: RequestListData = {}, login = MAYA) {
  const first = ask<RequestListData>('enterMobileRequestList', {}, login);
  const list = ask<RequestListData>('queryMobileRequestList', { ...first, ...query }, login);
  return list.mSpecificPageDataList ?? [];
}

describe('a request from the form', () => {
  it('is told that it overlaps another one, but never itself', () => {
    // Days 11 to 13 enclose Maya's sample vacation on day 12, which is why that date must appear
    // in the message.
    const overlapping = formFor('enterTimeOffRequest', 11, 13);
    expect(ask('hasOverlapMessage', overlapping)['overlapMessageContent']).toContain(day(12));
    const own = ask('viewOrEditRequest', { paramLong1: sample('PTO').id });
    expect(ask('hasOverlapMessage', own)['hasOverlapMessage']).toBe(false);
  });

  it('asks before it overdraws the balance, and holds its hours back once it is saved', () => {
    // Six days of 8 hours make 48, and the sample vacation already holds 8, hence the 56 pending
    // hours below.
    const form = formFor('enterVacationRequest', 24, 29);
    // The first save only returns the question and stores nothing. Sending the same form with
    // checkPayTypeBalance off is the confirmation, which skips the question in saveForm.
    expect(ask('saveTimeOffRequest', form)).toMatchObject({ needConfirm: true });
    expect(ask('saveTimeOffRequest', { ...form, checkPayTypeBalance: false }).message).toBe('');
    expect(ask('enterVacationRequest').mBenefitList?.[0]).toMatchObject({
      pending: 56,
      available: -4,
    });
  });

  // Each row spoils one thing in an otherwise valid form: the dates, or a field that is spread
  // over it last. Days 19 to 21 contain the inventory day 20, and 8102 is the second sample, which
  // is already approved.
  it.each<[RegExp, number, number, ScheduleRequestData]>([
    [/past/, -1, 3, {}],
    [/before the start/, 5, 4, {}],
    [/inventory/, 19, 21, {}],
    [/reason/, 5, 5, { reasonId: null }],
    [/employee/, 5, 5, { selectedFocusIndivId: 5002 }],
    [/no longer pending/, 5, 5, { editingRequestId: 8102 }],
  ])('is refused with %s', (message, first, last, changes) => {
    // The count is taken before the save to prove that a refusal leaves no record behind.
    const before = store.records(requests).length;
    const form = { ...formFor('enterTimeOffRequest', first, last), ...changes };
    expect(ask('saveTimeOffRequest', form).message).toMatch(message);
    expect(store.records(requests)).toHaveLength(before);
  });

  it('that a supervisor enters belongs to the employee', () => {
    // Maya opens the form and the supervisor only saves it. Finding the request in Maya's list
    // shows that the owner comes from the form and not from the caller.
    const form = formFor('enterTimeOffRequest', 5);
    expect(ask('saveTimeOffRequest', form, 'grace.lindt').message).toBe('');
    expect(requestOf(listed()[0])?.startCalendarStartDateStr).toBe(day(5));
  });

  it('brings somebody from another store to that of the supervisor, for a gig only', () => {
    // Both saves get the same employee and store, so the different outcome can only come from the
    // kind of request.
    const forNoor = { selectedFocusIndivId: 5009, toStoreId: 118 };
    const gig = formFor('enterGigRequest', 5);
    const timeOff = formFor('enterTimeOffRequest', 5);
    expect(ask('saveGigRequest', { ...gig, ...forNoor }, 'grace.lindt').message).toBe('');
    expect(ask('saveTimeOffRequest', { ...timeOff, ...forNoor }, 'grace.lindt').message).not.toBe(
      '',
    );
  });
});

it('lists by type, status, side and period', () => {
  const types = (query: RequestListData) =>
    listed(query).map((item) => requestOf(item)?.requestTypeDesc);
  expect(types({ requestTypeIds: [13, 17] })).toEqual(['Swap', 'Vacation']);
  expect(types({ statusIds: [2] })).toEqual(['Time Off']);
  // These are the three samples addressed to Maya. The share request that she has sent herself
  // must stay out.
  expect(types({ requestFrom: 2 })).toEqual(['Swap', 'Schedule Edit', 'Share Schedule']);
  expect(types({ requestFrom: 1, startDate: day(12), endDate: day(12) })).toContain('Vacation');
  // By the date of sending, a period from day 12 on is empty, because every sample was sent before
  // today.
  expect(types({ startDate: day(12), viewByDate: 2 })).toEqual([]);
});

describe('a request between colleagues', () => {
  it('is answered once, by the one who is asked, and a swap then waits for the supervisor', () => {
    // Ana has made this swap and Luis has no part in it, so both are refused. Maya's answer moves
    // the status from PA to P, after which even she cannot answer again.
    const swap = { paramLong1: sample('Swap').id };
    expect(ask('acceptScheduleRequest', swap, 'ana.ruiz').message).not.toBe('');
    expect(ask('acceptScheduleRequest', swap, 'luis.herrera').message).not.toBe('');
    expect(ask('acceptScheduleRequest', swap).message).toBe('');
    expect(ask('denyScheduleRequest', swap).message).toMatch(/no longer pending/);
    expect(listed({ requestTypeIds: [17] }, 'ana.ruiz')).toMatchObject([
      { requestSource: 1, mrequest: { requestStatusCode: 'P' } },
    ]);
  });

  it('shares the schedule, or changes the shift, when it is accepted', () => {
    ask('acceptScheduleShareRequest', { paramLong1: sample('ShareSchedule').id });
    expect(store.records(shares).filter(({ viewer }) => viewer === 'tom.wagner')).toEqual([
      { owner: MAYA, viewer: 'tom.wagner', granted: true },
    ]);
    // The sample's otherShift is the same shift with its end an hour later, so the stored shift
    // must take over that end. This operation expects the id inside credential, unlike the share
    // request above.
    const { id, shift, otherShift } = sample('ScheduleEdit');
    ask('acceptScheduleEditRequest', { credential: { paramLong1: id } });
    expect(findShift(store, shift?.id)?.end).toBe(otherShift?.end);
  });
});

it('takes the surrender of a night shift once, and only within its hours', () => {
  // Searches for a shift that ends after midnight, which shows as an end above 24.
  const night = [3, 4, 5, 6, 7, 8, 9, 10, 16]
    .flatMap((fromToday) => shiftsOf(store, person(MAYA), store.day(fromToday)))
    .find(({ end }) => end > 24);
  const credential = { paramLong1: night?.id };
  const entered = ask<SurrenderRequestData>('enterCreateNewSurrenderRequest', credential);
  const form = { ...entered, credential };
  // Only the start hour is altered, so the refusal must come from leaving the shift. It must also
  // store nothing, or the valid save that follows would be refused as a repeat.
  const early = { ...form, startOffsetTool: { ...form.startOffsetTool, offsetHour: 9 } };
  expect(ask('saveCreateNewSurrenderRequest', early).message).toMatch(/within the shift/);
  expect(ask('saveCreateNewSurrenderRequest', form).message).toBe('');
  // 30.5 is half past six on the next morning, counted on from the day on which the shift starts.
  expect(sample('Relinquish').otherShift).toMatchObject({ start: 22, end: 30.5 });
  expect(ask('saveCreateNewSurrenderRequest', form).message).toMatch(/already/);
});

it('tells its names in the language of the caller, and typed texts as they are', () => {
  const luis = 'luis.herrera';
  expect(listed({}, luis).map((item) => requestOf(item))).toMatchObject([
    { requestTypeDesc: 'Permiso', requestStatusDesc: 'Pendiente', reasonDesc: 'Escuela' },
  ]);
  // The comment is chosen to equal a reason's English name. It must stay as typed while the label
  // of that reason is translated.
  const form = { ...ask('enterTimeOffRequest', {}, luis), logContent: 'School' };
  expect(ask('refreshAfterStartEndDateChanged', form, luis)).toMatchObject({
    reasonItems: expect.arrayContaining([{ value: 3, label: 'Escuela' }]),
    logContent: 'School',
  });
});
