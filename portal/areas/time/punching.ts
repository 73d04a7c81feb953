/*
 * Decides what happens to a punch pressed on the clock and words the reply. `judge` settles who is
 * punching, when, and whether the order is right, then starts a shift, changes department or adds
 * the punch to the open shift. A step that needs more from the user returns early with nothing
 * stored, and the clock sends the punch again with a confirmation or answers.
 */
import { isNullOrEmpty } from '@app/common/records';
import { AnswerType, type ClockAttest, type ClockPunch, PunchType } from '@app/domain/time/punch';
import { MINUTE_MS } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person, Store } from '../../store';
import { clock, shiftsOf } from '../schedule/shifts';
import { chargeLabels, usualCharge } from './charges';
import { isOverridden } from './clock-admins';
import { dayOf, openShift, orderFault, pressedAt, timeText } from './clock-state';
import { addPunch, addWorked, hourOf, type Punch, type WorkedShift } from './punches';
import { transitionTarget } from './transitions';

const MIN_LUNCH_MINUTES = 20;
/** In hours. Starting a shift this early needs no confirmation. */
const EARLY_GRACE = 0.25;

/**
 * Also decides which punches an open shift accepts in `judge`: a type without a text here is
 * refused. A transition branches off before the lookup.
 */
const RECORDED: Partial<Record<PunchType, string>> = {
  [PunchType.OUT]: 'Shift ended',
  [PunchType.START_BREAK]: 'Break started',
  [PunchType.END_BREAK]: 'Break ended',
  [PunchType.START_MEAL]: 'Lunch started',
  [PunchType.END_MEAL]: 'Lunch ended',
};

const QUESTIONS: ClockAttest[] = [
  { question: 'Did you get all your breaks today?', answerType: AnswerType.YES_NO, answer: null },
  { question: 'Minutes worked off the clock', answerType: AnswerType.NUMBER, answer: null },
  { question: 'Anything your supervisor should know?', answerType: AnswerType.TEXT, answer: null },
];

type Answer = Partial<ClockPunch>;
type Entry = Omit<Punch, 'id'>;

export function processPunch(punch: ClockPunch, context: LoggedInContext): ClockPunch {
  // The order of the spreads clears both flags sent along with a repeated punch, unless `judge`
  // sets them anew.
  return { ...punch, needConfirm: false, showAttests: false, ...judge(punch, context) };
}

function judge(punch: ClockPunch, context: LoggedInContext): Answer {
  const { store } = context;
  const { person } = context.session;
  if (Number(punch.associateId) !== person.id || !person.store)
    return refusal('This clock cannot take a punch for you.');
  const entry: Entry = { type: punch.punchType, at: pressedAt(store, person, punch) };
  // Later steps look at `entry`, not at the request, so an override that was not accepted has no
  // effect on them.
  if (isOverridden(punch, context)) entry.overrideAdminId = Number(punch.overrideAdminId);
  const shift = openShift(store, person, entry.at);
  const fault = orderFault(entry.type, shift);
  if (fault) return refusal(fault);
  // `startShift` stores the entry under whatever type it has, so `orderFault` must already have
  // refused those that cannot begin a shift.
  if (!shift) return startShift(store, person, punch, entry);
  if (entry.type === PunchType.TRANS) return changeDepartment(store, shift, punch, entry);
  const objection = lunchObjection(shift, entry) ?? questionsFor(punch);
  if (objection) return objection;
  const done = RECORDED[entry.type];
  if (!done) return refusal('This clock does not take such a punch.');
  addPunch(store, shift, { ...entry, attests: punch.attests ?? undefined });
  return { message: `${done} at ${timeText(entry)}.` };
}

/** The reply to a refused punch. Only its text differs from that to a recorded one. */
function refusal(reason: string): Answer {
  return { message: `Not recorded. ${reason}` };
}

/** A late start is simply recorded. An early one, or one without a scheduled shift, must be confirmed. */
function startShift(store: Store, person: Person, punch: ClockPunch, entry: Entry): Answer {
  const date = dayOf(entry.at);
  const hour = hourOf(entry);
  // Takes the first shift that has not ended yet. With one from 9:00 to 17:00, a punch at 8:45 is
  // within the grace, 8:44 asks for confirmation, and 17:00 counts as unscheduled.
  const planned = shiftsOf(store, person, date).find(({ end }) => hour < end);
  const isUnusual = !planned || hour < planned.start - EARLY_GRACE;
  if (isUnusual && !punch.confirmed && !entry.overrideAdminId) {
    const why = planned
      ? `Your shift begins at ${clock(planned.start)}.`
      : 'You are not scheduled now.';
    return { needConfirm: true, message: `${why} Start anyway?` };
  }
  const charge = usualCharge(planned ?? person);
  addPunch(store, addWorked(store, { person, date, planned, charge }), entry);
  return { message: `Shift started at ${timeText(entry)}.` };
}

function changeDepartment(
  store: Store,
  shift: WorkedShift,
  punch: ClockPunch,
  entry: Entry,
): Answer {
  const charge = transitionTarget(store, shift, punch);
  if (!charge) return refusal('You cannot move to this department or code.');
  // Both punches carry the same time, so the two parts meet without a gap.
  addPunch(store, shift, { ...entry, type: PunchType.END_TRANS });
  // The copy keeps the person, date and plan, so the new part stays on the day the shift began
  // even after midnight. `addWorked` replaces the copied id and punches with new ones.
  addPunch(store, addWorked(store, { ...shift, charge }), entry);
  return { message: `Moved to ${chargeLabels(store, charge).department} at ${timeText(entry)}.` };
}

function lunchObjection({ punches }: WorkedShift, entry: Entry): Answer | undefined {
  if (entry.type !== PunchType.END_MEAL || entry.overrideAdminId) return undefined;
  // Relies on the last punch being the start of the meal. Without any punch the result is NaN,
  // which fails the comparison below and is refused too.
  const minutes = (+entry.at - Number(punches.at(-1)?.at)) / MINUTE_MS;
  if (minutes >= MIN_LUNCH_MINUTES) return undefined;
  return refusal(`Lunch lasts at least ${MIN_LUNCH_MINUTES} minutes. A manager can override.`);
}

/**
 * Holds back the end of a shift until the first question is answered; the others are optional.
 * Attests already sent are returned as they came, so answers to the other questions are not lost.
 */
function questionsFor({ punchType, attests }: ClockPunch): Answer | undefined {
  if (punchType !== PunchType.OUT || !isNullOrEmpty(attests?.[0]?.answer)) return undefined;
  const message = attests?.length ? 'Please answer the first question.' : 'Before you go';
  return { showAttests: true, attests: attests?.length ? attests : QUESTIONS, message };
}
