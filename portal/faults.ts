import type { ServerResponse } from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';
import type { PortalPath } from '@app/domain/portal/services';
import { sendJson, sendPage } from './http';
import { refuse } from './operations';

/** How an operation fails. With only a delay, it succeeds late. */
export interface Fault {
  /** Milliseconds before anything happens. */
  delay?: number;
  /** The connection breaks without an answer. */
  drop?: boolean;
  /** The operation does its work, then the connection breaks without an answer. */
  dropAnswer?: boolean;
  status?: number;
  /** Sent instead of the operation's own reply. */
  reply?: unknown;
  /** A body that is no JSON, as a proxy's login page; it may be empty. */
  page?: string;
  /** How many requests go wrong; without it, all of them. */
  times?: number;
}

export class Faults {
  private readonly faults = new Map<string, Fault>();

  /** Adds a fault, until the returned function is called. */
  add(path: PortalPath | '*', fault: Fault): () => void {
    this.faults.set(path, { ...fault });
    return () => void this.faults.delete(path);
  }

  /** The fault that the next request to this path meets. */
  take(path: string): Fault | undefined {
    const fault = [path, '*'].map((key) => this.faults.get(key)).find((it) => it && it.times !== 0);
    if (fault?.times) fault.times--;
    return fault;
  }
}

/** Applies a fault; false if the operation itself must still run. */
export async function applyFault(fault: Fault, response: ServerResponse): Promise<boolean> {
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
