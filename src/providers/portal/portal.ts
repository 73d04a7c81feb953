import { inject, Injectable } from '@angular/core';
import { isScriptError } from '@app/common/error-text';
import { isRefusal, SessionEnded } from '@app/domain/portal/reply-check';
import { NO_ANSWER } from '@app/domain/portal/sending';
import { onSessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';

/** What came of a call. The error is a text where the portal refused, and missing where the reply was dropped. */
export type CallResult<T> =
  { ok: true; reply: T; error?: undefined } | { ok: false; reply?: undefined; error?: unknown };

export interface CallOptions {
  /** False shows no loading overlay; a text stands in place of "Please wait...". */
  overlay?: boolean | string;
  /** Errors are handed back and not shown. */
  silent?: boolean;
  /** After a while the user reads that the server is busy, and a later reply is dropped. */
  slowServerWarning?: boolean;
  /** Drops the reply, or the error, once a newer call with the same `Load` has begun. */
  load?: Load;
}

/** Numbers the loads of one thing, a list for example, so that only the newest one counts. */
export class Load {
  private newest = 0;

  /** Starts a load; the returned function tells whether it is still the newest. */
  begin(): () => boolean {
    this.newest++;
    return this.current();
  }

  /** The same test for the load that was begun last. */
  current(): () => boolean {
    const mine = this.newest;
    return () => mine === this.newest;
  }

  /** Ignores the replies of all running loads. */
  cancel(): void {
    this.newest++;
  }
}

let isQuiet = false;

/**
 * For a load that nobody has asked for, over data that is already shown. A call that starts while `load` runs leaves the
 * screen free, and fails without a word where the portal cannot be reached: the next return loads again.
 */
export function quietly(load: () => unknown): void {
  isQuiet = true;
  try {
    load();
  } finally {
    isQuiet = false;
  }
}

/** Calls the portal the way every screen does: overlay on, request, overlay off, errors shown once. */
@Injectable({ providedIn: 'root' })
export class Portal {
  private readonly uiTool = inject(UiTool);
  private readonly sessions = new Load();

  constructor() {
    // On a shared device a late reply would reach the next user.
    onSessionEnd(() => this.sessions.cancel());
  }

  /**
   * `request` is one operation of a client, or a chain of them under one overlay. Operations reject on a refusal or a
   * malformed reply, so a chain stops there:
   *
   * ```ts
   * const { ok, reply } = await this.portal.call(async () => {
   *   const { landing } = await this.dashboard.enterDashboard(requestCredential());
   *   return this.dashboard.findSow2Data({ landing, credential: requestCredential() });
   * });
   * ```
   */
  async call<T>(request: () => Promise<T>, options: CallOptions = {}): Promise<CallResult<T>> {
    const { overlay = true, silent = false } = options;
    const isUnasked = isQuiet;
    const isNewest = options.load?.begin();
    const isSameSession = this.sessions.current();
    const loading = overlay && !isUnasked ? this.showLoading(overlay) : undefined;
    const warning = options.slowServerWarning ? this.uiTool.setTimeoutWarn() : undefined;
    const settle = (): boolean => {
      const isInTime = warning === undefined || this.uiTool.clearTimeoutWarn(warning);
      if (loading !== undefined) this.uiTool.hideLoadingOf(loading);
      return isInTime;
    };

    const result = await resultOf(request);
    if (!settle() || !isSameSession() || isNewest?.() === false) return { ok: false };
    if (!result.ok && isUnasked && !isAnswer(result.error)) {
      UiTool.isScreenOutdated ||= isOutOfReach(result.error);
      return { ok: false };
    }
    if (!result.ok && !silent) this.uiTool.showError(result.error);
    return result;
  }

  /** The overlay needs no time limit, because each request has one of its own. */
  private showLoading(overlay: true | string): number {
    return this.uiTool.showLoading(overlay === true ? undefined : overlay, Infinity);
  }
}

/** Whether the portal has refused, or has ended the session: the user can do something about both. */
function isAnswer(error: unknown): boolean {
  return typeof error === 'string' || error instanceof SessionEnded;
}

function isOutOfReach(error: unknown): boolean {
  const { status, name } = (error ?? {}) as { status?: number; name?: string };
  return name === 'TimeoutError' || NO_ANSWER.includes(Number(status));
}

async function resultOf<T>(request: () => Promise<T>): Promise<CallResult<T>> {
  try {
    return { ok: true, reply: await request() };
  } catch (error) {
    // The user reads the unknown-error text, so the cause goes to the console.
    if (isScriptError(error)) console.warn('A portal call failed:', error);
    return { ok: false, error: isRefusal(error) ? error.message : error };
  }
}
