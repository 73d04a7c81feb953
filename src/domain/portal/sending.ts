/** 20 kB a second: a poor mobile connection. */
const BYTES_PER_MS = 20;

/**
 * Operations that only read. A name that is missing here does no harm: its requests carry an id that nobody needs.
 * `loginPost` is here because the answer to a login belongs to one session.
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

/** How long a request may take on a poor connection. Photos travel inside its body. */
export function timeoutFor(body: string, leastMs = 60_000): number {
  return leastMs + Math.floor(body.length / BYTES_PER_MS);
}

/** Whether the portal may have acted although no answer came. A 503 or a 4xx turns a request away unread. */
export function mayHaveArrived(error: unknown): boolean {
  const { status = 0 } = (error ?? {}) as { status?: number };
  return status !== 503 && (status < 400 || status >= 500);
}
