/** What the HTTP client tells of a request that failed. */
export interface RequestFailure {
  status?: number;
  statusCode?: number;
  /** What came back with the failure. */
  error?: unknown;
}

const MISSING = [404, 405];
/** Nothing came back, or a gateway answered for a portal that it did not reach. */
const NO_ANSWER = [0, 502, 503, 504];
const SAID_TO_BE_MISSING = /RESTEASY003210|Could not find resource|ForOneTaskV2/i;

/** Whether the portal says that it has no such operation. A portal that was not reached says nothing. */
export function isMissingOperation(failure: RequestFailure): boolean {
  const status = statusOf(failure);
  if (MISSING.includes(Number(status))) return true;
  return !NO_ANSWER.includes(Number(status)) && SAID_TO_BE_MISSING.test(textOf(failure.error));
}

export function statusOf({ status, statusCode }: RequestFailure): number | '?' {
  return status ?? statusCode ?? '?';
}

function textOf(answer: unknown): string {
  return typeof answer === 'string' ? answer : JSON.stringify(answer ?? '');
}
