/*
 * Lists and deletes the open shifts of one store's week, posted and unposted together. The finder
 * first makes sure that the caller supervises the store, then narrows both kinds by week,
 * department and task and turns them into rows of the same shape. Both delete operations go
 * through one helper, which looks the id up anew among the shifts in the caller's focus, so an id
 * that has vanished since the list was loaded ends in a refusal.
 */
import { idsOf, type OrgIds } from '@app/domain/management/org-filter';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { VirtualRow, VirtualWeek } from '@app/domain/master-schedule/virtual-schedule';
import { dateText, dateTimeText, readDateText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { supervisedStores } from '../requests/employee';
import { pendingBids, postsInFocus, withdrawPost } from '../schedule/bid-decisions';
import { bidDeadline, GONE, type OpenShift } from '../schedule/posted-shifts';
import { clock, dayNumber, type Hours, labelsOf, weekFrom } from '../schedule/shifts';
import {
  canPost,
  findUnposted,
  NOT_YOUR_STORE,
  removeUnposted,
  taskName,
  type UnpostedShift,
  unpostedInFocus,
} from './open-shifts';

/** The open shifts of a store's week, posted or not. */
export const virtualWeeks: Partial<Operations<MasterScheduleOperations>> = {
  findVirtualScheduleListForSubNew: findWeek,
  // Uses `filter` and not `some`, which would stop at the first success and leave the remaining
  // shifts in place. Of three ids with one gone, two are deleted and the answer is DONE; the
  // refusal comes only if none was found.
  deleteVirtualForSubMulti: ({ virturlScheduleListForSup }, context) => {
    const ids = (virturlScheduleListForSup ?? [])
      .filter(({ selected }) => selected)
      .map(({ indivScheduleId }) => indivScheduleId);
    if (!ids.length) return refuse('Please select a shift.');
    // Somebody else may have deleted one of them meanwhile; the others are still deleted.
    return ids.filter((id) => withdraw(id, context)).length ? DONE : refuse(GONE);
  },
  deleteVirtualForSub: ({ virtualScheduleId }, context) =>
    withdraw(virtualScheduleId, context) ? DONE : refuse(GONE),
};

/**
 * The credential is split off here because the reply spreads the rest of the request and would
 * otherwise send it back.
 */
function findWeek({ credential, ...week }: VirtualWeek, context: LoggedInContext): VirtualWeek {
  const { session } = context;
  const place = Number(week.selectedStoreId);
  if (!supervisedStores(context).includes(place)) return refuse(NOT_YOUR_STORE);
  const first = readDateText(week.selectWeekFirstDayStr ?? '', session.person);
  // Days are compared as numbers, since `includes` would compare Date objects by identity and
  // match none.
  const days = weekFrom(first).map(dayNumber);
  // An empty choice lets every shift through. Ids are made numbers on both sides before they are
  // compared.
  const isChosen = (chosen: OrgIds | undefined, id?: number | null) => {
    const ids = idsOf(chosen).map(Number);
    return !ids.length || ids.includes(Number(id));
  };
  const isAsked = (shift: Omit<UnpostedShift, 'id'>) =>
    shift.store === place &&
    days.includes(dayNumber(shift.date)) &&
    isChosen(week.selectedDeptIdList, shift.department) &&
    // Not every posted shift has a task.
    (!shift.task || isChosen(week.selectedSubDeptIdList, shift.task));
  const inOrder = (one: Hours, other: Hours) =>
    dayNumber(one.date) - dayNumber(other.date) || one.start - other.start;
  return {
    ...week,
    message: '',
    showLockMsg: false,
    virturlScheduleListForSup: [
      ...postsInFocus(context)
        .filter(isAsked)
        .sort(inOrder)
        .map((post) => postedRow(post, context)),
      ...unpostedInFocus(context)
        .filter(isAsked)
        .sort(inOrder)
        .map((shift) => rowOf(shift, context)),
    ],
  };
}

function rowOf(shift: UnpostedShift, { store, session }: LoggedInContext): VirtualRow {
  return {
    indivScheduleId: shift.id,
    posted: false,
    startDate: dateText(shift.date, session.person),
    schTimeStr: `${clock(shift.start)} - ${clock(shift.end)}`,
    orgName: labelsOf(store, shift).orgName,
    ejcName: taskName(store, shift),
    canManuallyPost: canPost(shift.task),
  };
}

/**
 * `posted: true` must come after the spread, which brings `posted: false` with it.
 */
function postedRow(post: OpenShift, context: LoggedInContext): VirtualRow {
  return {
    ...rowOf(post, context),
    posted: true,
    bidPostId: post.id,
    totalBids: pendingBids(context.store, post).length,
    bidActionByTime: dateTimeText(bidDeadline(post), context.session.person),
  };
}

/** Deletes an open shift; false if it no longer exists. */
function withdraw(id: unknown, context: LoggedInContext): boolean {
  const unposted = findUnposted(id, context);
  const post = postsInFocus(context).find((one) => one.id === Number(id));
  // An id that fits both kinds removes just the unposted shift.
  if (unposted) removeUnposted(context.store, unposted);
  else if (post) withdrawPost(post, context);
  return !!(unposted ?? post);
}
