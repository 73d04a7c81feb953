import type { ClockAssociate, ClockPunch, PunchType } from './punch';

const STALE_AFTER_MS = 5 * 60_000;
const SAME_FIELDS = ['associateId', 'clockId', 'punchType'] as const;

/** One try to punch, from the press to the clock's answer. Times are 0 until they are taken. */
export interface Attempt {
  type?: PunchType;
  buttonPressTime: number;
  /** Taken at the first send, so that answering questions does not move the punch. */
  punchTime: number;
  /** An administrator's permission, which ends with the attempt. */
  override?: { adminId: ClockAssociate['associateId']; askedAt: number };
}

export const NO_ATTEMPT: Attempt = { buttonPressTime: 0, punchTime: 0 };

/** The same button continues an attempt that was left open; another one starts with fresh times. */
export function pressed(attempt: Attempt, type: PunchType, now: number): Attempt {
  if (attempt.type === type) return attempt;
  return { ...attempt, type, buttonPressTime: now, punchTime: 0 };
}

export function sent(attempt: Attempt, now: number): Attempt {
  return { ...attempt, punchTime: attempt.punchTime || now };
}

/** Whether this is the punch whose answer was lost a moment ago. Sent again as it was, it is taken only once. */
export function isSamePunch(
  lost: ClockPunch | undefined,
  next: ClockPunch,
  now: number,
): lost is ClockPunch {
  const isFresh = now - (lost?.submitTime ?? 0) < STALE_AFTER_MS;
  return isFresh && SAME_FIELDS.every((name) => lost?.[name] === next[name]);
}

/** The punch with the attempt's times. One that is five minutes old no longer counts. */
export function stamped(punch: ClockPunch, attempt: Attempt, now: number): ClockPunch {
  const fresh = (time = 0) => (now - time < STALE_AFTER_MS ? time : 0);
  return {
    ...punch,
    punchTime: fresh(attempt.punchTime) || now,
    buttonPressTime: fresh(attempt.buttonPressTime),
    submitTime: now,
    overrideTime: fresh(attempt.override?.askedAt),
    overrideAdminId: attempt.override?.adminId ?? null,
  };
}
