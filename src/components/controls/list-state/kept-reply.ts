import { computed, signal } from '@angular/core';
import type { CallOptions, CallResult } from '@app/providers/portal/portal';
import { ListLoad } from './list-load';

/**
 * The newest reply to a request, with the state of its load, for a card that shows it. When a later load fails, the
 * reply stays. Create it in a field initializer.
 */
export class KeptReply<Reply> {
  protected readonly load = new ListLoad();

  readonly data = signal<Reply | undefined>(undefined);
  readonly state = computed(() => {
    if (this.data() !== undefined) return 'filled';
    return this.load.state() === 'failed' ? 'failed' : 'loading';
  });
  /** Why the load failed, where the portal gave a reason. */
  readonly reason = this.load.reason.asReadonly();

  constructor(private readonly request: () => Promise<Reply>) {}

  /** The state of a card that lists these rows of the reply. */
  stateWith(rows: readonly unknown[]) {
    return this.state() === 'filled' && !rows.length ? 'empty' : this.state();
  }

  /** Forgets the reply, and ignores a load that is still running. */
  startOver(): void {
    this.load.cancel();
    this.load.state.set('loading');
    this.data.set(undefined);
  }

  protected async fetch(options?: Omit<CallOptions, 'load'>): Promise<CallResult<Reply>> {
    const result = await this.load.call(this.request, options);
    if (result.ok) this.data.set(result.reply);
    return result;
  }
}
