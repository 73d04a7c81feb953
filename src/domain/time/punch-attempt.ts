import type { ClockAssociate, ClockPunch, PunchType } from './punch';

const STALE_AFTER_MS = 5 * 60_000;
/** Not the clock's id, which can be another one each time that the clock is opened. */
const SAME_FIELDS = ['associateId', 'punchType'] as const;

/** One attempt to punch, from pressing the button to the clock's reply. Times are 0 until they are set. */
export interface Attempt {
  type?: PunchType;
  buttonPressTime: number;
  /** Set when the punch is first sent, so that the time does not change while the user answers questions. */
  punchTime: number;
  /** An administrator's permission, which is valid for this attempt only. */
  override?: { adminId: ClockAssociate['associateId']; askedAt: number };
}

export const NO_ATTEMPT: Attempt = { buttonPressTime: 0, punchTime: 0 };

/** Starts an attempt. Pressing the same button again continues the unfinished one with its times. */
export function pressed(attempt: Attempt, type: PunchType, now: number): Attempt {
  if (attempt.type === type) return attempt;
  return { ...attempt, type, buttonPressTime: now, punchTime: 0 };
}

export function sent(attempt: Attempt, now: number): Attempt {
  return { ...attempt, punchTime: attempt.punchTime || now };
}

/**
 * Whether this punch was sent a moment ago without getting a reply. Sent again unchanged, the portal records it only
 * once.
 */
export function isSamePunch(
  lost: ClockPunch | undefined,
  next: ClockPunch,
  now: number,
): lost is ClockPunch {
  const isFresh = now - (lost?.submitTime ?? 0) < STALE_AFTER_MS;
  return isFresh && SAME_FIELDS.every((name) => lost?.[name] === next[name]);
}

/** The punch with the times of the attempt. Times older than five minutes are replaced or dropped. */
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
