import { inject, Injectable } from '@angular/core';
import { ErrorField, PortalReply } from '@app/domain/portal/portal-reply';
import { UiTool } from '@app/providers/ui/ui-tool';

/** What came of a call: the reply only where it is to be used. */
export type CallResult<T> =
  { ok: true; reply: T; error?: undefined } | { ok: false; reply?: undefined; error?: unknown };

export interface CallOptions {
  /** False shows no loading overlay; a text stands in place of "Please wait...". */
  overlay?: boolean | string;
  /** Errors are handed back and not shown. */
  silent?: boolean;
  /** After a while the user reads that the server is busy, and a later reply is dropped. */
  slowServerWarning?: boolean;
  /** The field in which this operation reports a refusal. */
  errorField?: ErrorField;
  /** Loads of one thing: a reply that a newer load has overtaken is dropped, errors too. */
  load?: Load;
}

/** Numbers the loads of one thing, a list for example, so that only the newest one counts. */
export class Load {
  private newest = 0;

  begin(): () => boolean {
    const mine = ++this.newest;
    return () => mine === this.newest;
  }

  /** Whatever is still on its way is dropped. */
  cancel(): void {
    this.newest++;
  }
}

/**
 * A login that succeeded may carry a message all the same. Whatever the operation, an ended session is refused in
 * `message`; where the operation's own field is there, that one counts.
 */
function refusal(reply: PortalReply | null | undefined, field: ErrorField): string {
  if (!reply || reply.successful) return '';
  return reply[field in reply ? field : 'message'] ?? '';
}

/** Calls the portal the way every screen does: overlay on, request, overlay off, errors shown once. */
@Injectable({ providedIn: 'root' })
export class Portal {
  private readonly uiTool = inject(UiTool);

  async call<T>(request: () => Promise<T>, options: CallOptions = {}): Promise<CallResult<T>> {
    const { overlay = true, silent = false, errorField = 'message' } = options;
    const isNewest = options.load?.begin();
    const loading = overlay ? this.showLoading(overlay) : undefined;
    const warning = options.slowServerWarning ? this.uiTool.setTimeoutWarn() : undefined;
    const settle = (): boolean => {
      const isInTime = warning === undefined || this.uiTool.clearTimeoutWarn(warning);
      if (loading !== undefined) this.uiTool.hideLoadingOf(loading);
      return isInTime;
    };

    let error: unknown;
    try {
      const reply = await request();
      if (!settle() || isNewest?.() === false) return { ok: false };
      error = refusal(reply as PortalReply | null | undefined, errorField);
      if (!error) return { ok: true, reply };
    } catch (failure) {
      settle();
      if (isNewest?.() === false) return { ok: false };
      error = failure;
    }
    if (!silent) this.uiTool.showError(error);
    return { ok: false, error };
  }

  private showLoading(overlay: boolean | string): number {
    return typeof overlay === 'string'
      ? this.uiTool.showLoading(overlay)
      : this.uiTool.showLoading();
  }
}
