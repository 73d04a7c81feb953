/*
 * Builds the form data for a request at three moments: when it is first opened, after a date or
 * pay type changes, and when a sent request is opened again. Defaults are laid out first, fields
 * particular to the type go over them, and stored values go over both. Each path then runs through
 * `updatedForm`, which recalculates balances, weekdays and hour rows from whatever the form holds
 * by then. Nothing is kept between calls, so a refresh depends wholly on the form that comes in.
 * The rule for cancelling lives here too, because the form has to show whether it applies.
 */
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import type { Choice } from '@app/domain/session/choice';
import { choices } from '../../choices';
import { dateText, dateTimeText } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import { type Person, STORE_LEVEL } from '../../store';
import { storeRanges, WEEKDAYS } from '../schedule/ranges';
import { balanceFor, balancesOf, paidHoursOf } from './balances';
import {
  ABSENCES,
  numbered,
  PAY_TYPES,
  PayType,
  payTypeOf,
  PUNCH_TYPES,
  reasonsFor,
  TA_REASON_CODES,
  TYPE_IDS,
  TYPE_NAMES,
} from './catalogue';
import { employeeOf, NO_EMPLOYEE } from './employee';
import { hourRow, withPeriod } from './period';
import { actionBy, messagesOf, statusOf } from './records';
import type { RequestType, SampleRequest } from './requests';

const ROTATION_WEEKS = [1, 2, 3, 4];
/**
 * Hours are on a 12-hour clock, so hour 5 with `endAP` 1 is 17:00.
 */
const NINE_TO_FIVE = {
  startHour: 9,
  startMinutes: 0,
  startAP: 0,
  endHour: 5,
  endMinutes: 0,
  endAP: 1,
};

/** The empty form of a kind, for the caller or for the employee whom a supervisor has chosen. */
export function newForm(
  type: RequestType,
  context: LoggedInContext,
  employee = context.session.person,
): ScheduleRequestData {
  const { store, session } = context;
  // Dates are written in the caller's format, even if the form is for another employee, because
  // the caller reads them and `withPeriod` parses them with the same person.
  const text = (day: number) => dateText(store.day(day), session.person);
  const weekDayList = WEEKDAYS.map((label, value) => ({ label, value }));
  // `getDay` is 0 on Sunday, so the result runs from 1 to 7 and is never today: Wednesday gives 7
  // - 3 = 4 days, Saturday 1, and Sunday itself 7.
  const nextSunday = 7 - store.day(0).getDay();
  // `ownFields` is spread last so that a type can replace a default. Availability and gig forms
  // start without an end date; the others begin and end on the day a week ahead.
  const form: ScheduleRequestData = {
    requestTypeId: TYPE_IDS[type],
    requestSubTypeId: TYPE_IDS[type],
    vacationMenuName: TYPE_NAMES[type],
    selectedFocusIndivId: employee.id,
    canEdit: true,
    minDate: text(0),
    startDate: text(type === 'Availability' ? nextSunday : 7),
    endDate: type === 'Availability' || type === 'Gig' ? null : text(7),
    reasonItems: reasonsFor(type),
    reasonId: null,
    isReasonCodeRequired: type === 'TimeOff',
    taReasonCodeList: TA_REASON_CODES,
    logContent: '',
    clearData: false,
    checkPayTypeBalance: true,
    rotationNum: 1,
    rotationDescriptionStr: 'Y',
    rotationNumItemList: numbered(...ROTATION_WEEKS.map((n) => (n > 1 ? `${n} Weeks` : '1 Week'))),
    rotationList: ROTATION_WEEKS.map((week) => ({
      weekNumber: `Week ${week}`,
      isApply: true,
      isEffective: week === 1,
    })),
    dayTimeRanges: [],
    preferDayTimeRanges: [],
    inputDayTimeRange: { ...NINE_TO_FIVE, dayIndex: -1 },
    selectedDayIndexArray: [],
    weekDayList,
    hoursList: indexed(Array.from({ length: 13 }, (_, hour) => String(hour))),
    minList: indexed(['00', '15', '30', '45']),
    ...ownFields(type, context, employee),
  };
  // This has to follow `ownFields`, because `withPeriod` makes hour rows only if a pay type is
  // set, and that is where a PTO, personal day or benefit form gets its pay type.
  return updatedForm(form, context, employee);
}

/**
 * The employee is looked up anew from the id in the form, so a refresh for somebody outside the
 * caller's reach is refused rather than filled with that person's balances.
 */
export function refreshForm(form: ScheduleRequestData, context: LoggedInContext) {
  const employee = employeeOf(form, context);
  return employee ? updatedForm(form, context, employee) : refuse(NO_EMPLOYEE);
}

/** Updates what depends on the dates, the pay type and the employee. What the user has typed stays. */
function updatedForm(
  form: ScheduleRequestData,
  context: LoggedInContext,
  employee: Person,
): ScheduleRequestData {
  // Hours claimed are shown as part of those taken: 16 taken and 8 claimed appear as 24.
  const balances = balancesOf(context.store, employee).map((balance) => ({
    code: balance.code,
    earned: balance.earned,
    taken: balance.taken + balance.claimed,
    pending: balance.pending,
    available: balance.remaining,
  }));
  // Without a known pay type the form falls back to time level 1, shows no pay type name and asks
  // for no bereavement reason.
  const payType = payTypeOf(form.payTypeId);
  // The spread comes first so that the fields below replace those the app sent back, such as an
  // old message.
  return {
    ...withPeriod(form, context, employee),
    message: '',
    mBenefitList: balances,
    timeLevel: payType?.timeLevel ?? 1,
    selectedPayTypeShowName: payType?.name,
    taReasonCodeRequired: payType?.id === PayType.Bereavement,
  };
}

/** The form of a request that has been sent. */
export function formOf(request: SampleRequest, context: LoggedInContext): ScheduleRequestData {
  const { store, session } = context;
  const { person } = session;
  const { type, status, start, end, paidDays, payTypeId, entered } = request;
  // Later entries win: defaults, then what the user entered, then the fields of the request
  // itself. `editingRequestId` must be set before `updatedForm` runs, since `overlapping` uses it
  // to leave the request out of its own conflicts. The paid days become hour rows here for a
  // similar reason: `withPeriod` keeps a row it finds for a day, so 4 stored hours stay 4 instead
  // of becoming the default 8.
  const filled: ScheduleRequestData = {
    ...newForm(type, context),
    ...entered,
    editingRequestId: request.id,
    startDate: dateText(start, person),
    endDate: end ? dateText(end, person) : null,
    reasonId: request.reasonId ?? null,
    taReasonCodeId: request.taReasonCodeId ?? null,
    payTypeId,
    ptoHourList: paidDays?.map(({ date, hours }) => hourRow(date, hours, person)),
    selectableDayList: WEEKDAYS.map((label, value) => ({
      label,
      value,
      noSelectionOption: entered?.selectedDayIndexArray?.includes(value) ?? false,
    })),
  };
  const balance = balanceFor(store, person, payTypeId);
  const named = storeRanges('preferred', storeRanges('available', filled));
  // These fields must come after `updatedForm`. It works out `actionDate` as if the request were
  // sent now, and the value below replaces that with one counted from the time it was really sent.
  return {
    ...updatedForm(named, context, person),
    ...statusOf(request),
    canEdit: status === 'P',
    canCancel: canCancel(request, context),
    submitDate: dateTimeText(request.sent, person),
    actionDate: dateTimeText(actionBy(request), person),
    processReason: request.decision?.reason,
    easRequestMsg: messagesOf(request, person),
    escalationList: escalationsOf(request, context),
    totalRequestHoursShowStr: paidDays && `${paidHoursOf(request)} h`,
    balanceDisplayName: balance && `${balance.code}: ${balance.remaining} h`,
  };
}

/** Approved time off, or a gig, can be cancelled until it begins. */
export function canCancel({ type, status, start }: SampleRequest, { store }: LoggedInContext) {
  // The start must be later than `store.day(0)`, so a request that starts on that day no longer
  // qualifies. Both the question and the cancelling itself in `own.ts` rely on this test.
  return status === 'A' && (ABSENCES.includes(type) || type === 'Gig') && start > store.day(0);
}

/**
 * Organisations form a hierarchy in which a store has a parent, so the level has to be checked to
 * keep the others out of the choice.
 */
export function allStores({ store }: LoggedInContext): Choice[] {
  return choices(store.company.orgs.filter(({ level }) => level === STORE_LEVEL));
}

/**
 * The result is spread over the defaults of `newForm`. A type without an entry in the table, such
 * as time off, gets an empty object and keeps those defaults.
 */
function ownFields(
  type: RequestType,
  context: LoggedInContext,
  employee: Person,
): ScheduleRequestData {
  const departments = choices(context.store.company.departments);
  const stores = allStores(context);
  // The gig's target is the first store other than the employee's own, and stays undefined if
  // there is no other.
  const byType: Partial<Record<RequestType, ScheduleRequestData>> = {
    PTO: { payTypeId: PayType.Vacation },
    PersonalDay: { payTypeId: PayType.PersonalDay },
    Benefit: {
      payTypeId: PayType.Sick,
      payTypeItemList: choices(
        PAY_TYPES.filter(({ id }) => id === PayType.Sick || id === PayType.Bereavement),
      ),
      isRequireEmployeeAck: true,
      employeeAckText: 'Benefit hours are paid once approved.\\n\\nYou may be asked for proof.',
    },
    AdditionalWork: { additionalHours: null, additionalShifts: null, canOutofAvailability: false },
    Gig: {
      allStoreList: stores,
      toStoreId: stores.find(({ value }) => value !== employee.store)?.value,
      isShowGigToDeptSelector: true,
      deptList: departments,
      orgIdToAddRole: employee.department,
      selectedDeptIdList: [],
      ejcIdList: [],
    },
    MissingPunch: { punchList: [], punchTypeItems: PUNCH_TYPES, punchOrgItems: departments },
  };
  return byType[type] ?? {};
}

function escalationsOf(request: SampleRequest, { store, session }: LoggedInContext) {
  const district = store.homeOrg(session.person).parent;
  // The manager is the first person assigned to the parent of the caller's home organisation. If
  // nobody is, the form shows no escalation.
  const manager = store.company.people.find(({ org }) => org === district);
  if (!manager) return [];
  return [
    {
      name: 'If nobody decides in time',
      action: 'Notify',
      escalateToRoleType: 'Position',
      escalateToRoleName: 'District manager: ',
      escalateToSupervisorName: manager.name,
      escalateTime: dateTimeText(actionBy(request), session.person),
      processOn: null,
    },
  ];
}

/**
 * Values start at 0, as the hour and minute fields expect: hour 9 has value 9, while minute label
 * 15 has value 1.
 */
function indexed(labels: string[]): Choice[] {
  return labels.map((label, value) => ({ value, label }));
}
