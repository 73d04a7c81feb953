/*
 * Runs sequences of punches through `processPunch` on a fresh store and checks the replies and the
 * paid hours. `mayasClock` supplies both: `punch` sends one punch at an hour of today, and `hours`
 * reads back what was stored. The calls within a test build on each other, so their order matters.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Credential } from '@app/domain/session/credential';
import { type ClockPunch, newPunch, PunchType } from '@app/domain/time/punch';
import { fromZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { Store } from '../../store';
import { USUAL_DAY } from '../../test-caller';
import { timeOf } from '../schedule/shifts';
import { workedBy, workedHours } from './punches';
import { processPunch } from './punching';

const { IN, OUT, START_BREAK, END_BREAK, START_MEAL, END_MEAL, TRANS } = PunchType;
/**
 * Ending a shift needs an answer to the first question, or the reply only asks the questions.
 */
const ANSWERED = { attests: [{ question: 'Breaks?', answerType: 1, answer: 'true' }] };

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: USUAL_DAY }));
afterEach(() => void vi.useRealTimers());

function mayasClock() {
  const store = new Store();
  const [person] = store.company.people;
  const context = { store, configuration: {}, session: { person } } as LoggedInContext;
  const punch = (type: PunchType, hour: number, fields: Partial<ClockPunch> = {}) => {
    const { timeZone } = store.homeOrg(person);
    // Hours count from midnight of today in the store's time zone, so 24.5 is 0:30 on the next
    // day.
    const punchTime = +fromZonedTime(timeZone, timeOf({ date: store.day(0) }, hour));
    const record = newPunch({ associateId: person.id } as Credential, type);
    return processPunch({ ...record, punchTime, ...fields }, context).message;
  };
  const hours = () => workedBy(store, person, store.day(0)).map((one) => workedHours(store, one));
  return { punch, hours };
}

it('pays breaks but not meals, for each department of a shift over midnight', () => {
  const { punch, hours } = mayasClock();
  punch(IN, 20, { confirmed: true });
  punch(START_BREAK, 21);
  punch(END_BREAK, 21.25);
  punch(TRANS, 24.5, { transitionCode: 106 });
  punch(START_MEAL, 25);
  punch(END_MEAL, 25.5);
  punch(OUT, 27, ANSWERED);
  // The first part runs from 20 to 24.5 with its break paid, giving 4.5. The second runs from 24.5
  // to 27 less the half-hour meal, giving 2, and still belongs to the day the shift began.
  expect(hours()).toEqual([4.5, 2]);
});

it('takes no punch twice, out of order, for somebody else, or on an unproven override', () => {
  const { punch, hours } = mayasClock();
  expect(punch(OUT, 9)).toMatch(/not started a shift/);
  expect(punch(IN, 9, { associateId: 5002 })).toMatch(/cannot take/);
  expect(hours()).toEqual([]);
  punch(IN, 9);
  expect(punch(IN, 9)).toMatch(/already clocked in since 9:00 AM/);
  expect(punch(END_BREAK, 10)).toMatch(/not started a break/);
  punch(START_MEAL, 13);
  expect(punch(OUT, 13.1, ANSWERED)).toMatch(/end it first/);
  // 13 to 13.1 is six minutes, and naming an administrator's id does not lift the limit by itself.
  expect(punch(END_MEAL, 13.1, { overrideAdminId: 5007 })).toMatch(/at least 20 minutes/);
});
