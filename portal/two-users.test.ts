/*
 * Plays two users who work on the same record, with the requests of both going through `askPortal`
 * to one `Store`. The entries of `RECORDS` share one pair of tests: the later save replaces the
 * earlier one, and a record that has been ended refuses a save. The tests below them cover records
 * with rules of their own, such as orders, tickets and shifts. Each request logs in anew, so no
 * session carries anything from one step to the next.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { PortalPath } from '@app/domain/portal/services';
import type { ImsTaskRecord } from '@app/domain/production/envelope';
import type { OrderReviewRecord } from '@app/domain/production/orders/review';
import type { SensorEditData } from '@app/domain/sensors/sensor';
import type { TicketQuestionData } from '@app/domain/tickets/ticket';
import { TicketStatus } from '@app/domain/tickets/ticket-status';
import { shiftsOf } from './areas/schedule/shifts';
import { storeTickets } from './areas/tickets/records';
import { workedBy } from './areas/time/punches';
import { type Person, Store } from './store';
import { askPortal } from './test-caller';

type Form = Record<string, unknown>;

/** A record that two users have open at once. */
interface Shared {
  /**
   * The operation that opens the record, and a function that makes its request. It takes the store
   * because an id may have to be looked up in the one of the running test.
   */
  load: [PortalPath, (store: Store) => Form];
  /** The slots name the record in a save too. */
  save: PortalPath;
  /**
   * What the first and the second user change. The two must name different fields: the test shows
   * that the second save also resets the fields of the first.
   */
  changes: [Form, Form];
  /** Ends the record, or removes it. */
  end?: [PortalPath, Form?];
  /**
   * What a save answers after `end`. An entry with `end` needs it, since the fallback, an empty
   * string, matches every message.
   */
  refusal?: RegExp;
}

const GRACE = 'grace.lindt';
const NORA = 'nora.lang';
const TA = '/mobileTaServer';
const NEWS = '/mobileMessageServer';

const RECORDS: Record<string, Shared> = {
  'a pay adjustment': {
    load: [`${TA}/enterAdjustmentEdit`, () => ({ paramLong1: 801 })],
    save: `${TA}/saveAdjustmentEdit`,
    changes: [{ hour: 40 }, { payTypeId: 4, auditReasonCodeId: 2 }],
    end: [`${TA}/deletAdjustmentEdit`],
    refusal: /no longer exists/,
  },
  'the charge of a shift': {
    load: [
      `${TA}/enterChargeandWorkOrgChange`,
      (store) => {
        const priya = store.person('priya.nair') as Person;
        // Searches from yesterday back to four days ago and uses the first entry found. With none
        // in these days, reading `worked[0].id` throws.
        const worked = [-1, -2, -3, -4].flatMap((day) => workedBy(store, priya, store.day(day)));
        return { paramLong1: worked[0].id };
      },
    ],
    save: `${TA}/saveChargeandWorkOrgChange`,
    changes: [{ selectedPayTypeId: 2 }, { selectedWorkStoreId: 134 }],
  },
  'a pending news post': {
    load: [`${NEWS}/loadMessageForMessageBoard`, () => ({ messageId: 907 })],
    save: `${NEWS}/saveMessageForEdit`,
    changes: [{ subject: 'Close the doors' }, { body1: 'Close it.', body2: 'It rings.' }],
    end: [`${NEWS}/approveMessage`, { messageId: 907 }],
    refusal: /approved/,
  },
  'a sensor': {
    load: ['/mobileSensorServer/enterEditSensor', () => ({ paramLong1: 701 })],
    save: '/mobileSensorServer/saveSensor',
    changes: [{ attachmentList: [] }, { selectedMapId: null, activeSelected: false }],
  },
};

let store: Store;
// Records are made once for each store, so a new store gives every test fresh samples and no saves
// of an earlier test.
beforeEach(() => void (store = new Store()));
const ask = <Reply extends object = Form>(path: PortalPath, request: object, login = GRACE) =>
  askPortal<Reply>(store, login, path, request);

describe.each(Object.entries(RECORDS))('%s that two users have open', (_name, record) => {
  // This body runs while the tests are collected, before `beforeEach` has made a store. `slotsOf`
  // may therefore be called only from within a test, as `load` and `save` do.
  const [path, slotsOf] = record.load;
  const load = (login: string) => ask(path, slotsOf(store), login);
  // Sends the complete form, as a client does that does not track changes, and returns the
  // message, which is empty on success.
  const save = (form: Form, login: string) =>
    ask(record.save, { ...form, credential: slotsOf(store) }, login)['message'];

  it('is shown as the colleague has saved it, and replaced by what is sent next', () => {
    const [first, second] = record.changes;
    // Nora opens the record before Grace saves, so her copy keeps the old values.
    const opened = load(NORA);
    expect(save({ ...load(GRACE), ...first }, GRACE)).toBe('');
    expect(load(NORA)).toMatchObject(first);
    expect(save({ ...opened, ...second }, NORA)).toBe('');
    // The fields that Grace changed, with the values of Nora's older copy. Nora's save sends them
    // along, so they go back: the `hour` of the pay adjustment becomes 40 and then what it was,
    // while `payTypeId` becomes 4.
    const unchanged = Object.keys(first).map((field) => [field, opened[field]]);
    expect(load(GRACE)).toMatchObject({ ...Object.fromEntries(unchanged), ...second });
  });

  const { end, refusal } = record;
  // Registers no second test for an entry without `end`, such as the sensor.
  if (!end) return;
  it('is not saved once the colleague has ended it', () => {
    const opened = load(NORA);
    // Without a request of its own, `end` gets the slots that opened the record, as for the pay
    // adjustment.
    const [operation, request = slotsOf(store)] = end;
    ask(operation, request);
    expect(save(opened, NORA)).toMatch(refusal ?? '');
  });
});

it('keeps one open list of production records for each store and kind', () => {
  // `qty` serves as the timestamp too. The second list, with 5 after 12, thus has the lower
  // timestamp and must still replace the first.
  const list = (qty: number): ImsTaskRecord => ({
    name: '',
    type: 1,
    orgId: 118,
    action: 'submit',
    recordList: [
      { itemId: 1, upc: '1', qty, timestamp: qty, extra: { batchProdList: [{ value: qty }] } },
    ],
  });
  const saved = (login: string) =>
    ask<{ list: object[] }>('/mob/item/record/saved', { orgId: 118, surveyType: 1 }, login).list;
  for (const [login, other, qty] of [
    [GRACE, NORA, 12],
    [NORA, GRACE, 5],
  ] as const) {
    ask('/mob/item/record/submit', list(qty), login);
    // `toMatchObject` also compares the length of an array, so a record that was added instead of
    // replaced would fail here.
    expect(saved(other)).toMatchObject([{ qty, extra: { batchProdList: [{ value: qty }] } }]);
  }
  // Grace finalizes, being the default login, and the list is then empty for Nora too.
  ask('/mob/item/record/submit', { ...list(5), action: 'finalize' });
  expect(saved(NORA)).toEqual([]);
});

it('closes an order for everybody once its review is submitted', () => {
  const orders = ask<{ data: { orderNo: number }[] }>('/mob/order/list', { orgId: 118 }).data;
  const [selectedOrder] = orders;
  const review = { orgId: 118, extra: { selectedOrder }, recordList: [{ extra: { itemId: 1 } }] };
  const send = (how: 'save' | 'submit', login: string) =>
    ask(`/mob/order/${how}`, review as unknown as OrderReviewRecord, login)['msg'];
  expect(send('save', GRACE)).toBe('success');
  // Nora reads what Grace has saved: one review, kept for the store and not for its author.
  const saved = ask<{ data: object[] }>('/mob/order/saved', { orgId: 118 }, NORA).data;
  expect(saved).toHaveLength(1);
  expect(send('submit', GRACE)).toBe('success');
  // The same review that was accepted before is now refused, because Grace's submit has closed its
  // order. The refusal is a reply, not an exception.
  expect(send('save', NORA)).toMatch(/transmitted already/);
});

it('names the ticket that somebody else has closed or escalated', () => {
  const ticket = store.records(storeTickets).find(({ status }) => !status);
  const ticketList = [{ ticketId: ticket?.id, selected: true }];
  const open = () =>
    ask<TicketQuestionData>('/mobileTicketsServer/prepareDataForPerformTicket', { ticketList });
  // Opened once and sent unchanged by each `perform`, so the replies differ only through what
  // happens to the ticket in the store.
  const opened = open();
  const perform = () => ask('/mobileTicketsServer/performTicket', opened)['message'];
  expect(perform()).toBe('');
  // `records` returns the live list, so this changes the store's own ticket, in place of a request
  // by a colleague.
  Object.assign(ticket ?? {}, { assignee: store.person('henry.doyle')?.id });
  expect(perform()).toMatch(/#\d+ is assigned to Doyle, Henry/);
  // The assignee from above is still set: a closed ticket is reported as closed, whoever it is
  // assigned to.
  Object.assign(ticket ?? {}, { status: TicketStatus.COMPLETED });
  expect(perform()).toMatch(/#\d+ has been closed/);
  expect(open().actorNodetailIds).toEqual([]);
});

it('keeps a file of a sensor that one user has deleted and the other has kept', () => {
  const path = '/mobileSensorServer/saveSensor';
  const load = () =>
    ask<SensorEditData>('/mobileSensorServer/enterEditSensor', { paramLong1: 701 });
  const opened = load();
  ask(path, { ...opened, attachmentList: [] });
  // Nora's form still lists the file that the save before has removed from the sensor. Her save
  // must bring it back complete, so the removal may not destroy it.
  ask(path, opened, NORA);
  expect(load().attachmentList).toEqual(opened.attachmentList);
});

it('does not put back the labor task of a shift that a colleague has changed', () => {
  const ana = store.person('ana.ruiz') as Person;
  // The first shift found from two to five days ahead.
  const [shift] = [2, 3, 4, 5].flatMap((day) => shiftsOf(store, ana, store.day(day)));
  const credential = { paramLong1: shift.id };
  const path = '/mobileSchedulingServer';
  const view = () => ask(`${path}/viewMasterScheduleForEdit`, credential);
  const edit = () => ask(`${path}/editMasterScheduleTimeRange`, { ...view(), credential });
  // Two forms of the same state: `form` is changed and saved, while `opened` stays as it is and is
  // outdated from then on.
  const opened = edit();
  const form = edit();
  const [work, ...breaks] = form['scheduleLaborTaskList'] as Form[];
  const [, task] = work['ejcItemList'] as { value: number; label: string }[];
  // Copies the first row with another task and leaves the rest alone, so `form` itself is not
  // modified.
  const changed = [{ ...work, selectedEjcIdOnGUI: task.value }, ...breaks];
  const save = (sent: Form) =>
    ask(`${path}/saveMasterScheduleEdit`, { ...sent, credential }, NORA)['message'];
  expect(save({ ...form, scheduleLaborTaskList: changed })).toBe('');
  // Searches the reply as text, so the test does not depend on where the task stands in it.
  expect(JSON.stringify(view())).toContain(`"ejcName":"${task.label}"`);
  // Unlike the records in the table, a shift does not take the last save: the outdated form would
  // restore the former task, so it is refused.
  expect(save(opened)).toMatch(/changed meanwhile/);
});
