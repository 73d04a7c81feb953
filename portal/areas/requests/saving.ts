/*
 * Checks a filled-in form and turns it into a stored request. checkForm only warns, about
 * overlaps, balances or the store of a gig, and changes nothing. saveForm builds the whole request
 * first, then looks for faults in the period and the content, then for an overdrawn balance, and
 * writes to the store only when none of these has returned. It does not repeat the overlap
 * warning, so a caller who wants that must ask checkForm before saving.
 */
import type { OverlapCheckReply, ScheduleRequestData } from '@app/domain/requests/request-form';
import type { CheckedReply } from '@app/domain/schedule/checked-reply';
import { dateText, WRONG_ORDER } from '../../dates';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Person } from '../../store';
import { balanceFor, balanceQuestion, paidHoursOf } from './balances';
import { formTypeOf, payTypeOf, STATUSES, TYPE_NAMES } from './catalogue';
import { employeeOf, NO_EMPLOYEE } from './employee';
import {
  dayIndexOf,
  daysOf,
  HOURS_A_DAY,
  isAbsence,
  MAX_ABSENCE_DAYS,
  overlapping,
  type Period,
  periodOf,
  rowOn,
} from './period';
import { NOT_PENDING } from './records';
import { addRequest, changeRequest, findRequest, type NewRequest, withComment } from './requests';

/** Days from today. Nobody gets the day of the inventory off. */
const INVENTORY_DAY = 20;
/**
 * Counted in whole days from today: an absence that starts today or tomorrow is at short notice,
 * one from the day after tomorrow is not.
 */
const SHORT_NOTICE_DAYS = 2;
/** This store takes colleagues from other stores only at its checkouts. */
const CHECKOUT_ONLY = { store: 134, department: 6 };

/** The fields that come back when a request is opened again. */
const STORED_FIELDS = [
  ...['dayTimeRanges', 'preferDayTimeRanges', 'selectedDayIndexArray', 'clearData'],
  ...['rotationDescriptionStr', 'rotationList', 'rotationNum'],
  ...['additionalHours', 'additionalShifts', 'canOutofAvailability'],
  ...['toStoreId', 'orgIdToAddRole', 'selectedDeptIdList', 'ejcIdList'],
];

/** What the user should know before the request is sent. */
export function checkForm(form: ScheduleRequestData, context: LoggedInContext): OverlapCheckReply {
  const { store, session } = context;
  const employee = employeeOf(form, context);
  if (!employee) return { message: NO_EMPLOYEE };
  const others = overlapping(form, periodOf(form, session.person), store, employee);
  const lines = others.map(({ type, status, start, end }) => {
    // The set merges equal texts, so a request for one day, or one without an end, shows a single
    // date instead of a range.
    const days = new Set([start, end ?? start].map((day) => dateText(day, session.person)));
    return `${TYPE_NAMES[type]}, ${[...days].join(' - ')} (${STATUSES[status].name})`;
  });
  const overlap = ['This request overlaps another one:', ...lines].join('\\n');
  // The heading makes overlap a non-empty text even without overlaps. Testing the first line
  // passes undefined in that case, so checkGig does not take the heading for a warning.
  if (formTypeOf(form.requestTypeId) === 'Gig')
    return checkGig(form, employee, lines[0] && overlap);
  if (!others.length || form.clearData) return { message: '', hasOverlapMessage: false };
  // Without a balance for the chosen pay type, the overlap is still reported, but without the
  // hours left.
  const balance = balanceFor(store, employee, Number(form.payTypeId));
  return {
    message: '',
    hasOverlapMessage: true,
    overlapMessageContent: overlap,
    hasBenefitRequestMessage: !!balance,
    benefitRequestAlertContent: balance && `${balance.code}: ${balance.remaining} hours are left.`,
  };
}

function checkGig(
  form: ScheduleRequestData,
  employee: Person,
  overlap?: string,
): OverlapCheckReply {
  if (Number(form.toStoreId) === employee.store)
    return { errorMsg: 'Please choose another store than your own.' };
  // The overlap goes before the question about the department, and a reply carries only one of
  // them.
  if (overlap) return { alertMessageType: 1, gigConfirmMessage: overlap };
  // One department other than 6 is enough to ask. At store 134, a choice of 6 alone passes, while
  // 6 and 4 leads to the question with 6 as the only department offered. An absent list asks
  // nothing.
  const isElsewhere = form.selectedDeptIdList?.some(
    (id) => Number(id) !== CHECKOUT_ONLY.department,
  );
  if (Number(form.toStoreId) !== CHECKOUT_ONLY.store || !isElsewhere) return { errorMsg: '' };
  return {
    alertMessageType: 2,
    gigConfirmMessage: 'Oak Avenue needs help in Front end only.\\n\\nAsk for that department?',
    gigEffectiveDeptIdList: [CHECKOUT_ONLY.department],
  };
}

/** Saves a new request of the form's kind, or the changes to a pending one. */
export function saveForm(form: ScheduleRequestData, context: LoggedInContext): CheckedReply {
  const { store, session } = context;
  const employee = employeeOf(form, context);
  const type = formTypeOf(form.requestTypeId);
  if (!employee || !type) return refuse(NO_EMPLOYEE);
  // An id that findRequest does not find for the caller leaves edited undefined, and the next line
  // then refuses it like a decided request. It never falls through to adding a new one.
  const edited = form.editingRequestId ? findRequest(form.editingRequestId, context) : undefined;
  if (form.editingRequestId && edited?.status !== 'P') return refuse(NOT_PENDING);

  const period = periodOf(form, session.person);
  // Optional fields are listed even when their value is undefined. changeRequest copies them with
  // Object.assign, so an edit that drops the reason or the pay type really clears the old one. An
  // empty or zero id becomes undefined here.
  const request: NewRequest = {
    type,
    from: employee.login,
    ...period,
    reasonId: Number(form.reasonId) || undefined,
    taReasonCodeId: Number(form.taReasonCodeId) || undefined,
    payTypeId: payTypeOf(form.payTypeId)?.id,
    paidDays: paidDaysOf(form, period),
    messages: withComment(edited, form.logContent),
    entered: Object.fromEntries(
      Object.entries(form).filter(([field]) => STORED_FIELDS.includes(field)),
    ),
  };
  // The first fault found is the only one reported, and the period goes first.
  const fault = periodFault(form, period, context) ?? contentFault(form, request, context);
  if (fault) return refuse(fault);
  const balance = balanceFor(store, employee, request.payTypeId, edited);
  // The question returns before anything is stored. The form comes back with checkPayTypeBalance
  // off once the user agrees, and the save then goes through.
  const question = form.checkPayTypeBalance && balanceQuestion(balance, paidHoursOf(request));
  if (question) return question;

  // This is the only step that writes, so every refusal above leaves the store as it was. The
  // request names no colleague in to, which makes addRequest start it as P.
  if (edited) changeRequest(edited, request);
  else addRequest(store, request);
  // The request is already saved here; the longer message only adds advice and still reports
  // success.
  if (!isAbsence(form) || period.start >= store.day(SHORT_NOTICE_DAYS)) return DONE;
  const message = 'Your request is saved.\\n\\nAt such short notice, please also call the store.';
  return { message, isSaveSuccess: true };
}

function paidDaysOf(form: ScheduleRequestData, period: Period): NewRequest['paidDays'] {
  // A falsy timeLevel other than undefined still means paid time, so only undefined counts as no
  // pay type. Undefined paidDays also differ from a list of zero hours, which contentFault
  // refuses.
  const timeLevel = payTypeOf(form.payTypeId)?.timeLevel;
  if (timeLevel === undefined || form.clearData) return undefined;
  // Without a time level, a day on a selected weekday gets HOURS_A_DAY and any other day gets 0.
  // With one, the hours come from the row of the date, with minutes counted in quarters: 7 and 2
  // make 7.5.
  const hoursOn = (date: Date) => {
    if (!timeLevel) return form.selectedDayIndexArray?.includes(dayIndexOf(date)) ? HOURS_A_DAY : 0;
    const row = rowOn(form, date);
    return Number(row?.ptoOffsetHour ?? 0) + Number(row?.ptoOffsetMinute ?? 0) / 4;
  };
  return daysOf(period).map((date) => ({ date, hours: hoursOn(date) }));
}

function periodFault(form: ScheduleRequestData, period: Period, context: LoggedInContext) {
  const { store, session } = context;
  const { start, end } = period;
  // Written as a negation so that an invalid date is refused as well: comparing it gives false,
  // and start < today would let it pass.
  if (!(start >= store.day(0))) return 'The start date must not be in the past.';
  if (end && end < start) return WRONG_ORDER;
  if (!isAbsence(form)) return undefined;
  // Reached only by absences whose end is not before their start, so the list can be measured and
  // searched for the inventory day.
  const days = daysOf(period);
  if (days.length > MAX_ABSENCE_DAYS)
    return `One request can cover ${MAX_ABSENCE_DAYS} days at most.`;
  // Dates are compared as numbers because two Date objects are never equal by ===. Days 19 to 21
  // are refused since day 20 lies among them, but a Benefit request may include it.
  const inventory = store.day(INVENTORY_DAY);
  if (formTypeOf(form.requestTypeId) === 'Benefit' || !days.some((day) => +day === +inventory))
    return undefined;
  return `No time off can be taken on ${dateText(inventory, session.person)}.\\n\\nIt is inventory day.`;
}

function contentFault(form: ScheduleRequestData, request: NewRequest, context: LoggedInContext) {
  // Only the text 'false' turns the reasons off; a missing setting leaves them required.
  const asksReasons = context.configuration['SHOW_REQUEST_REASON'] !== 'false';
  const { type, reasonId, taReasonCodeId, paidDays } = request;
  // Either field is enough. An empty or missing one counts as not above zero.
  const isMore = Number(form.additionalHours) > 0 || Number(form.additionalShifts) > 0;
  // Pairs of a condition and its message, in the order in which they are reported. Conditions may
  // be any value, and a truthy one marks a fault.
  const faults: [unknown, string][] = [
    [asksReasons && form.isReasonCodeRequired && !reasonId, 'Please select a reason.'],
    [asksReasons && form.taReasonCodeRequired && !taReasonCodeId, 'Please select a reason code.'],
    [paidDays && !paidHoursOf(request), 'Please set the hours of at least one day.'],
    [
      type === 'Availability' && !form.clearData && !form.dayTimeRanges?.length,
      'Please select at least one day.',
    ],
    [type === 'AdditionalWork' && !isMore, 'Please enter the additional hours or shifts.'],
    [
      type === 'AdditionalWork' && !form.selectedDayIndexArray?.length,
      'Please select at least one day.',
    ],
  ];
  return faults.find(([isWrong]) => isWrong)?.[1];
}
