/*
 * Builds the schedule screens: several weeks, a single week and the home page. findSchedule does
 * the main work: it settles whose shifts to show, lays out the weeks from a Monday, and turns each
 * shift into segments for work, leave and meal. findWeek calls it with fixed slots and takes the
 * first week. The choice of colleagues is not only read here but also stored through
 * chooseColleagues, so it lasts beyond the request.
 */
import { type EssHomeData, requestCounts } from '@app/domain/schedule/ess-home';
import type {
  EssScheduleData,
  ScheduleItem,
  WeekScheduleData,
} from '@app/domain/schedule/schedule';
import type { Credential } from '@app/domain/session/credential';
import { dateText, readDateText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { enterRequestList } from '../requests/list';
import { postsOn } from './bids';
import { chooseColleagues, chosenBy, sharingOf } from './sharing';
import {
  canBeGivenAway,
  clock,
  HOURLY_RATE,
  labelsOf,
  MEAL,
  mondayOf,
  paidHours,
  partsOf,
  type Shift,
  shiftsOf,
  weekFrom,
  workIn,
} from './shifts';

/**
 * From this level on, a segment carries its paid minutes. Below it, or if the setting is not a
 * number, the duration is null.
 */
const MIN_LEVEL_FOR_NET_DURATION = 17;

/** The week of the requested day, and the number of weeks after it that the request asks for. */
export function findSchedule(
  slots: Partial<Credential>,
  context: LoggedInContext,
): EssScheduleData {
  // The slots have general names: paramBool1 asks for the user's own shifts, paramBool2 for posted
  // shifts, paramBool3 for the chosen colleagues, and paramInt2 for the number of further weeks.
  const { paramBool1, paramBool2, paramBool3, paramInt2, paramString2, paramLongs } = slots;
  const {
    store,
    session: { person },
  } = context;
  // This must run before chosenBy reads the choice. An empty list clears the choice, while a
  // missing one keeps the earlier one.
  if (paramLongs) chooseColleagues(context, paramLongs);
  const people = [...(paramBool1 ? [person] : []), ...(paramBool3 ? chosenBy(context) : [])];
  const monday = mondayOf(paramString2 ? readDateText(paramString2, person) : store.day(0));
  // With paramInt2 = 3 the length is 4, which gives weeks 0 to 3; without it there is just week 0.
  const weeks = Array.from({ length: 1 + Number(paramInt2 ?? 0) }, (_, week) =>
    weekFrom(monday, week),
  );
  const segmentsOn = (date: Date) =>
    people
      .flatMap((one) => shiftsOf(store, one, date))
      .flatMap((shift) => segments(shift, context));
  // Both lists are nested by week, then by day. A day without entries keeps an empty list, so that
  // positions still match the dates.
  return {
    message: '',
    multiWeeklyIntegratedList: weeks.map((week) => week.map(segmentsOn)),
    multiWeeklyEasBbBidPost: weeks.map((week) =>
      week.map((date) => (paramBool2 ? postsOn(date, context) : [])),
    ),
    ...sharingOf(context),
  };
}

export function findWeek({ paramString2 }: Credential, context: LoggedInContext): WeekScheduleData {
  const {
    store,
    session: { person },
  } = context;
  // No paramInt2 means one week, and without paramLongs the stored choice of colleagues stays
  // untouched.
  const schedule = findSchedule({ paramString2, paramBool1: true, paramBool2: true }, context);
  const monday = mondayOf(paramString2 ? readDateText(paramString2, person) : store.day(0));
  return {
    message: '',
    selectWeekFirstDayStr: dateText(monday, person),
    weeklyScheduleInfo: schedule.multiWeeklyIntegratedList?.[0],
    weeklyEasBbBidPost: schedule.multiWeeklyEasBbBidPost?.[0],
  };
}

export function enterEssHome(request: Credential, context: LoggedInContext): EssHomeData {
  const myRequests = enterRequestList(request, context);
  // The counts come from the same list that is sent, so the numbers and the list agree.
  const [{ approved, pending, denied }] = requestCounts({ myRequests }, Infinity);
  const selectWeekFirstDayStr = dateText(mondayOf(context.store.day(0)), context.session.person);
  return {
    message: '',
    scheduleData: { selectWeekFirstDayStr },
    myRequests,
    approvedCount: approved,
    pendingCount: pending,
    deniedCount: denied,
  };
}

function segments(
  shift: Shift,
  { store, session, configuration }: LoggedInContext,
): ScheduleItem[] {
  const level = Number(configuration['NEED_SEVER_CODE_VERSION']);
  // Without leave, leaveFrom equals end, so the test leaveFrom < end below adds no vacation
  // segment.
  const { end, meal, leaveFrom = end, person } = shift;
  const isShared = person.id !== session.person.id;
  // Only an own shift that is not split by a move can be swapped, replaced or surrendered as a
  // whole.
  const isWhole = !isShared && canBeGivenAway(shift, store) && !shift.move;
  // The additions are spread last, so that the labels of a part replace those of its shift.
  const segment = (from: number, to: number, more: Partial<ScheduleItem>): ScheduleItem => ({
    masterScheduleGroupId: shift.id,
    isShared,
    associateId: person.id,
    associateName: person.name,
    canSwapMasterBySelf: isWhole,
    canReplaceMasterBySelf: isWhole,
    canSurrenderMasterSelf: isWhole,
    ...labelsOf(store, shift),
    startTime: clock(from),
    endTime: clock(to),
    ...more,
  });
  // For a colleague's shift the cost is left blank, so pay does not show in a shared schedule.
  const paid = (from: number, to: number, payTypeShowName: string) => {
    const hours = paidHours(store, shift, from, to);
    const costDollarStr = isShared ? '' : `$${(hours * HOURLY_RATE).toFixed(2)}`;
    const schDurationMins = level >= MIN_LEVEL_FOR_NET_DURATION ? hours * 60 : null;
    return { modelType: 1, schDurationMins, costDollarStr, payTypeShowName };
  };
  // The order is work, leave, meal, not the order of time. The meal is compared with undefined
  // because hour 0 would count as false.
  return [
    ...workIn(shift)
      .flatMap(partsOf)
      .map((part) =>
        segment(part.start, part.end, {
          ...paid(part.start, part.end, 'Regular'),
          ...labelsOf(store, part),
        }),
      ),
    leaveFrom < end &&
      segment(leaveFrom, end, { ...paid(leaveFrom, end, 'Vacation'), isBenefit: true }),
    meal !== undefined && segment(meal, meal + MEAL, { modelType: 2 }),
  ].filter((one) => !!one);
}
