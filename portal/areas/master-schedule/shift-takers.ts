/*
 * Lets a shift change hands: it is given to a colleague, whole or one part of it, or exchanged for
 * a shift of a colleague. For each way, one operation answers with the data of a form and another
 * takes the form back and writes the change. On saving, the form supplies only ids, choices and
 * ticks; the shift, the colleague and the violations are worked out again from the store. A
 * violation that is still not allowed stops the change before anything is written. Helpers return
 * a string when something is wrong, and the operations turn that string into a refusal.
 */
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { ReplacerData } from '@app/domain/master-schedule/replacement';
import type { SwapData } from '@app/domain/master-schedule/shift-swap';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import { choices } from '../../choices';
import { dateTimeText, weekdayTimeText } from '../../dates';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Store } from '../../store';
import { giveShift, shiftToGive, swapShifts } from '../schedule/changes';
import { partId, partsOf, type Shift, timeOf } from '../schedule/shifts';
import { notAllowed, violationsOf, withTicks } from '../schedule/violations';
import { partNamedBy, shiftNamedBy } from './shift-detail';
import { colleaguesOf, swapShift, swapShiftsOf } from './swap-shifts';

const NOBODY = 'Please select an employee.';

/** A supervisor gives a shift to somebody else, or exchanges it for another one. */
export const shiftTakers: Partial<Operations<MasterScheduleOperations>> = {
  replaceMasterScheduleTimeRange: (detail, context) => {
    const shift = shiftNamedBy(detail, context);
    if (typeof shift === 'string') return refuse(shift);
    const { person } = context.session;
    const [originalStartTimeStr, originalEndTimeStr] = [shift.start, shift.end].map((hour) =>
      dateTimeText(timeOf(shift, hour), person),
    );
    const associateItems = choices(colleaguesOf(shift.person, context.store));
    return {
      message: '',
      seenAs: detail['seenAs'],
      originalStartTimeStr,
      originalEndTimeStr,
      associateItems,
      ...offerOf(shift, context.store),
    };
  },
  saveReplaceMasterSchedule: (form, context) => {
    const shift = shiftNamedBy(form, context);
    if (typeof shift === 'string') return refuse(shift);
    return give(shift, form, form.mViolationList, context);
  },

  // Sends back all the parts of a shift, but only the named part is marked as selected and carries
  // colleagues and violations.
  replaceTransitionScheduleTimeRange: (detail, context) => {
    const shift = shiftNamedBy(detail, context);
    if (typeof shift === 'string') return refuse(shift);
    const named = partNamedBy(detail, shift);
    const offer = offerOf(named, context.store);
    // The parts are matched with the sent list by position, so both must be in the same order.
    // Where the sent list has no entry, sentPart is undefined and spreading it adds nothing.
    const parts = partsOf(shift).map((part, index) => {
      const isNamed = part.start === named.start;
      const sentPart = detail.ddsScheduleMasterSchedule?.transientTransitionScheduleList?.at(index);
      return { ...sentPart, transientIsSelected: isNamed, ...(isNamed && offer) };
    });
    return {
      message: '',
      seenAs: detail['seenAs'],
      ddsScheduleMasterSchedule: {
        ...detail.ddsScheduleMasterSchedule,
        transientTransitionScheduleList: parts,
      },
    };
  },
  saveReplaceTransitionSchedule: (form, context) => {
    const shift = shiftNamedBy(form, context);
    if (typeof shift === 'string') return refuse(shift);
    const part = partNamedBy(form, shift);
    // The id of a part depends on its position in the shift, which is found by the start hour. The
    // sent list is then searched by this id, not by position.
    const id = partId(
      shift,
      partsOf(shift).findIndex(({ start }) => start === part.start),
    );
    const sentPart = form.ddsScheduleMasterSchedule?.transientTransitionScheduleList?.find(
      ({ transitionScheduleId }) => transitionScheduleId === id,
    );
    // The colleagues and the lists of violations run in parallel, so the position of the selected
    // colleague also finds the ticks. With nobody selected the position is -1, which reads
    // undefined, and give gets no ticks.
    const position =
      sentPart?.mAssociateSelectorList?.findIndex(({ isSelected }) => isSelected) ?? -1;
    const ticked = sentPart?.mViolationListForAll?.[position];
    // The copy has the hours of the part, so violations are checked for those hours, and its id is
    // what shiftToGive receives. The recipient comes from associateId, so that must name the same
    // colleague as the selected entry that supplied the ticks.
    return give({ ...part, id }, form, ticked, context);
  },

  swapMasterScheduleTimeRange: (detail, context) => {
    const shift = shiftNamedBy(detail, context);
    if (typeof shift === 'string') return refuse(shift);
    const { store, session } = context;
    const colleagues = colleaguesOf(shift.person, store);
    const text = (hour: number) => weekdayTimeText(timeOf(shift, hour), session.person);
    // The lists of shifts stand in the order of the colleagues, one list for each, even if it is
    // empty. The violations start empty because no shift has been chosen yet;
    // getMasterSwapViolation fills them in.
    return {
      message: '',
      seenAs: detail['seenAs'],
      associateName: shift.person.name,
      originalStartTimeStr: text(shift.start),
      originalEndTimeStr: text(shift.end),
      mAssociateSelectorList: colleagues.map(({ id, name }) => ({ associateId: id, hrName: name })),
      mMasterScheduleListForAll: colleagues.map((colleague) =>
        swapShiftsOf(colleague, store).map((one) => swapShift(one, session.person, store)),
      ),
      mViolationListFrom: [],
      mViolationListTo: [],
    };
  },
  // Works out the same violations as saving does, but changes nothing, so that the supervisor can
  // tick them first.
  getMasterSwapViolation: (form, context) => {
    const sides = swapSides(form, context);
    return typeof sides === 'string' ? refuse(sides) : { ...form, message: '', ...sides.broken };
  },
  saveSwapMasterSchedule: (form, context) => {
    const sides = swapSides(form, context);
    if (typeof sides === 'string') return refuse(sides);
    const { mViolationListFrom, mViolationListTo } = sides.broken;
    // Either person's violations can stop the exchange. Those of the "from" side come first, so
    // they are also named first.
    const refusal = refusalFor([...mViolationListFrom, ...mViolationListTo]);
    if (refusal) return refuse(refusal);
    swapShifts(sides.shift, sides.other);
    return DONE;
  },
};

/**
 * Both lists are built from the same sorted colleagues, so index n means the same person in each.
 * A save relies on this to find the ticks.
 */
function offerOf(shift: Shift, store: Store) {
  const colleagues = colleaguesOf(shift.person, store);
  return {
    mAssociateSelectorList: colleagues.map(({ id, name }) => ({ associateId: id, hrName: name })),
    mViolationListForAll: colleagues.map((colleague) => violationsOf(store, colleague, shift)),
  };
}

function give(
  shift: Shift,
  { associateId }: ReplacerData,
  ticked: ScheduleViolation[] | null | undefined,
  { store }: LoggedInContext,
) {
  // A colleague is only found among those of the shift's own person, so an id from another store
  // is refused. An undefined associateId becomes NaN, which equals no id.
  const colleague = colleaguesOf(shift.person, store).find(({ id }) => id === Number(associateId));
  if (!colleague) return refuse(NOBODY);
  const refusal = refusalFor(withTicks(violationsOf(store, colleague, shift), ticked));
  // The shift is looked up only if no violation stands in the way. An undefined result therefore
  // has two causes, and the message below tells them apart.
  const given = refusal ? undefined : shiftToGive(store, shift.id);
  if (!given) return refuse(refusal ?? 'This shift no longer exists.');
  giveShift(given, colleague);
  return DONE;
}

/** Both shifts, and the violations for either person, with the ticks of the supervisor. */
function swapSides(form: SwapData, context: LoggedInContext) {
  const { store } = context;
  const shift = shiftNamedBy(form, context);
  if (typeof shift === 'string') return shift;
  const chosen = form.mAssociateSelectorList?.find(({ isSelected }) => isSelected);
  // The wanted shift is searched among those that the selected colleague can still exchange. If
  // nobody is selected, or the shift has been locked or moved out of reach since, the result is
  // the same message.
  const owner = colleaguesOf(shift.person, store).find(
    ({ id }) => id === Number(chosen?.associateId),
  );
  const other =
    owner && swapShiftsOf(owner, store).find(({ id }) => id === Number(form.swapMasterScheduleId));
  if (!other) return 'This shift can no longer be had. Please select another one.';
  // Each person is checked against the shift they would receive, with the one they would give up
  // as the last argument.
  return {
    shift,
    other,
    broken: {
      mViolationListFrom: withTicks(
        violationsOf(store, shift.person, other, shift),
        form.mViolationListFrom,
      ),
      mViolationListTo: withTicks(
        violationsOf(store, other.person, shift, other),
        form.mViolationListTo,
      ),
    },
  };
}

/**
 * Names the first violation that is not allowed; undefined means that the change may go ahead.
 */
function refusalFor(violations: ScheduleViolation[]): string | undefined {
  const [open] = notAllowed(violations);
  return open && `This violation is not allowed: ${open.constraintName}.`;
}
