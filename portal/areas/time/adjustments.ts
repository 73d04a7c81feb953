/*
 * Adds, changes and deletes adjustments to a person's pay and values them in hours and dollars.
 * Input for adding and changing passes through entriesOf, which throws Refused before anything is
 * stored. Adding checks the chosen day first, while opening, changing and deleting an existing
 * adjustment start with findOpen. Each of the three changes ends with an audit entry. Deleted
 * adjustments stay in the shared list and only carry a flag.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { AdjustmentData, ProposedAmount } from '@app/domain/time/adjustment';
import type { TaFilterData } from '@app/domain/time/timesheet-filter';
import { DONE, type LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';
import {
  dayNumber,
  HOURLY_RATE,
  mondayOf,
  paidHours,
  shiftsOf,
  weekFrom,
} from '../schedule/shifts';
import { audit, AUDIT_REASONS } from './audit-trail';
import {
  type Charge,
  chargeFault,
  chargeStores,
  departmentsOf,
  jobCodesOf,
  PAY_TYPES,
  usualCharge,
  VACATION,
} from './charges';
import { dayOf, employeeOf, mustBeOpen, type PersonDay, Refused } from './supervision';

const CODES: Choice[] = [
  { value: 1, label: 'Correction' },
  { value: 2, label: 'Retro pay' },
  { value: 3, label: 'Allowance' },
];
/**
 * Limits for pay types counted in hours. Other units have no upper limit in entriesOf.
 */
const MAX_HOURS = { day: 24, week: 80 };
/** The pay for one of each unit. */
const RATES: Partial<Record<string, number>> = {
  Hours: HOURLY_RATE,
  Dollars: 1,
  Units: 0.67,
  Days: 8 * HOURLY_RATE,
};

export interface Adjustment extends PersonDay {
  id: number;
  code: number;
  /**
   * A weekly adjustment still belongs to a single date, but is entered under the higher limit.
   */
  weekly: boolean;
  charge: Charge;
  amount: number;
  /**
   * Null if no audit reason was chosen.
   */
  reason: number | null;
  isDeleted?: boolean;
}

function adjustments(store: Store): Adjustment[] {
  const person = store.person('priya.nair') as Person;
  const charge = { ...usualCharge(person), payType: 5 };
  return [
    { id: 801, person, date: store.day(-1), code: 3, weekly: false, charge, amount: 24, reason: 4 },
  ];
}

/** All adjustments of a day, including deleted ones. */
export function adjustmentsOf(store: Store, { person, date }: PersonDay): Adjustment[] {
  // Dates are compared as numbers, because === on two Date objects compares identity. Both must
  // stand for the same instant, not just the same day.
  return store
    .records(adjustments)
    .filter((one) => one.person.id === person.id && +one.date === +date);
}

export function currentAdjustments(store: Store, day: PersonDay): Adjustment[] {
  return adjustmentsOf(store, day).filter(({ isDeleted }) => !isDeleted);
}

/**
 * The description of a pay type serves as its unit and as the key into RATES. Ten Units are worth
 * about 6.70 dollars and no hours. An unknown pay type or unit is worth 0 dollars.
 */
export function worthOf({ charge, amount }: Adjustment) {
  const { label = '', description = '' } =
    PAY_TYPES.find(({ value }) => value === charge.payType) ?? {};
  return {
    payType: label,
    unit: description,
    hours: description === 'Hours' ? amount : 0,
    dollars: amount * (RATES[description] ?? 0),
  };
}

/**
 * For 2.5 weekly hours this gives the label of the pay type and then "2.50 hours (weekly)". Audit
 * entries receive the finished text, so it does not follow later changes.
 */
export function adjustmentText(adjustment: Adjustment): string {
  const { payType, unit } = worthOf(adjustment);
  return `${payType} ${adjustment.amount.toFixed(2)} ${unit.toLowerCase()}${adjustment.weekly ? ' (weekly)' : ''}`;
}

export function initAdjustment(
  { selectedAssociateId }: TaFilterData,
  context: LoggedInContext,
): AdjustmentData {
  const person = employeeOf(context, selectedAssociateId);
  // The pay type of the usual charge is blanked again, so it has to be chosen. The place and the
  // job code stay filled in.
  return {
    ...formOf(context.store, person, usualCharge(person)),
    payTypeId: null,
    hour: null,
    weekly: null,
  };
}

/** Proposes the scheduled hours for vacation. */
export function proposeAmount(data: AdjustmentData, context: LoggedInContext): ProposedAmount {
  // Other pay types and a missing day get no proposal.
  if (Number(data.payTypeId) !== VACATION || !data.selectDayId)
    return { message: '', autoPopulate: false };
  const { person, date } = dayOf(context, data.associateId, data.selectDayId);
  // A weekly proposal covers the week from its Monday, whichever day was chosen. Without shifts
  // the sum is 0.
  const days = data.weekly ? weekFrom(mondayOf(date)) : [date];
  const shifts = days.flatMap((day) => shiftsOf(context.store, person, day));
  return {
    message: '',
    autoPopulate: true,
    scheduledHours: shifts.reduce((sum, shift) => sum + paidHours(context.store, shift), 0),
  };
}

export function addAdjustment(data: AdjustmentData, context: LoggedInContext): PortalReply {
  const all = context.store.records(adjustments);
  const day = dayOf(context, data.associateId, data.selectDayId);
  mustBeOpen(context.store, day.date);
  // The form starts with null here, so the value is made a plain boolean for both the limit and
  // the stored record.
  const weekly = !!data.weekly;
  // The new id counts on from the length of the list: with one entry it is 802. This needs deleted
  // entries to stay in the list.
  const added = {
    ...day,
    id: 801 + all.length,
    weekly,
    ...entriesOf(context.store, { ...data, weekly }),
  };
  all.push(added);
  audit(context, added, {
    action: 'Adjustment added',
    modifiedValue: adjustmentText(added),
    reasonId: added.reason,
  });
  return DONE;
}

export function enterAdjustment(
  { paramLong1 }: Credential,
  context: LoggedInContext,
): AdjustmentData {
  // Opening the form already runs the checks for changing, so an adjustment that cannot be edited
  // is refused before anything is typed.
  const { id, person, date, code, weekly, charge, amount, reason } = findOpen(context, paramLong1);
  return {
    ...formOf(context.store, person, charge),
    adjustmentId: id,
    adjustmentCodeId: code,
    selectDayId: dayNumber(date),
    weekly,
    hour: amount,
    auditReasonCodeId: reason,
  };
}

export function changeAdjustment(data: AdjustmentData, context: LoggedInContext): PortalReply {
  const adjustment = findOpen(context, data.adjustmentId);
  // Has to be taken before the assignment, which overwrites the values the text is made from.
  const previousValue = adjustmentText(adjustment);
  // Replaces code, charge, amount and reason. Person, date and the weekly flag stay as they were.
  Object.assign(adjustment, entriesOf(context.store, data));
  audit(context, adjustment, {
    action: 'Adjustment changed',
    previousValue,
    modifiedValue: adjustmentText(adjustment),
    reasonId: adjustment.reason,
  });
  return DONE;
}

export function deleteAdjustment(
  { paramLong1 }: Credential,
  context: LoggedInContext,
): PortalReply {
  const adjustment = findOpen(context, paramLong1);
  // The record is kept, so adjustmentsOf still lists it, while currentAdjustments and findOpen
  // treat it as gone.
  adjustment.isDeleted = true;
  audit(context, adjustment, {
    action: 'Adjustment deleted',
    previousValue: adjustmentText(adjustment),
  });
  return DONE;
}

function findOpen(context: LoggedInContext, id: unknown): Adjustment {
  const adjustment = context.store.records(adjustments).find((one) => one.id === Number(id));
  // The record has to be found first, because the two checks below use its own person and date. An
  // unknown id and a deleted one get the same message.
  if (!adjustment || adjustment.isDeleted) throw new Refused('This adjustment no longer exists.');
  employeeOf(context, adjustment.person.id);
  mustBeOpen(context.store, adjustment.date);
  return adjustment;
}

/**
 * The lists depend on the charge: departments on its store, job codes on its department. Passing
 * an adjustment's own charge therefore offers choices that fit it.
 */
function formOf(store: Store, person: Person, charge: Charge): AdjustmentData {
  return {
    message: '',
    associateId: person.id,
    adjustmentCodeList: CODES,
    chargeStoreList: chargeStores(store),
    storeId: charge.store,
    chargeDeptList: departmentsOf(store, charge.store),
    deptId: charge.department,
    jobCodeItems: jobCodesOf(store, charge.department),
    jobCodeId: charge.jobCode,
    payTypeList: PAY_TYPES,
    payTypeId: charge.payType,
    auditReasonCodeList: AUDIT_REASONS,
  };
}

function entriesOf(store: Store, data: AdjustmentData) {
  // usualCharge supplies a charge for the chosen place, and the job code and pay type from the
  // form then replace its own.
  const place = usualCharge({ store: Number(data.storeId), department: Number(data.deptId) });
  const charge = { ...place, jobCode: Number(data.jobCodeId), payType: Number(data.payTypeId) };
  const code = Number(data.adjustmentCodeId);
  const amount = Number(data.hour);
  const isHours = PAY_TYPES.find(({ value }) => value === charge.payType)?.description === 'Hours';
  // 30 hours are refused for a day but accepted for a week. The sign does not matter, so -30 is
  // treated like 30.
  const max = MAX_HOURS[data.weekly ? 'week' : 'day'];
  // A check that passes gives a falsy value and lets the next one run, so the first fault is the
  // one reported. Negative amounts are allowed and lower the pay, while 0, Infinity and anything
  // that is not a number are refused.
  const fault =
    (!code && 'Adjustment type is required.') ||
    chargeFault(store, charge) ||
    (!(amount && Number.isFinite(amount)) && 'The amount must be a number other than 0.') ||
    (isHours && Math.abs(amount) > max && `An adjustment cannot be more than ${max} hours.`);
  if (fault) throw new Refused(fault);
  // A missing reason becomes 0 or NaN in the conversion and is stored as null.
  return { code, charge, amount, reason: Number(data.auditReasonCodeId) || null };
}
