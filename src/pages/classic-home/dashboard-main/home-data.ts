import { KeptReply } from '@app/components/controls/list-state/kept-reply';
import type { ClassicHome } from './classic-home';

/** One of the home's data sets. */
export class HomeData<Reply> extends KeptReply<Reply> {
  constructor(
    private readonly home: ClassicHome,
    request: () => Promise<Reply>,
  ) {
    super(request);
  }

  /** False after a failure, or if a newer load has overtaken this one. */
  refresh(): Promise<boolean> {
    return this.home.follow(this.update());
  }

  /** Like `refresh`, but the old data stay in use meanwhile: links do not ask the user to wait. */
  async update(): Promise<boolean> {
    const { ok, error } = await this.fetch({ silent: true });
    if (error) this.home.showError(error);
    return ok;
  }
}
