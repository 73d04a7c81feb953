import type { ServerResponse } from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';
import { sendJson, sendPage } from './http';
import { refuse } from './operations';

/** How an operation goes wrong. With a delay alone it answers rightly, but late. */
export interface Fault {
  /** Milliseconds before anything happens. */
  delay?: number;
  /** The connection breaks without an answer. */
  drop?: boolean;
  status?: number;
  /** Answered in place of the operation's own reply. */
  reply?: unknown;
  /** A body that is no JSON, as a proxy's login page; it may be empty. */
  page?: string;
}

/** Goes wrong as told; false when the operation itself is still to answer. */
export async function goWrong(fault: Fault, response: ServerResponse): Promise<boolean> {
  const { delay, drop, status, reply, page } = fault;
  if (delay) await pause(delay);
  if (drop) {
    response.destroy();
    return true;
  }
  if (page !== undefined) {
    sendPage(response, page);
    return true;
  }
  if (status === undefined && reply === undefined) return false;
  sendJson(response, reply === undefined ? refuse('') : reply, status);
  return true;
}
