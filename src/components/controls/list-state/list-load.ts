import { signal } from '@angular/core';
import { type CallResult, Load } from '@app/providers/portal/portal';

/** How far a list is on its way from the portal. `app-list-state` shows it while the list has no rows. */
export class ListLoad {
  private readonly loads = new Load();
  readonly state = signal<'loading' | 'loaded' | 'failed'>('loading');
  /** The portal's own words, where it refused. */
  readonly reason = signal('');

  /** Of several loads only the newest one counts: the reply of an older one is not to be shown. */
  async follow<T>(call: Promise<CallResult<T>>): Promise<CallResult<T>> {
    const isNewest = this.loads.begin();
    this.state.set('loading');
    const answer = await call;
    if (!isNewest()) return { ok: false };
    this.state.set(answer.ok ? 'loaded' : 'failed');
    this.reason.set(typeof answer.error === 'string' ? answer.error : '');
    return answer;
  }
}
