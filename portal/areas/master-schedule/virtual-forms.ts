/*
 * Creates and changes shifts that nobody has been assigned to yet, and posts them for bids, either
 * one form at a time or several from a list. Opening a form records the state of the shift in
 * seenAs, and a later save passes it back to check that the shift is still unchanged. Entering the
 * post step only shows what would be posted; the save operations do the writing. Each save checks
 * everything first, so a refusal leaves all shifts as they were. Posting turns an unposted shift
 * into a posted one and removes the original.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { PostedBean } from '@app/domain/master-schedule/virtual-offers';
import type { VirtualShift, VirtualWeek } from '@app/domain/master-schedule/virtual-schedule';
import { choices } from '../../choices';
import { dateText, dateTimeText, readDateText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { numbered } from '../requests/catalogue';
import { supervisedStores } from '../requests/employee';
import { WEEKDAYS } from '../schedule/ranges';
import { bidDeadline, GONE, postShift } from '../schedule/posted-shifts';
import { offsetTool } from '../schedule/offsets';
import { clock, type Hours, labelsOf, weekFrom } from '../schedule/shifts';
import {
  addUnposted,
  canPost,
  findUnposted,
  JOB_CODES,
  NOT_YOUR_STORE,
  removeUnposted,
  shiftsFrom,
  stateOf,
  taskName,
  tasksOf,
  unchangedUnposted,
  type UnpostedShift,
  weekdayOf,
} from './open-shifts';

/**
 * The hours that a form for a new shift starts with.
 */
const NINE_TO_FIVE = { start: 9, end: 17 };
/** Only head office books flex workers, so that choice is disabled. */
const OFFER = {
  disabledGigOfEmployeeType: true,
  selectableIndivTypeItems: numbered('Primary', 'Borrowed', 'Flex', 'Crowdsourced'),
};

/** This portal's own fields: the store of the list from which the form was opened, and the shift as it was then. */
interface StoreForm extends VirtualShift {
  /**
   * Both travel to the browser and back: openForm sets them, and save needs them to find the store
   * and to notice a change made in the meantime.
   */
  storeId?: number;
  seenAs?: string;
}

interface ListedBean extends PostedBean {
  scheduleId?: number;
  seenAs?: string;
  /** Names the shift in a refusal, by its day and times. */
  name?: string;
}

/** Open shifts are saved, and posted for bids. */
export const virtualForms: Partial<Operations<MasterScheduleOperations>> = {
  viewVirtualScheduleDetailForSubNew: openForm,
  checkCanPostLaborTaskChanged: (form) => ({
    ...form,
    message: '',
    canManuallyPost: canPost(form.virtualEjcId),
  }),
  saveVirtualScheduleForSubNew: (form, context) => {
    const saved = save(form, context);
    return typeof saved === 'string' ? refuse(saved) : DONE;
  },

  // The shifts are worked out from the form only to describe them; none is stored until
  // saveAndPostForSubNew.
  enterSaveAndPostForSubNew: (form: StoreForm, context) => {
    const shifts = shiftsFrom(form, Number(form.storeId), context);
    if (typeof shifts === 'string') return refuse(shifts);
    return {
      ...form,
      ...OFFER,
      message: '',
      postBeanList: shifts.map((shift) => beanOf(shift, context)),
      primaryTypeSelected: true,
      borrowedTypeSelected: false,
      gigTypeSelected: false,
      crowdSourcedTypeSelected: false,
    };
  },
  // The reach is checked before saving, because a refusal after it would leave shifts saved but
  // not posted.
  saveAndPostForSubNew: ({ primaryTypeSelected, borrowedTypeSelected, ...form }, context) => {
    const reach = reachOf(primaryTypeSelected, borrowedTypeSelected);
    if (typeof reach === 'string') return refuse(reach);
    const saved = save(form, context);
    return typeof saved === 'string' ? refuse(saved) : post(saved, reach, context);
  },

  enterSaveAndPostForSubNewMulti: ({ virturlScheduleListForSup }, context) => {
    const rows = (virturlScheduleListForSup ?? []).filter(({ selected }) => selected);
    // The names and the shifts come from the same rows, so a fault at index n is reported with the
    // right name.
    const shifts = allOf(
      rows.map(({ startDate, schTimeStr }) => `${startDate}, ${schTimeStr}`),
      rows.map(({ indivScheduleId }) => findUnposted(indivScheduleId, context) ?? GONE),
    );
    if (typeof shifts === 'string') return refuse(shifts);
    // Each bean carries its own id and seenAs, because the next step handles several shifts and
    // must check each one separately.
    return {
      ...OFFER,
      message: '',
      postBeanList: shifts.map((shift) => ({
        ...beanOf(shift, context),
        scheduleId: shift.id,
        seenAs: stateOf(shift),
        name: `${dateText(shift.date, context.session.person)}, ${timesOf(shift)}`,
        selected: true,
      })),
      employeeTypes: [true, false, false, false],
    };
  },
  saveAndPostForSubNewMulti: ({ postBeanList, employeeTypes }, context) => {
    // The positions follow the choices in OFFER: index 0 is Primary and index 1 is Borrowed. The
    // other two are not read.
    const reach = reachOf(employeeTypes?.[0], employeeTypes?.[1]);
    if (typeof reach === 'string') return refuse(reach);
    const beans: ListedBean[] = (postBeanList ?? []).filter(({ selected }) => selected);
    // All the selected shifts are checked before the first is posted, so one that has changed
    // holds back the others too.
    const shifts = allOf(
      beans.map(({ name }) => name),
      beans.map(({ scheduleId, seenAs }) => unchangedUnposted(scheduleId, seenAs, context)),
    );
    return typeof shifts === 'string' ? refuse(shifts) : post(shifts, reach, context);
  },
};

function openForm(week: VirtualWeek, context: LoggedInContext): StoreForm {
  const { store, session } = context;
  const { selectedVirScheduleId: id } = week;
  const shift = findUnposted(id, context);
  // Having no id means that a new shift is wanted; an id that finds nothing means that the shift
  // is gone.
  if (id != null && !shift) return refuse(GONE);
  // The store of an opened shift takes precedence over the one selected in the list, and it is
  // this store that the supervisor must be in charge of.
  const storeId = shift?.store ?? Number(week.selectedStoreId);
  if (!supervisedStores(context).includes(storeId)) return refuse(NOT_YOUR_STORE);
  const first = readDateText(week.selectWeekFirstDayStr ?? '', session.person);
  // A new shift is placed on the first day of the week, which gives the offset tools a date to
  // work with.
  const times = shift ?? { date: first, ...NINE_TO_FIVE };
  const { departments } = store.company;
  // For the labels, getDay() counts from Sunday as 0, while WEEKDAYS is read from Monday: adding 6
  // turns Monday into 0 and Sunday into 6. A new shift has the id 0 and no selected day.
  return {
    message: '',
    seenAs: shift && stateOf(shift),
    storeId,
    virtualScheduleId: shift?.id ?? 0,
    virtaulSchedule: shift ? { posted: false } : null,
    selectWeekStartDateStr: dateText(first, session.person),
    daysItems: weekFrom(first).map((date) => ({
      value: weekdayOf(date),
      label: WEEKDAYS[(date.getDay() + 6) % WEEKDAYS.length].slice(0, 3),
    })),
    selectedDayIndexArray: shift ? [weekdayOf(shift.date)] : [],
    startOffsetTool: offsetTool(times, times.start),
    endOffsetTool: offsetTool(times, times.end),
    virSubDeptItems: choices(departments),
    virtualSubDeptId: shift?.department ?? null,
    virEjcItems: tasksOf(store, shift?.department),
    virtualEjcId: shift?.task ?? null,
    virJobCodeItems: JOB_CODES,
    virtualJobCodeId: shift?.jobCode ?? null,
    applyJobCode2VirtualSchedule: true,
    orgLaborJobMapping: departments.map((department) => ({
      subDeptId: department.id,
      virEjcItems: tasksOf(store, department.id),
      virJobCodeItems: JOB_CODES,
    })),
    canManuallyPost: canPost(shift?.task),
  };
}

/** The first chosen day changes the opened shift; each further day becomes a new shift. */
function save(form: StoreForm, context: LoggedInContext): UnpostedShift[] | string {
  // Without an id, each chosen day becomes a new shift. With one, the opened shift must still be
  // as it was when the form was opened.
  const id = form.credential?.paramLong1;
  const opened = id == null ? undefined : unchangedUnposted(id, form.seenAs, context);
  if (typeof opened === 'string') return opened;
  // This can still fail, so it comes before anything is added or changed.
  const shifts = shiftsFrom(form, Number(form.storeId), context);
  if (typeof shifts === 'string') return shifts;
  const [first, ...others] = shifts;
  const added = (opened ? others : shifts).map((shift) => addUnposted(context.store, shift));
  // The opened object is changed in place. If it is opened and the form yields Monday and Tuesday,
  // Monday's values go into it and only Tuesday is added.
  return opened ? [Object.assign(opened, first), ...added] : added;
}

/** The chosen shifts; or, if one of them cannot be posted, which one and why. */
function allOf(
  names: readonly (string | undefined)[],
  chosen: readonly (UnpostedShift | string)[],
): UnpostedShift[] | string {
  // names and chosen must have the same length and order. All faults are gathered, so the
  // supervisor sees them in one message.
  const faults = chosen.flatMap((shift, index) =>
    typeof shift === 'string' ? `${names[index]}: ${shift}` : [],
  );
  if (faults.length) return ['Nothing has been posted.', ...faults].join(' ');
  // No strings are left here; the filter only narrows the type. An empty selection gets a message
  // of its own.
  const shifts = chosen.filter((shift) => typeof shift !== 'string');
  return shifts.length ? shifts : 'Please select a shift.';
}

function post(
  shifts: UnpostedShift[],
  reach: { reach?: 'district' | 'others' },
  { store }: LoggedInContext,
): PortalReply {
  for (const shift of shifts) {
    // The reach and the task are written onto the object that postShift returns. The unposted
    // shift is removed only after that, so it is not offered twice.
    Object.assign(postShift(store, shift), reach, { task: shift.task });
    removeUnposted(store, shift);
  }
  return DONE;
}

function reachOf(ownStore?: boolean, otherStores?: boolean) {
  // Own store only gives undefined, other stores only gives "others", and both give "district". A
  // plain string is a refusal, so the reach itself is wrapped in an object.
  if (!ownStore && !otherStores) return 'Please select an employee type.';
  return { reach: otherStores ? (ownStore ? 'district' : 'others') : undefined } as const;
}

/**
 * Takes a shift without an id, because the form for a single post describes shifts that may not be
 * stored yet.
 */
function beanOf(shift: Omit<UnpostedShift, 'id'>, { store, session }: LoggedInContext): PostedBean {
  return {
    displayStartEndTimeStr: timesOf(shift),
    cutOffTimeStr: dateTimeText(bidDeadline(shift), session.person),
    subDeptLaborTask: `${labelsOf(store, shift).orgTypeName} / ${taskName(store, shift)}`,
  };
}

function timesOf({ start, end }: Hours): string {
  return `${clock(start)} - ${clock(end)}`;
}
