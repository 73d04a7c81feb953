import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { PostedBean } from '@app/domain/master-schedule/virtual-offers';
import type { VirtualShift, VirtualWeek } from '@app/domain/master-schedule/virtual-schedule';
import { choices } from '../../choices';
import { dateText, dateTimeText, readDateText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { numbered } from '../requests/catalogue';
import { WEEKDAYS } from '../schedule/ranges';
import { bidDeadline, GONE, postShift } from '../schedule/posted-shifts';
import { offsetTool } from '../schedule/offsets';
import { clock, dayNumber, labelsOf, weekFrom } from '../schedule/shifts';
import {
  addUnposted,
  canPost,
  findUnposted,
  JOB_CODES,
  removeUnposted,
  shiftsFrom,
  taskName,
  tasksOf,
  type UnpostedShift,
  weekdayOf,
} from './open-shifts';

const CHANGED = 'This shift has been changed meanwhile. Please open it again.';
const NINE_TO_FIVE = { start: 9, end: 17 };
/** Only head office books flex workers, so that choice is disabled. */
const OFFER = {
  disabledGigOfEmployeeType: true,
  selectableIndivTypeItems: numbered('Primary', 'Borrowed', 'Flex', 'Crowdsourced'),
};

/** This portal's own fields: the store of the list from which the form was opened, and the shift as it was then. */
interface StoreForm extends VirtualShift {
  storeId?: number;
  seenAs?: string;
}

interface ListedBean extends PostedBean {
  scheduleId?: number;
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
  saveAndPostForSubNew: ({ primaryTypeSelected, borrowedTypeSelected, ...form }, context) => {
    const reach = reachOf(primaryTypeSelected, borrowedTypeSelected);
    if (typeof reach === 'string') return refuse(reach);
    const saved = save(form, context);
    return typeof saved === 'string' ? refuse(saved) : post(saved, reach, context);
  },

  enterSaveAndPostForSubNewMulti: ({ virturlScheduleListForSup }, context) => {
    const shifts = (virturlScheduleListForSup ?? [])
      .filter(({ selected }) => selected)
      .flatMap(({ indivScheduleId }) => findUnposted(indivScheduleId, context) ?? []);
    if (!shifts.length) return refuse(GONE);
    return {
      ...OFFER,
      message: '',
      postBeanList: shifts.map((shift) => ({
        ...beanOf(shift, context),
        scheduleId: shift.id,
        selected: true,
      })),
      employeeTypes: [true, false, false, false],
    };
  },
  saveAndPostForSubNewMulti: ({ postBeanList, employeeTypes }, context) => {
    const reach = reachOf(employeeTypes?.[0], employeeTypes?.[1]);
    if (typeof reach === 'string') return refuse(reach);
    const shifts = (postBeanList ?? [])
      .filter(({ selected }) => selected)
      .flatMap(({ scheduleId }: ListedBean) => findUnposted(scheduleId, context) ?? []);
    return shifts.length ? post(shifts, reach, context) : refuse('Please select a shift.');
  },
};

function openForm(week: VirtualWeek, context: LoggedInContext): StoreForm {
  const { store, session } = context;
  const { selectedVirScheduleId: id } = week;
  const shift = findUnposted(id, context);
  if (id != null && !shift) return refuse(GONE);
  const first = readDateText(week.selectWeekFirstDayStr ?? '', session.person);
  const times = shift ?? { date: first, ...NINE_TO_FIVE };
  const { departments } = store.company;
  return {
    message: '',
    seenAs: shift && stateOf(shift),
    storeId: shift?.store ?? Number(week.selectedStoreId),
    virtualScheduleId: shift?.id ?? null,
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
  const id = form.credential?.paramLong1;
  const opened = findUnposted(id, context);
  if (id != null && !opened) return GONE;
  if (opened && form.seenAs !== stateOf(opened)) return CHANGED;
  const shifts = shiftsFrom(form, Number(form.storeId), context);
  if (typeof shifts === 'string') return shifts;
  const [first, ...others] = shifts;
  const added = (opened ? others : shifts).map((shift) => addUnposted(context.store, shift));
  return opened ? [Object.assign(opened, first), ...added] : added;
}

function post(
  shifts: UnpostedShift[],
  reach: { reach?: 'district' | 'others' },
  { store }: LoggedInContext,
): PortalReply {
  for (const shift of shifts) {
    Object.assign(postShift(store, shift), reach, { task: shift.task });
    removeUnposted(store, shift);
  }
  return DONE;
}

function stateOf({ date, start, end, department, task, jobCode }: UnpostedShift): string {
  return [dayNumber(date), start, end, department, task, jobCode].join();
}

function reachOf(ownStore?: boolean, otherStores?: boolean) {
  if (!ownStore && !otherStores) return 'Please select an employee type.';
  return { reach: otherStores ? (ownStore ? 'district' : 'others') : undefined } as const;
}

function beanOf(shift: Omit<UnpostedShift, 'id'>, { store, session }: LoggedInContext): PostedBean {
  return {
    displayStartEndTimeStr: `${clock(shift.start)} - ${clock(shift.end)}`,
    cutOffTimeStr: dateTimeText(bidDeadline(shift), session.person),
    subDeptLaborTask: `${labelsOf(store, shift).orgTypeName} / ${taskName(store, shift)}`,
  };
}
