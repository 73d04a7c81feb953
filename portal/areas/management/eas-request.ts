/*
 * Shapes a request into the record that a supervisor's screens show. A common part comes from
 * requestRecord, and absences, availability and gigs add their own fields to it. Two ways of
 * counting weekdays meet here: dates and the rows built here count from Sunday, while the ranges
 * entered in forms count from Monday. The code joins them by weekday name, so an index of one kind
 * must not be used to look up the other.
 */
import { isSameValue } from '@app/common/records';
import type { EasRequest, RequestedDay } from '@app/domain/management/request-detail';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import { choices } from '../../choices';
import { dateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { balanceFor, paidHoursOf } from '../requests/balances';
import { ABSENCES, LABOR_TASKS, payTypeOf, TYPE_IDS } from '../requests/catalogue';
import { canCancel } from '../requests/forms';
import { daysOf, daysOff } from '../requests/period';
import { nameOf, requestRecord } from '../requests/records';
import type { SampleRequest } from '../requests/requests';
import { storeRanges, WEEKDAYS } from '../schedule/ranges';

/** The weekdays from Sunday on, while the forms count from Monday. */
const SUNDAY_FIRST = [...WEEKDAYS.slice(-1), ...WEEKDAYS.slice(0, -1)];

/** A request as a supervisor sees it. */
export function easRequest(request: SampleRequest, context: LoggedInContext): EasRequest {
  const { store, session } = context;
  const { type, status, entered, from } = request;
  const record = requestRecord(store, request, session.person);
  // If the requester is not found, the supervisor's own record stands in, so that the position and
  // the balance can still be looked up.
  const asker = store.person(from) ?? session.person;
  const isPending = status === 'P';
  // The fields for the type are spread last and replace those of the common record where names
  // match.
  return {
    ...record,
    requestSubTypeId: TYPE_IDS[type],
    displayName: record.associateName,
    newTakerHrName: nameOf(store, request.to),
    positionName: store.company.positions.find(({ id }) => id === asker.position)?.name,
    reasonCodeDesc: record.reasonDesc,
    rotationDescriptionStr: entered?.rotationDescriptionStr,
    clearData: !!entered?.clearData,
    canApprove: isPending,
    canDeny: isPending,
    canCancel: canCancel(request, context),
    ...(ABSENCES.includes(type) && absenceFields(request, context)),
    ...(type === 'Availability' && availabilityFields(request)),
    ...(type === 'Gig' && gigFields(request, context)),
  };
}

function absenceFields(request: SampleRequest, context: LoggedInContext): EasRequest {
  const { store, session } = context;
  const { payTypeId, paidDays } = request;
  const entered = withNamedRanges(request);
  const asker = store.person(request.from) ?? session.person;
  const off = daysOff(request);
  // The dates and the hours off are paired by position, which needs daysOf and daysOff to run over
  // the same days in the same order. A date without a partner shows 0 hours.
  const days = daysOf(request).map((date, position): RequestedDay => {
    // A Wednesday has getDay 3 but dayIndex 2 in a range, and both lead to the same name. A range
    // without a dayIndex looks up position -1, which is undefined and matches no day.
    const ranges = (entered.dayTimeRanges ?? []).filter(
      ({ dayIndex }) => SUNDAY_FIRST[date.getDay()] === WEEKDAYS[dayIndex ?? -1],
    );
    const hours = off[position]?.hours ?? 0;
    // The from and to fields show the first range of the day; detailList carries the others too. A
    // day without ranges is listed as a whole day.
    const [from, to] = (ranges[0]?.timeRange ?? '').split('-');
    return {
      ...weekdayFields(date.getDay()),
      dayDateStr: dateText(date, session.person),
      dayHours: `${hours} h`,
      ptoHours: paidDays ? hours : null,
      transientFromTimeStr: from,
      transientToTimeStr: to,
      detailList: ranges.length
        ? ranges.map(({ timeRange = '' }) => timeRange)
        : ['12:00 AM-11:59 PM'],
    };
  });
  // Passing the hours off as paidDays makes the total count unpaid hours too, so two unpaid hours
  // off show as 2 h.
  const total = paidHoursOf({ paidDays: off });
  const balance = balanceFor(store, asker, payTypeId, request);
  return {
    totalRequestHours: total,
    totalRequestHoursShowStr: `${total} h`,
    requestTotalStr: `${total} h`,
    payTypeName: payTypeOf(payTypeId)?.name,
    payTypeTimeLevel: payTypeOf(payTypeId)?.timeLevel,
    benefitBlanance: balance && [`${balance.code}: ${balance.remaining} h`],
    mTransientRequestTimeOffList: days,
    requestDayList: days,
    requestTimeDetailList: days,
  };
}

function availabilityFields(request: SampleRequest): EasRequest {
  const { dayTimeRanges = [], preferDayTimeRanges = [] } = withNamedRanges(request);
  // The defaults above replace undefined but not null, so a null list is caught here.
  const on = (ranges: typeof dayTimeRanges, day: string) =>
    (ranges ?? [])
      .filter(({ dayIndex }) => WEEKDAYS[dayIndex ?? -1] === day)
      .map(({ timeRange }) => timeRange ?? '');
  // Days without a range still get a row, with empty lists. A range for Sunday has dayIndex 6 but
  // lands in row 0, because the match goes by name.
  return {
    requestTimeDetailList: SUNDAY_FIRST.map((name, dayIndex) => ({
      ...weekdayFields(dayIndex),
      detailList: on(dayTimeRanges, name),
      preferDetailList: on(preferDayTimeRanges, name),
    })),
    mTransientRequestPreferList: (preferDayTimeRanges ?? []).map((range) => {
      // Splits at the hyphen: 9:00 AM-1:00 PM gives 9:00 AM and 1:00 PM.
      const [from, to] = (range.timeRange ?? '').split('-');
      return {
        dayOfWeekOfDayOfWeek: WEEKDAYS[range.dayIndex ?? -1],
        transientFromTimeStr: from,
        transientToTimeStr: to,
      };
    }),
  };
}

function gigFields({ entered }: SampleRequest, { store }: LoggedInContext): EasRequest {
  const departments = choices(store.company.departments);
  const wanted = entered?.selectedDeptIdList ?? [];
  // The department names follow the company's order, not the order in which they were chosen.
  // Empty entries in the task list are dropped, while an id of 0 would stay.
  return {
    toStoreName: store.org(Number(entered?.toStoreId)).name,
    toDeptName: departments
      .filter(({ value }) => wanted.some((id) => isSameValue(id, value)))
      .map(({ label }) => label)
      .join(', '),
    laborTaskList: LABOR_TASKS,
    toEjcIdList: (entered?.ejcIdList ?? []).flatMap((id) => id ?? []),
  };
}

function withNamedRanges({ entered }: SampleRequest): ScheduleRequestData {
  // The result for the available ranges is the input for the preferred ones, so one record ends up
  // with both.
  return storeRanges('preferred', storeRanges('available', entered ?? {}));
}

function weekdayFields(dayIndex: number): RequestedDay {
  // Expects an index that counts from Sunday, as getDay gives it: 3 becomes Wednesday, shortened
  // to Wed.
  const name = SUNDAY_FIRST[dayIndex];
  return { dayIndex, dayName: name.slice(0, 3), dayOfWeekOfDayOfWeek: name };
}
