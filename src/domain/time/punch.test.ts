/*
 * Checks what a clock's reply asks of the user, how long the times of an attempt stay valid, and
 * how the PIN pad reacts to keys. The current time is passed in as an argument, so no fake timers
 * are needed. `punch` and `open` are shared by several cases, which works because the functions
 * leave their arguments unchanged.
 */
import type { Credential } from '@app/domain/session/credential';
import { emptyPad, erased, type Pad, shownDigits, withDigit } from './pin-pad';
import { type ClockPunch, newPunch, nextStep, PunchType, replyText } from './punch';
import { NO_ATTEMPT, pressed, sent, stamped } from './punch-attempt';

const punch = newPunch({ associateId: 5001 } as Credential, PunchType.IN);
const START = 1_700_000_000_000;
const attests = [{ question: 'Breaks?', answerType: 1 }];

// Confirming comes before answering, and questions are asked only if `showAttests` is set and the
// list has entries.
it.each([
  [{ needConfirm: true, showAttests: true, attests }, 'confirm'],
  [{ needConfirm: true, confirmed: true, showAttests: true, attests }, 'attest'],
  [{ needConfirm: true, confirmed: true }, 'done'],
  [{ showAttests: true, attests: [] }, 'done'],
  [{ showAttests: true }, 'done'],
  [{ attests }, 'done'],
])('the reply %j leads to "%s"', (reply, step) =>
  expect(nextStep({ ...punch, ...reply })).toBe(step),
);

it('takes a reply without a punch for a refusal', () =>
  expect(nextStep({ message: 'Your session has ended.' } as ClockPunch)).toBe('refused'));

it('reads `messages` only where `message` is missing', () => {
  expect(replyText({ ...punch, messages: 'Second' })).toBe('Second');
  expect(replyText({ ...punch, message: 'First', messages: 'Second' })).toBe('First');
});

describe('an attempt', () => {
  const override = { adminId: 5007, askedAt: START - 1000 };
  // Permission, button press and sending lie one second apart, so that each expires at a different
  // row of the table below.
  const open = sent(pressed({ ...NO_ATTEMPT, override }, PunchType.OUT, START), START + 1000);

  it('keeps its times for the same button, and only its override for another', () => {
    expect(sent(pressed(open, PunchType.OUT, START + 9000), START + 9000)).toEqual(open);
    expect(pressed(open, PunchType.IN, START + 9000)).toEqual({
      type: PunchType.IN,
      buttonPressTime: START + 9000,
      punchTime: 0,
      override,
    });
  });

  // A time expires at exactly 300,000 ms. The permission was asked for 1,000 ms before START, so
  // it is dropped at 299,000; the button press follows at 300,000. The punch time expires at
  // 301,000 and is replaced by the current time instead of 0.
  it.each([
    [298_999, START + 1000, START, START - 1000],
    [299_000, START + 1000, START, 0],
    [300_000, START + 1000, 0, 0],
    [301_000, START + 301_000, 0, 0],
  ])(
    'drops what is five minutes old, after %i ms',
    (ms, punchTime, buttonPressTime, overrideTime) =>
      expect(stamped(punch, open, START + ms)).toMatchObject({
        punchTime,
        buttonPressTime,
        overrideTime,
        submitTime: START + ms,
        overrideAdminId: 5007,
      }),
  );
});

// "<" stands for the erase key. The eleventh digit is ignored, so erasing one of the ten leaves
// nine. An error leaves no digits behind, so erasing then returns to "MA".
it.each<[Pad, string, string, string]>([
  [emptyPad('MA'), '12345678901<', 'MA', '123456789'],
  [emptyPad('MAP'), '246<', 'MAP', '**'],
  [emptyPad('MAP'), '2<<', 'MA', ''],
  [emptyPad('MAP', 'Wrong'), '2', 'MAP', '*'],
  [emptyPad('MAP', 'Wrong'), '<', 'MA', ''],
])('the pad %j after the keys %s is in mode %s and shows "%s"', (start, keys, mode, shown) => {
  const pad = [...keys].reduce(
    (now, key) => (key === '<' ? erased(now) : withDigit(now, key)),
    start,
  );
  expect([pad.mode, shownDigits(pad), pad.error]).toEqual([mode, shown, undefined]);
});
