import { KeptReply } from '@app/components/controls/list-state/kept-reply';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { keepEachLastDrawn } from '@app/providers/ui/drawing-failures';

/** The data of one card, loaded each time that its page is shown. Create it in a field initializer. */
export class CardLoad<Reply> extends KeptReply<Reply> {
  constructor(request: () => Promise<Reply>) {
    super(request);
    keepEachLastDrawn({ shown: () => [this.data], load: this.load });
    whileShown(() => void this.refresh());
  }

  async refresh(): Promise<void> {
    await this.fetch();
  }
}
