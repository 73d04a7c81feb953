import { DestroyRef, ElementRef, inject, signal } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { isScriptError } from '@app/common/error-text';
import { text } from '@app/common/text';
import { MalformedReply, SessionEnded } from '@app/domain/portal/reply-check';
import { isCovered } from '@app/providers/navigation/page-lifecycle';
import { type CallOptions, type CallResult, Load, Portal } from '@app/providers/portal/portal';
import {
  keepEachLastDrawn,
  onDrawingFailure,
  type ShownReply,
} from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * Loads a list from the portal and keeps its state, which `app-list-state` shows while the list has no rows. Create it
 * in a field initializer, with the signals that a reply changes: a reply with which the page cannot be drawn is taken
 * back. Set the rows only on success, so that a failed refresh keeps them:
 *
 * ```ts
 * protected readonly load = new ListLoad(() => [this.data]);
 *
 * const { ok, reply } = await this.load.call(() => this.journal.findEntries(requestCredential()));
 * if (ok) this.data.set(reply);
 * ```
 */
export class ListLoad {
  private readonly host = inject<ElementRef<Element>>(ElementRef, { optional: true });
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly loads = new Load();
  readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');
  /** Why it failed, where the portal answered at all. */
  readonly reason = signal('');

  constructor(shown?: ShownReply['shown']) {
    // The failure of a closed list would raise its alert over another page.
    inject(DestroyRef).onDestroy(() => this.cancel());
    onDrawingFailure(() => {
      if (this.state() === 'loaded') this.refuse();
      return false;
    });
    if (shown) keepEachLastDrawn({ shown, load: this });
  }

  /**
   * A portal call without the overlay. Its result is ignored if a newer call has started, and its failure is not shown
   * while another page covers this one.
   */
  async call<T>(
    request: () => Promise<T>,
    { silent = false, ...options }: Omit<CallOptions, 'load'> = {},
  ): Promise<CallResult<T>> {
    this.state.set('loading');
    const load = this.loads;
    const call = this.portal.call(request, { overlay: false, ...options, silent: true, load });
    const isNewest = this.loads.current();
    const result = await call;
    if (!isNewest()) return { ok: false };
    this.settle(result.ok ? 'loaded' : 'failed', result.error);
    const isTold = !silent && !isCovered(this.host?.nativeElement);
    if (isTold && result.error !== undefined) this.uiTool.showError(result.error);
    return result;
  }

  /**
   * Call it when the rows were not loaded by `call`, but came with the page or from its filter. A running call is
   * ignored then.
   */
  setLoaded(): void {
    this.cancel();
    this.state.set('loaded');
  }

  /** Rows that cannot be drawn were not loaded. */
  refuse(): void {
    this.settle('failed', new MalformedReply());
  }

  /** Ignores the result of a running call. */
  cancel(): void {
    this.loads.cancel();
  }

  private settle(state: 'loaded' | 'failed', error?: unknown): void {
    this.state.set(state);
    this.reason.set(reasonFor(error));
  }
}

function reasonFor(error: unknown): string {
  if (error instanceof SessionEnded) return text('common.loggedOut');
  if (error instanceof MalformedReply || isScriptError(error)) return CommonLabel.UNKNOWN_ERROR;
  return typeof error === 'string' ? error : '';
}
