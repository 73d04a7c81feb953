/*
 * Holds the ids, names and choices with which requests are shown and filtered, and the lookups
 * over them. `typeChoices` turns request types into ids for the app, and `formTypeOf` leads back
 * from an id to a type. The lookups convert the incoming id to a number, so '3' and 3 find the
 * same entry. An unknown id is no error: it gives undefined, or an empty text from `labelOf`.
 */
import { RequestTypeCode } from '@app/domain/requests/request-list';
import type { Choice } from '@app/domain/session/choice';
import type { RequestType, Status } from './requests';

/* The names and choices in the requests of this company. */

export const TYPE_IDS: Record<RequestType, number> = { ...RequestTypeCode, ScheduleEdit: 23 };

/**
 * The shown name can differ from the key, as with 'Vacation' for `PTO` or 'Flex' for `Gig`, so
 * code should compare keys and not names.
 */
export const TYPE_NAMES: Record<RequestType, string> = {
  TimeOff: 'Time Off',
  PTO: 'Vacation',
  PersonalDay: 'Personal Day',
  Availability: 'Availability',
  MissingPunch: 'Missing Punch',
  Benefit: 'Benefit',
  AdditionalWork: 'Additional Work',
  Gig: 'Flex',
  Relinquish: 'Surrender',
  ShiftBid: 'Bid',
  Swap: 'Swap',
  Replace: 'Replace',
  ShareSchedule: 'Share Schedule',
  ScheduleEdit: 'Schedule Edit',
  AddRole: 'Add Role',
};

/** The kinds that begin with the request form. */
export const FORM_TYPES: readonly RequestType[] = [
  'TimeOff',
  'PTO',
  'PersonalDay',
  'Availability',
  'MissingPunch',
  'Benefit',
  'AdditionalWork',
  'Gig',
];

/**
 * Each of these is also in `FORM_TYPES`.
 */
export const ABSENCES: readonly RequestType[] = ['TimeOff', 'PTO', 'PersonalDay', 'Benefit'];

/** The `id` is what filters send. */
export const STATUSES: Record<Status, { id: number; name: string }> = {
  PA: { id: 3, name: 'Pending' },
  P: { id: 3, name: 'Pending' },
  A: { id: 1, name: 'Approved' },
  D: { id: 2, name: 'Denied' },
  C: { id: 4, name: 'Cancelled' },
};

/**
 * The ids by which a request names the benefit that pays for it; `balancesOf` compares `payTypeId`
 * with them. They are separate from `TYPE_IDS`, although `PersonalDay` occurs in both.
 */
export const PayType = { Vacation: 1, Sick: 2, PersonalDay: 3, Bereavement: 4 } as const;

/** The hours of a year, and the steps in which they are taken: 0 in days, 1 in hours, 2 in quarter hours. */
export const PAY_TYPES = [
  { id: PayType.Vacation, name: 'Vacation', earned: 80, taken: 28, timeLevel: 2 },
  { id: PayType.Sick, name: 'Sick leave', earned: 40, taken: 8, timeLevel: 1 },
  { id: PayType.PersonalDay, name: 'Personal days', earned: 24, taken: 8, timeLevel: 0 },
  { id: PayType.Bereavement, name: 'Bereavement', earned: 24, taken: 0, timeLevel: 0 },
];

/**
 * An id is just the position in the list: 'Family' is 1 and 'Travel' is 4. New labels belong at
 * the end, or ids already stored in requests would point to other reasons.
 */
export const REASONS = numbered('Family', 'Medical appointment', 'School', 'Travel', 'Personal');
export const PUNCH_REASONS = numbered('Forgot to punch', 'Clock out of order', 'Worked off site');
export const TA_REASON_CODES = numbered('Planned absence', 'Unplanned absence');
export const LABOR_TASKS = numbered('Stocking', 'Customer service', 'Cleaning');
export const PUNCH_TYPES = numbered('Clock In', 'Meal Start', 'Meal End', 'Clock Out');

/**
 * Both lists count from 1, so a reason id means nothing without the type: 1 is 'Forgot to punch'
 * for a missing punch and 'Family' otherwise.
 */
export function reasonsFor(type: RequestType): Choice[] {
  return type === 'MissingPunch' ? PUNCH_REASONS : REASONS;
}

export function typeChoices(types: readonly RequestType[]): Choice[] {
  return types.map((type) => ({ value: TYPE_IDS[type], label: TYPE_NAMES[type] }));
}

/**
 * Kinds outside `FORM_TYPES` are not found even though they have an id, so a swap gives undefined.
 */
export function formTypeOf(typeId: unknown): RequestType | undefined {
  return FORM_TYPES.find((type) => TYPE_IDS[type] === Number(typeId));
}

/**
 * Null becomes 0, which no benefit has as its id, so it gives undefined.
 */
export function payTypeOf(id: unknown) {
  return PAY_TYPES.find((payType) => payType.id === Number(id));
}

export function labelOf(items: readonly Choice[], id: unknown): string {
  return items.find(({ value }) => value === Number(id))?.label ?? '';
}

/**
 * Must stay a function declaration: it is hoisted, and the constants above call it while the
 * module loads.
 */
export function numbered(...labels: string[]): Choice[] {
  return labels.map((label, index) => ({ value: index + 1, label }));
}
