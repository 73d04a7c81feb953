/*
 * Turns a request and its detail into labelled lines of text. requestRows fixes the order and asks
 * one helper for each kind of content: some are chosen by the shown type or subtype, others add
 * rows whenever their part of the detail is filled in. Helpers may return rows without lines,
 * because row reduces missing, false and blank values to nothing and requestRows drops the empty
 * rows at the end. A new value therefore needs no check of its own as long as it passes through
 * row.
 */
import { formatDateWithFormat, shortTime } from '@app/common/dates/display';
import { isValidDate, parseDateTime } from '@app/common/dates/reading';
import { monthAndDayPattern } from '@app/common/locale-formats';
import { getItemsByIds, getItemsJoinName, isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { rangeText } from '@app/domain/requests/range-text';
import { RequestTypeCode as Type } from '@app/domain/requests/request-list';
import { timeRange } from '@app/domain/schedule/shift-lines';
import { paidHoursText } from './paid-hours';
import type { EasRequest, RequestDetail, RequestedDay, ShownType } from './request-detail';

/** A label with its values, one to a line. */
export interface RequestRow {
  /** A text key, or a finished text. */
  label: string;
  lines: string[];
  /** The pipe that formats each line. */
  pipe?: 'dateweekwithoutyear' | 'datetimewithweek' | 'datetime';
}

export const LABOR_TASKS = 'schedule.storeSchedules.LaborTaskAssignment';

/** Types of requests that have a deadline for the decision. */
const WITH_DEADLINE: readonly number[] = [
  Type.TimeOff,
  Type.Availability,
  Type.PTO,
  Type.PersonalDay,
];
/**
 * Plain time off is absent on purpose: absenceRows shows it by its times, unless
 * timeOffWithBenefit makes it paid too.
 */
const PAID: readonly number[] = [Type.PTO, Type.PersonalDay, Type.Benefit];

/** Everything known about a request, in the order in which supervisors decide: who, what, when, how long, why. */
export function requestRows(
  request: EasRequest,
  detail: RequestDetail,
  { id, name }: ShownType,
): RequestRow[] {
  const { associateName, displayName, orgName, positionName } = request;
  // For the other types the null leaves the deadline row without lines, so it disappears.
  const deadline = WITH_DEADLINE.includes(id) ? request.actionByDateStr : null;
  // An exchange names its people in rows of its own, so the employee row is given false for it and
  // drops out.
  return [
    row(
      'schedule.storeSchedules.Employee',
      !detail.mEasReplaceShiftRequest && (associateName || displayName),
    ),
    row('ManageTor.RequestOrgPosition', [orgName, positionName].filter(Boolean).join(' / ')),
    row('schedule.RequestType', name),
    row('common.startDate', request.startCalendarStartDateStr, 'dateweekwithoutyear'),
    row('common.endDate', request.endCalendarStartDateStr, 'dateweekwithoutyear'),
    ...(isGig(request) ? gigRows(request) : []),
    ...(PAID.includes(id) || id === Type.TimeOff ? absenceRows(request, detail, id) : []),
    ...(id === Type.Availability ? availabilityRows(request) : []),
    ...exchangeRows(detail),
    ...surrenderRows(detail),
    ...additionalWorkRows(detail),
    ...punchRows(detail),
    row('schedule.timeoff.ReasonCode', request.reasonDesc || request.reasonCodeDesc),
    row('schedule.timeoff.rotation', request.rotationDescriptionStr),
    row('schedule.personalDay.ActionbyDateTime', deadline, 'datetimewithweek'),
    row('supervisor.supRequestView.RequestTime', request.submitDateStr, 'datetimewithweek'),
    row('ManageTor.RequestID', request.requestId),
  ].filter(({ lines }) => lines.length > 0);
}

/** Creates a row without blank or false values. A row without lines is not displayed. */
export function row(label: string, values: unknown, pipe?: RequestRow['pipe']): RequestRow {
  // The number 0 is kept as "0", whereas null, undefined, false and empty text become blank and
  // are filtered out. A list gives one line for each item, so [' 8 h', ''] ends as the single line
  // "8 h".
  const lines = [values].flat().map((value) => String(value || (value === 0 ? value : '')).trim());
  return { label, lines: lines.filter(Boolean), pipe };
}

/**
 * The subtype decides, not the type, so a gig gets these rows in addition to those of its type.
 */
export function isGig({ requestSubTypeId }: EasRequest): boolean {
  return isSameValue(requestSubTypeId, Type.Gig);
}

function gigRows({ toStoreName, toDeptName, ...request }: EasRequest): RequestRow[] {
  const tasks = getItemsByIds(request.laborTaskList, request.toEjcIdList ?? []);
  return [
    row('supervisor.ta.Store', toStoreName),
    row('schedule.storeSchedules.Dept', toDeptName),
    row(LABOR_TASKS, getItemsJoinName(tasks)),
    row('schedule.personalDay.ActionbyDateTime', request.actionDate, 'datetime'),
  ];
}

/**
 * typeId is the shown type, not the one in the request: time off with timeOffWithPto arrives here
 * as PTO and so counts as paid.
 */
function absenceRows(request: EasRequest, detail: RequestDetail, typeId: number): RequestRow[] {
  const isPaid = PAID.includes(typeId) || !!request.timeOffWithBenefit;
  // An empty total in the request gives way to the one in the detail. If both are empty,
  // totalRequestHours is used below, where a numeric 0 still reads "0".
  const total = [request, detail].map((one) => one.totalRequestHoursShowStr).find(Boolean);
  // The position ties a day to its benefit details, so the days must not be filtered or sorted
  // before this step. A paid Monday of 7.5 hours gives "Monday 7h 30m", followed by the benefit
  // lines for that day.
  const lines = daysOf(request).flatMap((day, position) => [
    [weekdayOf(day), isPaid ? paidHoursText(day) : spanOf(day)].filter(Boolean).join(' '),
    ...(isPaid ? benefitLines(request, detail, position) : []),
  ]);
  return [
    row('ManageTor.RequestDays', request.clearData ? [] : lines),
    row('schedule.timeoff.RemovePrevTimeOff', request.clearData && text('common.yes')),
    row('supervisor.supRequestView.TotalHours', isPaid && (total || request.totalRequestHours)),
    row('supervisor.supRequestView.PayType', isPaid && request.payTypeName),
    row('ManageTor.BenefitBalance', balanceLines(request, detail)),
  ];
}

function availabilityRows(request: EasRequest): RequestRow[] {
  // A removal shows nothing but its notice, even if the request still carries times.
  if (request.clearData) {
    return [row('schedule.availability.RemovePrevAvailability', text('common.yes'))];
  }
  // Days without ranges are dropped first; otherwise they would appear as a bare weekday.
  const available = (request.requestTimeDetailList ?? [])
    .filter(({ detailList }) => detailList?.length)
    .map((day) => {
      // Within this callback timeRange is the text of one range and hides the imported function of
      // that name.
      const times = day.detailList?.map((timeRange) => rangeText({ timeRange })) ?? [];
      return `${weekdayOf(day)} ${times.join(', ')}`;
    });
  const lasting = (duration?: string | null) =>
    duration ? `${text('supervisor.supRequestView.Duration')}: ${duration}` : '';
  const pto = text('supervisor.supRequestView.PTO');
  const hours = text('supervisor.supRequestView.Hours');
  // A day can give two lines: its times with their duration, and its paid hours. The empty text
  // for a day without paid hours is dropped by row.
  const preferred = (request.mTransientRequestPreferList ?? []).flatMap((day) => [
    [weekdayOf(day), spanOf(day), lasting(day.transientDurationStr)].filter(Boolean).join(' '),
    day.ptoHours ? `${pto}: ${day.ptoHours} ${hours}` : '',
  ]);
  return [
    row('supervisor.calendarView.AvailableTime', available),
    row('supervisor.supRequestView.PreferredAvailability', preferred),
  ];
}

function exchangeRows({ mEasReplaceShiftRequest: exchange }: RequestDetail): RequestRow[] {
  if (!exchange) return [];
  // The type is read from the exchange itself, not from the shown type.
  const isSwap = isSameValue(exchange.requestTypeId, Type.Swap);
  // Joins only the ends that are present, so a missing date leaves no dangling dash.
  const span = (...ends: (string | undefined)[]) => ends.filter(Boolean).join(' - ');
  const other = isSwap && span(exchange.swapStartDateStr, exchange.swapEndDateStr);
  // Two rows share the label for the schedule. Only their order tells whose shift each one is, so
  // each must stay below its person.
  return [
    row('supervisor.supRequestView.Applicant', exchange.associateName),
    row('supervisor.supRequestView.Schedule', span(exchange.startDateStr, exchange.endDateStr)),
    row('supervisor.supRequestView.ApplyFor', exchange.newTakerHrName),
    row('supervisor.supRequestView.Schedule', other),
  ];
}

function surrenderRows({ mSurrenderRequest: surrender }: RequestDetail): RequestRow[] {
  // Without a list of shifts even the times and the reason stay hidden; an empty list still shows
  // them.
  if (!surrender?.transientScheduleEjcList) return [];
  // Unless the pay type is to be shown, both names are undefined and their rows disappear
  // together.
  const { payTypeName, taReasonCodeName } = surrender.isNeedShowPayType ? surrender : {};
  return [
    ...surrender.transientScheduleEjcList.flatMap((shift) => [
      row('supervisor.supRequestView.Department', shift.deptName),
      row('supervisor.supRequestView.LaborTask', shift.ejcName),
      row('supervisor.supRequestView.ScheduleDate', surrender.startDate, 'dateweekwithoutyear'),
      row(
        'supervisor.supRequestView.StartEnd',
        timeRange(shift.startOffsetStr ?? '', shift.endOffsetStr ?? ''),
      ),
    ]),
    row(
      'supervisor.supRequestView.SurrenderStart',
      surrender.surrenderStartTimeStr,
      'datetimewithweek',
    ),
    row(
      'supervisor.supRequestView.SurrenderEnd',
      surrender.surrenderEndTimeStr,
      'datetimewithweek',
    ),
    row('schedule.newSurrenderRequest.ReplacePayType', payTypeName),
    row('schedule.newSurrenderRequest.ReasonCode', taReasonCodeName),
  ];
}

function additionalWorkRows({ mEaaRequestAddWork: work }: RequestDetail): RequestRow[] {
  const ignores = work?.canOutofAvailability;
  // A boolean has to become a word before it reaches row, which would drop false and so hide a
  // "no". A text is shown as it came, and a missing value gives no row.
  const shown = typeof ignores === 'boolean' ? text(ignores ? 'common.yes' : 'common.no') : ignores;
  return [
    row('supervisor.supRequestView.IgnoreExistingAvailability', shown),
    row('supervisor.supRequestView.CanWorkOn', work?.transientSelectDayStr),
  ];
}

function punchRows({ mPunchUnitList }: RequestDetail): RequestRow[] {
  // The two words serve as prefixes of the lines and, joined, as the finished label of the row.
  const planned = text('supervisor.supRequestView.Schedule');
  const actual = text('supervisor.supRequestView.Actual');
  // Each punch gives up to three lines. A missing time leaves an empty value, which row removes.
  const lines = (mPunchUnitList ?? []).flatMap((punch) => [
    punch.punchTypeName,
    punch.scheduleTimeStr && `${planned}: ${dayAndTime(punch.scheduleTimeStr)}`,
    punch.punchTimeStr && `${actual}: ${dayAndTime(punch.punchTimeStr)}`,
  ]);
  return [row(`${planned} / ${actual}`, lines)];
}

/** The requested days. Portals fill in one of two lists. */
function daysOf({ mTransientRequestTimeOffList, requestDayList }: EasRequest): RequestedDay[] {
  // The length is tested because an empty first list must not hide a filled second one.
  return [mTransientRequestTimeOffList, requestDayList].find((days) => days?.length) ?? [];
}

/** What is left of the benefits, or else how each day would be paid. */
function balanceLines(request: EasRequest, detail: RequestDetail): string[] {
  // row is used only to trim the balance and drop blanks, so its label doesn't matter. The
  // request's balance wins if a line of it remains, then the detail's; with neither, the default
  // is an empty list.
  const [known = []] = [request.benefitBlanance, detail.benefitBlanance]
    .map((balance) => row('', balance).lines)
    .filter(({ length }) => length);
  // For paid days benefitLines puts the details next to each day, so they are listed here only if
  // the request has no days.
  if (known.length || daysOf(request).length) return known;
  const details = request.requestBenefitDetailList ?? detail.requestBenefitDetailList ?? [];
  return details.flatMap(({ detailList }) => detailList ?? []);
}

/**
 * Details are matched to days by index alone: entry 2 belongs to the third day of daysOf. A day
 * without an entry gets no lines. The detail's list is used only if the request's is null or
 * undefined, not if it is empty.
 */
function benefitLines(request: EasRequest, detail: RequestDetail, position: number): string[] {
  const days = request.requestBenefitDetailList ?? detail.requestBenefitDetailList;
  return days?.[position]?.detailList ?? [];
}

/** "12/25 3:30p" */
function dayAndTime(written: string): string {
  const date = parseDateTime(written);
  // A text that can't be read as a date is shown as written.
  if (!isValidDate(date)) return written;
  return `${formatDateWithFormat(date, monthAndDayPattern())} ${shortTime(date)}`;
}

/**
 * An empty first name falls through to the second, and a day without either gives an empty text,
 * which most callers filter out before joining.
 */
function weekdayOf({ dayOfWeekOfDayOfWeek, dayName }: RequestedDay): string {
  return dayOfWeekOfDayOfWeek || dayName || '';
}

/**
 * Both callers filter out an empty result, so a day without times adds no stray space.
 */
function spanOf({ transientFromTimeStr, transientToTimeStr }: RequestedDay): string {
  return timeRange(transientFromTimeStr ?? '', transientToTimeStr ?? '');
}
