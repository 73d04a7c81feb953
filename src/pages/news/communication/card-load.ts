import { signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { cardState } from '@app/widgets/shared/card-frame';

/** The data of one card, loaded each time that its page is shown. A failure keeps what there is. Create it in a field initializer. */
export class CardLoad<Reply> {
  private readonly load = new ListLoad();
  readonly data = signal<Reply | undefined>(undefined);

  constructor(private readonly request: () => Promise<Reply>) {
    whileShown(() => void this.refresh());
  }

  async refresh(): Promise<void> {
    const { ok, reply } = await this.load.call(this.request);
    if (ok) this.data.set(reply);
  }

  /** The state of the card that shows these rows of the data. */
  state(rows: readonly unknown[]) {
    if (!this.data() && this.load.state() === 'failed') return 'failed';
    return cardState(!!this.data(), rows);
  }
}
