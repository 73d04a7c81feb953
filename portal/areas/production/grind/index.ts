/*
 * Answers the requests of meat grinding from the records that the store keeps in memory. A scanned
 * case waits among the pending entries until its grind is submitted; the submission takes it out
 * and, if it has a status, adds a flat copy to the ground cases, which the primal cut request
 * later finds by store and day. Trim bins are emptied by a submission of their own. Both of these
 * submissions are kept whole through `keep`, and both can open a cleaning task, whose id goes back
 * in the reply.
 */
import { ImsSurveyType, type ImsTaskRecord } from '@app/domain/production/envelope';
import type { GrindLogEntry } from '@app/domain/production/grind/entry';
import type { FollowUp, GrindOperations } from '@app/domain/production/grind/operations';
import { type LoggedInContext, type Operations, SUCCESS } from '../../../operations';
import type { Store } from '../../../store';
import type { TaskKind } from '../../tasks/kinds';
import { check } from '../../tasks/questions';
import { addTask, storeTasks } from '../../tasks/records';
import { caseProducts } from '../case-labels';
import { goods } from '../goods';
import { dayText, grindRecords, trimBins } from './records';

const GRINDERS = [
  { id: 1, name: 'Cutting room grinder' },
  { id: 2, name: 'Service counter grinder' },
];
/** This grinder is for all species, so it is cleaned after every grind. */
const SHARED_GRINDER = 2;

/**
 * The label fields by row. An attribute id is 701 + row * 2 + column, so "Est#" in row 1, column 1
 * gets 704. A third name in a row would take the id of the first name in the next row.
 */
const LAYOUT = [['GTIN'], ['Serial#', 'Est#'], ['Product Name'], ['Pack Date', 'Weight']];

/**
 * Added as a task by `cleaningTask` after a grind on the shared grinder or a grind of trim bins.
 */
const CLEANING: TaskKind = {
  id: 191,
  name: 'Clean and sanitize the grinder',
  description: 'Unplug it before you take the head off.',
  department: 4,
  questions: () => [
    check('Are head, auger, knife and plate washed?'),
    check('Were all parts sanitized and left to dry?'),
  ],
};

export const grind: Operations<GrindOperations> = {
  'grind/grinders': () => ({ ...SUCCESS, list: GRINDERS }),
  'grind/attributes': () => ({
    ...SUCCESS,
    attributes: LAYOUT.flatMap((names, row) =>
      names.map((name, column) => ({ row, column, name, attributeId: 701 + row * 2 + column })),
    ),
  }),
  'item/record/pending-11': pendingOf(ImsSurveyType.grindLog),
  'item/record/pending-15': pendingOf(ImsSurveyType.grindTrimEntries),
  'item/record/submit-auto-11': ({ orgId, type, recordList }, { store }) => {
    // An automatic save carries a single entry here, while the final submission carries a list of
    // them under the same name.
    const entry = recordList[0].extra.grindLogList;
    // The timestamp identifies a case, so a case that is saved again replaces its earlier state.
    // Without this step it would be listed twice.
    dropPending(store, { orgId, type }, [entry]);
    store.records(grindRecords).pending.push({ orgId, type, entry });
    return SUCCESS;
  },
  'item/record/del-cloud-11': (record, { store }) => {
    dropPending(store, record, record.recordList[0].extra.grindLogList);
    return SUCCESS;
  },
  'item/record/savemf': ({ gtin, est, prodName }, { store }) => {
    // The product is changed in place, so later reads of `caseProducts` give the new name and
    // establishment.
    const product = store.records(caseProducts).find((one) => one.gtin === gtin);
    if (!product) return { msg: `No item has the GTIN ${gtin}.` };
    Object.assign(product, { establishment: est, name: prodName });
    return SUCCESS;
  },
  'item/record/submit-11': (record, context) => {
    const { orgId, grinderId, recordList } = record;
    // Checked before anything is dropped or stored, so a refused submission leaves the pending
    // cases as they were.
    if (!GRINDERS.some(({ id }) => id === grinderId)) return { msg: 'Choose a grinder.' };
    const entries = recordList[0].extra.grindLogList;
    // All submitted entries stop being pending, also those without a status, but only entries with
    // a status become ground cases below.
    dropPending(context.store, record, entries);
    context.store
      .records(grindRecords)
      .ground.push(
        ...entries.filter(({ status }) => status).map((entry) => groundCase(orgId, entry)),
      );
    keep(record, context);
    return {
      ...SUCCESS,
      data: grinderId === SHARED_GRINDER ? cleaningTask(orgId, context) : { isJumpCleaning: false },
    };
  },
  'trim-bin/list': ({ orgId }, { store }) => ({ ...SUCCESS, data: binsOf(store, orgId) }),
  'trim-bin/with-items': ({ orgId }, { store }) => ({
    ...SUCCESS,
    data: binsOf(store, orgId).filter(({ weight }) => weight > 0),
  }),
  'item/record/submit-16': (record, context) => {
    // Takes the bins of this store that were asked for and still hold trim.
    const bins = binsOf(context.store, record.orgId).filter(
      ({ id, weight }) => weight > 0 && record.extra.bins.includes(id),
    );
    // One bin that is empty or belongs to another store refuses the whole request before any
    // weight changes. Asking for 301 and 303 at store 118 finds only 301 at the start, because 303
    // holds 0 pounds.
    if (bins.length < record.extra.bins.length)
      return { msg: 'One of these bins has been ground already.' };
    // `filter` copies the array but not the bins, so this empties the stored bins and they drop
    // out of 'trim-bin/with-items'.
    for (const bin of bins) bin.weight = 0;
    return { ...keep(record, context), data: cleaningTask(record.orgId, context) };
  },
  'grind/primals': ({ orgId, itemId, sellDate }, { store }) => {
    // An item whose name does not start with "Ground" still gets a successful reply, with an empty
    // list.
    const isGround = store
      .records(goods)
      .some((item) => item.itemId === itemId && item.name.startsWith('Ground'));
    // Days are compared as text, so `sellDate` must have the form that `dayText` writes, such as
    // 03/05/2026.
    const cases = store
      .records(grindRecords)
      .ground.filter((one) => one.orgId === orgId && dayText(one.groundAt) === sellDate);
    return { ...SUCCESS, data: isGround ? cases : [] };
  },
  'item/record/submit-18': (record, context) =>
    record.recordList.length ? keep(record, context) : { msg: 'The request has no primal cuts.' },
  'item/record/submit-19': keep,
};

/**
 * Has the shape of a handler, so it serves 'item/record/submit-19' directly and ends the other
 * submissions.
 */
function keep(record: ImsTaskRecord, { store }: LoggedInContext) {
  store.records(grindRecords).submitted.push(record);
  return SUCCESS;
}

/**
 * Makes the handler for one kind of pending record. Each case becomes a row of its own, with its
 * entry as JSON text in `extra.value`.
 */
function pendingOf(type: number) {
  return ({ orgId }: { orgId: number }, { store }: LoggedInContext) => {
    const pending = store
      .records(grindRecords)
      .pending.filter((one) => one.orgId === orgId && one.type === type);
    return {
      ...SUCCESS,
      datas: pending.map(({ entry }) => ({
        extra: { value: JSON.stringify({ grindLogList: entry }) },
      })),
    };
  };
}

/**
 * Removes the entries that match in store, kind and timestamp together; the same timestamp in
 * another store or kind stays. The list is replaced and not edited, so read it through
 * `records.pending` again afterwards.
 */
function dropPending(
  store: Store,
  { orgId, type }: { orgId: number; type: number },
  entries: readonly GrindLogEntry[],
): void {
  const records = store.records(grindRecords);
  const named = new Set(entries.map(({ timestamp }) => timestamp));
  records.pending = records.pending.filter(
    (one) => one.orgId !== orgId || one.type !== type || !named.has(one.entry.timestamp),
  );
}

/**
 * Flattens an entry into text fields. The names on the left are matched to the list by position,
 * so both must keep the same order.
 */
function groundCase(
  orgId: number,
  { prodName, gtin, establishmentNumber, lot, date, saveTime }: GrindLogEntry,
) {
  const [primalItemName, code, est, serial, packDate] = [
    prodName,
    gtin,
    establishmentNumber,
    lot,
    date,
  ].map(({ value }) => String(value));
  return { orgId, groundAt: Number(saveTime), primalItemName, gtin: code, est, serial, packDate };
}

/**
 * Converts the store number because the strict comparison would miss one that arrives as text.
 */
function binsOf(store: Store, orgId: number) {
  return store.records(trimBins).filter((bin) => bin.orgId === Number(orgId));
}

/**
 * Opens the cleaning task for this store with the logged-in person as owner, and passes the new
 * task's id on in `paramLong1`.
 */
function cleaningTask(orgId: number, { store, session }: LoggedInContext): FollowUp {
  const { nodeId } = addTask(store.records(storeTasks), {
    kind: CLEANING,
    store: orgId,
    owner: session.person.id,
  });
  return { isJumpCleaning: true, paramLong1: nodeId };
}
