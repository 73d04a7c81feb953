/** 20 kB a second: a poor mobile connection. */
const BYTES_PER_MS = 20;

/**
 * The names of operations that only read data. An operation that changes data must not match: without an id, the portal
 * could book it twice after a lost reply. If a reading one is missing, its requests only get an id that they don't need.
 * `loginPost` is included because the reply to a login belongs to one session.
 */
const READS = [
  /^(base|check|download|enter|fetch|find|get|go|has|init|load|login|prepare|preview|pull|query|reduce|refresh)/,
  /^(search|validate|view|properties$|store\/|grind\/|shrink\/|item\/(info|upc)(\/|$))/,
  /\/(list|pending[-\d]*|saved|with-items|items?|departments|species|subprimals)(\/|$)/,
];

/** Whether a request can be repeated without a second entry on the portal. */
export function isRead(operation: string): boolean {
  return READS.some((names) => names.test(operation));
}

/** The same content within this time repeats a failed sending. Later it is a new entry, such as a second punch. */
export const REPEATED_WITHIN_MS = 10 * 60_000;

/** The time limit for a request on a slow connection. Photos are part of the body. */
export function timeoutFor(body: string, minMs = 60_000): number {
  return minMs + Math.floor(body.length / BYTES_PER_MS);
}

/** Whether the portal may have processed a request that failed. With status 503 or 4xx it has not. */
export function mayHaveArrived(error: unknown): boolean {
  const { status = 0 } = (error ?? {}) as { status?: number };
  return status !== 503 && (status < 400 || status >= 500);
}
