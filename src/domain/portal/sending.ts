import { isRefusal, Refusal } from './reply-check';

/** 20 kB a second: a poor mobile connection. */
const BYTES_PER_MS = 20;

/** There was no reply, or it came from a gateway that could not reach the portal. */
export const NO_ANSWER = [0, 502, 503, 504];

/** What an operation does on the portal. The client of each area tells it, see `PortalService`. */
export type Effect = 'read' | 'change' | 'set' | 'takeBack';

/**
 * The same content within this time repeats a sending that got no answer. Later it is a new entry, such as a second
 * punch.
 */
export const REPEATED_WITHIN_MS = 10 * 60_000;

/** What an unanswered sending is no longer, once a later one has had this effect in the same service. */
const OVERRULED: Record<Effect, readonly Effect[]> = {
  read: [],
  change: [],
  // Muted, unmuted, muted again: the last one is not the first.
  set: ['set', 'takeBack'],
  // Entered, deleted, entered again: that is a new entry.
  takeBack: ['change', 'set'],
};

/** Whether the same content is no repetition any more, since the user has undone or replaced it meanwhile. */
export function isOverruled(
  earlier: { service: string; effect: Effect },
  later: { service: string; effect: Effect },
): boolean {
  return earlier.service === later.service && OVERRULED[later.effect].includes(earlier.effect);
}

/** The time limit for a request on a slow connection. Photos are part of the body. */
export function timeoutFor(body: string, minMs = 60_000): number {
  return minMs + Math.floor(body.length / BYTES_PER_MS);
}

/** Whether the portal may have processed a request that failed. With status 503 or 4xx, or a refusal, it has not. */
export function mayHaveArrived(error: unknown): boolean {
  const { status = 0 } = (error ?? {}) as { status?: number };
  return !(error instanceof Refusal) && status !== 503 && !isRejected(error);
}

/**
 * Whether the portal has answered with a no, which it repeats for the same id: the next try of a stored sending needs a
 * new one. A busy gateway, with status 503, says nothing about the tries before.
 */
export function isRejected(error: unknown): boolean {
  const { status = 0 } = (error ?? {}) as { status?: number };
  return isRefusal(error) || (status >= 400 && status < 500);
}
