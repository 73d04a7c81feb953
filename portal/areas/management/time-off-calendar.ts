/*
 * Computes the supervisor's time-off calendar from the request records on every call and keeps no
 * state between calls. `absences` turns the requests in reach into hours by day, and the week
 * view, the lists by day and the list of one day all start from it. Each answer repeats the filter
 * it was sent, so the next call knows the choices and the week. Only `calendar` may move to
 * another week; `listByDay` stays in the named one.
 */
import type { ManagementOperations } from '@app/domain/management/operations';
import type { PendingTimeOff, TimeOffRequest, TimeOffWeek } from '@app/domain/management/time-off';
import { choices } from '../../choices';
import { dateText, dateTimeText, readDateText } from '../../dates';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Person } from '../../store';
import { ABSENCES, STATUSES, TYPE_IDS, TYPE_NAMES, typeChoices } from '../requests/catalogue';
import { isSupervisor } from '../requests/employee';
import { daysOff } from '../requests/period';
import type { SampleRequest } from '../requests/requests';
import { dayNumber, mondayOf, timeOf, weekFrom } from '../schedule/shifts';
import { easRequest } from './eas-request';
import { isCovered } from './org-lists';
import { requestsInReach, storesInReach } from './reach';
import { isInRange, REPORTS_RANGES } from './reports-range';

/** Time off that is pending or approved. */
interface Absence {
  request: SampleRequest;
  person: Person;
  /** The hours of each day, by `dayNumber`. */
  hours: Map<number, number>;
}

const isPending = ({ request }: Absence) => request.status === 'P';
const isApproved = ({ request }: Absence) => request.status === 'A';
/**
 * Goes by the entry and not by its hours, so a day off with 0 hours still counts.
 */
const isOn = (date: Date) => (absence: Absence) => absence.hours.has(dayNumber(date));
/**
 * Any other id, or none, means the pending list.
 */
const isApprovedList = (statusId: unknown) => Number(statusId) === STATUSES.A.id;
const hoursText = (hours: number) => `${hours} h`;

/**
 * A filter without a range sets no limit here, because `isInRange` only narrows for the range of
 * direct reports.
 */
function covers(filter: TimeOffWeek, person: Person, { store }: LoggedInContext): boolean {
  const { selectedReportsRange } = filter;
  return isCovered(filter, person, store) && isInRange(selectedReportsRange, person, store);
}

/** The absences that a filter covers, the earliest first. */
function absences(filter: TimeOffWeek, context: LoggedInContext): Absence[] {
  // An empty or missing list means no restriction. Ids may arrive as text.
  const isChosen = (ids: TimeOffWeek['selectedRequestTypeIds'], id: number) =>
    !ids?.length || ids.some((one) => Number(one) === id);
  // The order by start matters beyond display: `weekWithPending` and `chosenEmployee` both take
  // the first pending entry as the earliest one.
  return requestsInReach(context)
    .filter(({ type, status }) => ABSENCES.includes(type) && ['P', 'A'].includes(status))
    .filter(({ type }) => isChosen(filter.selectedRequestTypeIds, TYPE_IDS[type]))
    .filter(({ status }) => isChosen(filter.selectedRequestStatusIds, STATUSES[status].id))
    .sort((one, other) => +one.start - +other.start)
    .flatMap((request) => {
      const person = context.store.person(request.from);
      if (!person || !covers(filter, person, context)) return [];
      // Keyed by day number because two `Date` objects for the same day are different keys in a
      // map.
      const hours = new Map(daysOff(request).map((day) => [dayNumber(day.date), day.hours]));
      return [{ request, person, hours }];
    });
}

/** With the week option "6" a week is named by its last day. */
function nameOfWeek([monday]: Date[], { configuration, session }: LoggedInContext): string {
  // With "6" the name lies 24 * 6 = 144 hours after Monday, otherwise it is Monday itself.
  const day = configuration['DISPLAY_WEEK_OPTION'] === '6' ? 6 : 0;
  return dateText(timeOf({ date: monday }, 24 * day), session.person);
}

function askedWeek(
  { selectWeekStartDateStr: name }: TimeOffWeek,
  { store, session }: LoggedInContext,
): Date[] {
  // A name can be the first or the last day of a week, so it is taken back to its Monday first.
  // Without a name the week of today is used.
  return weekFrom(mondayOf(name ? readDateText(name, session.person) : store.day(0)));
}

/**
 * The requested week, or the first one with a pending request if this one has none and the app lets the portal move on.
 */
function weekWithPending(week: TimeOffWeek, all: Absence[], context: LoggedInContext): Date[] {
  const asked = askedWeek(week, context);
  const waiting = all.filter(isPending);
  // One day in the week is enough, so a request that began in the week before also keeps the
  // portal here.
  const hasPending = asked.some((date) => waiting.some(isOn(date)));
  if (!week.autoMoveToNextPendingWeek || hasPending || !waiting.length) return asked;
  // The earliest pending request decides, even if it lies before the week that was asked for.
  return weekFrom(mondayOf(waiting[0].request.start));
}

function calendar(filter: TimeOffWeek, context: LoggedInContext): TimeOffWeek {
  // Covers all weeks at first, since the choice of the week depends on pending requests outside
  // the asked one.
  const all = absences(filter, context);
  const days = weekWithPending(filter, all, context);
  const inWeek = all.filter((absence) => days.some((date) => isOn(date)(absence)));
  const stores = storesInReach(context);
  // People without a department are not offered, and a missing store becomes 0 for the comparison.
  const people = context.store.company.people
    .filter(({ store, department }) => department && stores.includes(store ?? 0))
    .filter((person) => covers(filter, person, context))
    .sort((one, other) => one.name.localeCompare(other.name));
  const employee = chosenEmployee(filter, people, inWeek);
  // Compares the objects themselves, so `store.person` has to hand out the same ones that
  // `company.people` holds.
  const own = inWeek.filter(({ person }) => person === employee);
  // Names the week that is shown, not the one asked for. It goes back as `selectWeekStartDateStr`,
  // from which the lists by day find the same week.
  const name = nameOfWeek(days, context);
  const granted = inWeek.filter(isApproved);
  // Adds up the approved hours of everybody the filter covers, not just the chosen employee. Two
  // people off for 8 h on Monday and one on Tuesday give 16 and 8, so the week shows "24 h".
  const hours = days.map((date) =>
    granted.reduce((sum, absence) => sum + (absence.hours.get(dayNumber(date)) ?? 0), 0),
  );
  return {
    ...filter,
    message: '',
    requestTypeItemFilterList: typeChoices(ABSENCES),
    requestStatusItemFilterList: [STATUSES.P, STATUSES.A].map((status) => ({
      value: status.id,
      label: status.name,
    })),
    reportsRangeItems: REPORTS_RANGES,
    selectWeekStartDateStr: name,
    scheduleWeekStr: name,
    associateItemFilterList: choices(people),
    selectedAssociateId: employee?.id ?? null,
    selectedAssociateIds: employee ? [employee.id] : [],
    ...countsByDay(inWeek, days),
    weeklyApprovedHoursStr: hoursText(hours.reduce((sum, one) => sum + one, 0)),
    selectedEmployeeweeklyDataList: own.filter(isPending).map((one) => cardOf(one, context)),
    approvedRequestList: own.filter(isApproved).map((one) => cardOf(one, context)),
  };
}

/**
 * The employee whom the supervisor has chosen. Where the portal may move on, somebody with a pending request takes
 * precedence.
 */
function chosenEmployee(filter: TimeOffWeek, people: Person[], inWeek: Absence[]) {
  const chosen = people.find(({ id }) => id === Number(filter.selectedAssociateId));
  const waiting = inWeek.filter(isPending).map(({ person }) => person);
  // While the portal may move on, the choice only holds if that person has a pending request in
  // this week.
  if (chosen && (!filter.autoMoveToNextPendingWeek || waiting.includes(chosen))) return chosen;
  // Falls back to the earliest pending request, then to the choice, then to the first name. With
  // nobody left the result is undefined, and the calendar answers with a null id and no cards.
  return waiting[0] ?? chosen ?? people[0];
}

function countsByDay(inWeek: Absence[], days: Date[]): TimeOffWeek {
  // Counts requests, not hours, with one number for each day in the order of `days`.
  const counts = (all: Absence[]) => days.map((date) => all.filter(isOn(date)).length);
  return {
    weeklyRequestDays: counts(inWeek),
    weeklyPending: counts(inWeek.filter(isPending)),
    weeklyApproved: counts(inWeek.filter(isApproved)),
  };
}

function cardOf({ request }: Absence, context: LoggedInContext): TimeOffRequest {
  return {
    ...easRequest(request, context),
    requestTimeStr: dateTimeText(request.sent, context.session.person),
    torRequestMsg: request.messages?.map(({ content }) => content),
  };
}

/** The absences of one type, or of all, that are pending or approved. */
function listed(
  week: TimeOffWeek,
  typeId: unknown,
  statusId: unknown,
  context: LoggedInContext,
): Absence[] {
  // The status and types of the week's own filter apply first, so a filter on pending requests
  // leaves the approved list empty. A type id of 0 or none means all types.
  return absences(week, context)
    .filter(isApprovedList(statusId) ? isApproved : isPending)
    .filter(({ request }) => !typeId || TYPE_IDS[request.type] === Number(typeId));
}

function listByDay(week: TimeOffWeek, context: LoggedInContext): TimeOffWeek {
  const { selectedWeeklyRequestTypeId: typeId, selectedWeeklyRequestStatusId: statusId } = week;
  const found = listed(week, typeId, statusId, context);
  const days = askedWeek(week, context);
  // Shows the hours of that day alone: a request for two days of 8 h appears on both with "8 h",
  // not "16 h".
  const entryOf = ({ request, person, hours }: Absence, date: Date): PendingTimeOff => ({
    requestId: request.id,
    reqTypeId: TYPE_IDS[request.type],
    reqTypeName: TYPE_NAMES[request.type],
    associateName: person.name,
    requestTotalStr: hoursText(hours.get(dayNumber(date)) ?? 0),
    canApprove: true,
    canDeny: true,
  });
  // Days without a request keep an empty array, so the position in the list still tells the day.
  const byDay = days.map((date) => found.filter(isOn(date)).map((one) => entryOf(one, date)));
  // The counts are taken from everything the filter covers, so they do not shrink to the type or
  // status of the opened list.
  return {
    ...week,
    message: '',
    ...countsByDay(absences(week, context), days),
    pendingWeeklyDataList: isApprovedList(statusId) ? [] : byDay,
    approvedWeeklyDataList: isApprovedList(statusId) ? byDay.map(groupsByType) : [],
  };
}

/**
 * Groups the entries of one day in the order of the type choices. Returning an empty array makes
 * `flatMap` drop a type that has no entries.
 */
function groupsByType(entries: PendingTimeOff[]) {
  return typeChoices(ABSENCES).flatMap(({ value, label }) => {
    const approvedRequestsList = entries.filter(({ reqTypeId }) => reqTypeId === value);
    if (!approvedRequestsList.length) return [];
    return {
      reqTypeId: value,
      reqTypeName: label,
      requestStatusId: STATUSES.A.id,
      requestTotalCount: approvedRequestsList.length,
      approvedRequestsList,
    };
  });
}

function listOfDay(week: TimeOffWeek, context: LoggedInContext): TimeOffWeek {
  const { selectedDailyRequestTypeId: typeId, selectedDailyRequestStatusId: statusId } = week;
  const date = readDateText(week.selectedDailyDateStr ?? '', context.session.person);
  // Finds a request on each day it spans, not just on its first.
  const found = listed(week, typeId, statusId, context).filter(isOn(date));
  return { ...week, message: '', selectedDailyDataList: found.map((one) => cardOf(one, context)) };
}

/**
 * Checks the role before any answer is computed. The empty result of `requestsInReach` would not
 * be enough, because `calendar` also lists the people of the stores.
 */
const forSupervisors =
  <Request>(answer: (request: Request, context: LoggedInContext) => TimeOffWeek) =>
  (request: Request, context: LoggedInContext) =>
    isSupervisor(context) ? answer(request, context) : refuse('You may not manage time off.');

/** The calendar is computed from the associates' requests. */
export const timeOffCalendar: Partial<Operations<ManagementOperations>> = {
  enterTorRequestList: forSupervisors((_credential, context) =>
    calendar({ autoMoveToNextPendingWeek: true }, context),
  ),
  refreshManageTORCalendar: forSupervisors(calendar),
  findTorDetailListForPendingOrApproved: forSupervisors(listByDay),
  findDailyDetailListForPendingOrApproved: forSupervisors(listOfDay),
};
