import { KeptReply } from '@app/components/controls/list-state/kept-reply';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { keepEachLastDrawn } from '@app/providers/ui/drawing-failures';

/**
 * The data of one card, loaded with its page and each time that the user comes back. Create it in a field initializer.
 */
export class CardLoad<Reply> extends KeptReply<Reply> {
  constructor(request: () => Promise<Reply>) {
    super(request);
    keepEachLastDrawn({ shown: () => [this.data], load: this.load });
    void this.refresh();
    onReturn(() => this.refresh());
  }

  async refresh(): Promise<void> {
    await this.fetch();
  }
}
