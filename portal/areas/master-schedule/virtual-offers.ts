/*
 * Fills an open shift in one of two ways. For an unposted shift, it offers the people of the
 * district as candidates and assigns the chosen one; for a posted shift, it shows the pending
 * bids. Both lists are built from the same candidate records, each with the violations that the
 * shift would cause for that person, and both can be sorted by name or by hours. Assigning checks
 * the shift, the person and the violations again before it writes anything.
 */
import type { Candidate } from '@app/domain/master-schedule/candidates';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import type { VirtualBids } from '@app/domain/master-schedule/virtual-offers';
import { formatDuration } from '@app/domain/schedule/merged-shifts';
import type { Choice } from '@app/domain/session/choice';
import { dateText, dateTimeText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Person, Store } from '../../store';
import { numbered } from '../requests/catalogue';
import { requests } from '../requests/requests';
import { pendingBids, postsInFocus } from '../schedule/bid-decisions';
import { bidDeadline, GONE, type OpenShift } from '../schedule/posted-shifts';
import {
  addShift,
  clock,
  type Hours,
  labelsOf,
  mondayOf,
  paidHours,
  shiftsOn,
  timeOf,
  weekFrom,
} from '../schedule/shifts';
import { notAllowed, violationsOf, withTicks } from '../schedule/violations';
import {
  findUnposted,
  removeUnposted,
  stateOf,
  taskName,
  tasksOf,
  unchangedUnposted,
} from './open-shifts';

/**
 * Must equal the value of "Fewest hours" in SORT_TYPES, because sorted compares the choice on the
 * form with it.
 */
const BY_HOURS = 2;
const SORT_TYPES = numbered('Name', 'Fewest hours');
const BORROWED = { indivType: 7, flagByIndivType: 'Borrowed' };

interface Sortable {
  sortByType?: Choice['value'] | null;
  associateSelectorList?: Candidate[] | null;
}

/** Fills an open shift, by assigning somebody or by choosing among the bids. */
export const virtualOffers: Partial<Operations<MasterScheduleOperations>> = {
  enterAssignVirtualForSub: ({ paramLong1 }, context) => {
    const shift = findUnposted(paramLong1, context);
    if (!shift) return refuse(GONE);
    const { store, session } = context;
    const candidates = peopleFor(shift, store).map((person) => candidate(person, shift, store));
    // The offsets count quarters of an hour, so a start at 9.5 becomes 38. seenAs goes back with
    // the form and lets the save notice that the shift has changed.
    return {
      message: '',
      seenAs: stateOf(shift),
      virtaulSchedule: {
        startDate: dateText(shift.date, session.person),
        schTimeStr: `${clock(shift.start)} - ${clock(shift.end)}`,
        startOffset: shift.start * 4,
        endOffset: shift.end * 4,
        orgName: labelsOf(store, shift).orgName,
      },
      virEjcItems: tasksOf(store, shift.department),
      virtualEjcId: shift.task,
      ...sortable(candidates),
      associateId: null,
    };
  },
  sortTypeChangedForAssign: (assignment, { store }) => sorted(assignment, store),
  saveAssignVirtualForSub: (form, context) => {
    const { credential, associateId, violationList } = form;
    const { store } = context;
    const shift = unchangedUnposted(credential?.paramLong1, form['seenAs'], context);
    if (typeof shift === 'string') return refuse(shift);
    // The person is looked up among the candidates again, so an id from outside the district is
    // refused like an empty choice.
    const person = peopleFor(shift, store).find(({ id }) => id === Number(associateId));
    if (!person) return refuse('Please select an employee.');
    // The form has one flat list with the violations of all candidates. Only the ticks for the
    // chosen person may count, and associateId, which sortable adds, tells them apart.
    const ticked = violationList?.filter((one) => Number(one.associateId) === person.id);
    const [open] = notAllowed(withTicks(violationsOf(store, person, shift), ticked));
    if (open) return refuse(`This violation is not allowed: ${open.constraintName}.`);
    // Both steps belong together: without the removal, the shift would be assigned and still be on
    // offer.
    addShift(store, person, shift);
    removeUnposted(store, shift);
    return DONE;
  },

  enterVirtualSchBidDetail: ({ paramLong1 }, context) => {
    // Only posts that postsInFocus returns can be opened; any other id is answered as if the shift
    // were gone.
    const post = postsInFocus(context).find(({ id }) => id === Number(paramLong1));
    return post ? bidsOn(post, context) : refuse(GONE);
  },
  sortTypeChangedForBid: (bids, { store }) => sorted(bids, store),
};

function bidsOn(post: OpenShift, { store, session }: LoggedInContext): VirtualBids {
  const text = (date: Date) => dateTimeText(date, session.person);
  // A bid whose person is not found gives an empty array, which flatMap drops. totalBids therefore
  // counts the bidders that are listed.
  const bidders = pendingBids(store, post).flatMap((bid) => {
    const person = store.person(bid.from);
    const submit = { bidSubmitId: bid.id, bidSubmitStatus: 1, selectable: true };
    return person ? { ...candidate(person, post, store), ...submit } : [];
  });
  // Looks for a request to relinquish a shift in the same store and department that starts at the
  // same moment. The plus signs turn the dates into numbers, since two Date objects are never
  // equal by themselves.
  const surrender = store
    .records(requests)
    .find(
      ({ type, otherShift }) =>
        type === 'Relinquish' &&
        otherShift?.store === post.store &&
        otherShift.department === post.department &&
        +timeOf(otherShift, otherShift.start) === +timeOf(post, post.start),
    );
  // paidHours counts hours and is multiplied by 60 for the duration, so 7.5 is passed on as 450.
  return {
    message: '',
    virtualSchedule: {
      indivScheduleId: post.id,
      startDate: text(timeOf(post, post.start)),
      endDate: text(timeOf(post, post.end)),
      schDurationStr: formatDuration(paidHours(store, post) * 60),
      startOffset: post.start * 4,
      endOffset: post.end * 4,
      totalBids: bidders.length,
      canManuallyDelete: true,
    },
    mEasBbBidPost: {
      bidPostId: post.id,
      scheduleOrgName: labelsOf(store, post).orgName,
      ejcName: taskName(store, post),
      postedTimeStr: text(timeOf({ date: store.day(-2) }, 14)),
      endTimeStr: text(bidDeadline(post)),
    },
    postShiftHasSurrenderRequest: !!surrender,
    mSurrenderRequest: surrender?.otherShift && {
      startDate: dateText(surrender.otherShift.date, session.person),
      endDate: dateText(surrender.otherShift.date, session.person),
    },
    ...sortable(bidders),
    selectedBidSubmitId: null,
    showApproveAndDeny: true,
    canApprove: true,
    canDeny: true,
  };
}

/** The people of the store and of the other stores in its district. */
function peopleFor(shift: Hours, store: Store): Person[] {
  // Stores are near each other if they have the same parent, which includes the store of the shift
  // itself. Someone without a store is ruled out before their store is looked up.
  const { parent } = store.org(shift.store);
  const isNear = (person: Person) => !!person.store && store.org(person.store).parent === parent;
  return store.company.people.filter((person) => person.department && isNear(person));
}

/**
 * Someone from another store is marked as borrowed; for the store's own people, those fields are
 * absent.
 */
function candidate(person: Person, shift: Hours, store: Store): Candidate {
  return {
    associateId: person.id,
    hrName: person.name,
    ...(person.store !== shift.store && BORROWED),
    violationList: violationsOf(store, person, shift),
  };
}

/**
 * The list starts in order of name, to agree with the first sort type. The violations are also put
 * into one flat list, each with the id of its person, so that re-sorting the people cannot mix
 * them up.
 */
function sortable<One extends Candidate>(candidates: One[]) {
  return {
    sortTypeItemList: SORT_TYPES,
    sortByType: SORT_TYPES[0].value,
    associateSelectorList: [...candidates].sort(byName),
    violationList: candidates.flatMap(({ associateId, violationList }) =>
      (violationList ?? []).map((one): ScheduleViolation => ({ ...one, associateId })),
    ),
  };
}

/** Sorts the bidders or candidates as the record asks. */
function sorted<Form extends Sortable>(form: Form, store: Store) {
  // Sorts the people that the form sent, without looking for new candidates. The choice may arrive
  // as text, hence the conversion to a number.
  const inOrder = (one: Candidate, other: Candidate) =>
    Number(form.sortByType) === BY_HOURS
      ? hoursThisWeek(one, store) - hoursThisWeek(other, store)
      : byName(one, other);
  const associateSelectorList = [...(form.associateSelectorList ?? [])].sort(inOrder);
  return { ...form, message: '', associateSelectorList };
}

function byName(one: Candidate, other: Candidate): number {
  return one.hrName.localeCompare(other.hrName);
}

/**
 * Adds up the paid hours in the week of the current day, which need not be the week of the open
 * shift. Someone with no shifts has 0 and comes first when sorted by hours.
 */
function hoursThisWeek({ associateId }: Candidate, store: Store): number {
  return weekFrom(mondayOf(store.day(0)))
    .flatMap((day) => shiftsOn(store, day))
    .filter(({ person }) => person.id === Number(associateId))
    .reduce((sum, shift) => sum + paidHours(store, shift), 0);
}
