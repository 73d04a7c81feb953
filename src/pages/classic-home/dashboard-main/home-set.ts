import { computed, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import type { ClassicHome } from './classic-home';

/** One of the home's data sets. What was loaded last stays, whatever becomes of the next load. */
export class HomeSet<Reply> {
  private readonly load = new ListLoad();
  private readonly newest = signal<Reply | undefined>(undefined);

  readonly data = this.newest.asReadonly();
  /** Why it did not come, where the portal gave a reason. */
  readonly reason = this.load.reason;
  readonly cardState = computed(() => {
    if (this.data() !== undefined) return 'filled';
    return this.load.state() === 'failed' ? 'failed' : 'loading';
  });

  constructor(
    private readonly home: ClassicHome,
    private readonly request: () => Promise<Reply>,
  ) {}

  /** False where nothing came, or a newer load has overtaken this one. */
  refresh(): Promise<boolean> {
    return this.home.follow(this.update());
  }

  /** The same while the old data still lead on: nobody is asked to wait. */
  async update(): Promise<boolean> {
    const { ok, reply, error } = await this.load.call(this.request, { silent: true });
    if (ok) this.newest.set(reply);
    else if (error) this.home.tell(error);
    return ok;
  }

  /** Nothing of the role before stays. */
  startOver(): void {
    this.load.cancel();
    this.load.state.set('loading');
    this.newest.set(undefined);
  }
}
