import { NO_ANSWER } from '@app/domain/portal/sending';

/** The HTTP client's description of a failed request. */
export interface RequestFailure {
  status?: number;
  statusCode?: number;
  /** The body of the failed reply. */
  error?: unknown;
}

const MISSING = [404, 405];
const SAID_TO_BE_MISSING = /RESTEASY003210|Could not find resource|ForOneTaskV2/i;

/** Whether the portal lacks the operation. If the portal was not reached, that is unknown. */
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
