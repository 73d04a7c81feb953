import { KeptReply } from '@app/components/controls/list-state/kept-reply';
import type { ClassicHome } from './classic-home';

/** One of the home's data sets. */
export class HomeSet<Reply> extends KeptReply<Reply> {
  constructor(
    private readonly home: ClassicHome,
    request: () => Promise<Reply>,
  ) {
    super(request);
  }

  /** False where nothing came, or a newer load has overtaken this one. */
  refresh(): Promise<boolean> {
    return this.home.follow(this.update());
  }

  /** The same while the old data still lead on: nobody is asked to wait. */
  async update(): Promise<boolean> {
    const { ok, error } = await this.fetch({ silent: true });
    if (error) this.home.tell(error);
    return ok;
  }
}
