/*
 * Loads the inbox and derives the rows, the filter figures and the unread badge from one flat list
 * of its mails. A rising count from the notification service triggers a reload, while opening a
 * mail can change the loaded inbox in place, and the derived values follow either way. Narrowing
 * to unread mails applies to the 2x2 card; other sizes show the first mails of the whole list.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { timeZoneCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { listEndsWithinLimit } from '@app/domain/home/widgets';
import { flattenMailDayGroups, isUnread, withMailRead } from '@app/domain/messages/mail-list';
import { mailPreviewItem, type MailPreviewItem } from '@app/domain/messages/mail-preview';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MailActions } from '@app/providers/messages/mail-actions';
import { MessageService } from '@app/providers/messages/message.service';
import { NotificationService } from '@app/providers/messages/notification.service';
import { Modules } from '@app/providers/navigation/modules.service';
import { Pages } from '@app/providers/navigation/pages';
import { CardData } from '@app/widgets/shared/card-data';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/** The newest mails of the inbox. */
@Component({
  selector: 'app-widget-sollant-messages',
  imports: [CardFrame, ChoiceBar, IonIcon, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  templateUrl: './messages-card.html',
  styles: `
    .row {
      --state: var(--accent);
      color: var(--muted);
    }
    .row.unread,
    .unread .recent {
      color: var(--ion-text-color);
    }
    .row > span > * {
      display: block;
    }
    /* With large text a name needs a second line, and the time too. */
    .row > span > b {
      display: -webkit-box;
      overflow: hidden;
      overflow-wrap: anywhere;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
    .row:not(.unread) b {
      font-weight: 400;
    }
    .time {
      flex: 0 1 auto;
      text-align: end;
    }
    .row > span:not([class]) {
      flex: 1 1 auto;
    }
    :host([data-size='1x1']) .row::after {
      content: none;
    }
  `,
})
export class MessagesCard extends SollantWidgetBase {
  private readonly actions = inject(MailActions);
  private readonly message = inject(MessageService);
  private readonly modules = inject(Modules);
  private readonly notifications = inject(NotificationService);
  private readonly pages = inject(Pages);

  /**
   * The credential is built when the loader runs, not when the card is created.
   */
  protected readonly inbox = new CardData(() =>
    this.message.enterMessageListUI15(timeZoneCredential()),
  );
  private readonly mails = computed(() => flattenMailDayGroups(this.inbox.data()));
  private readonly unread = computed(() => this.mails().filter(isUnread));

  protected readonly isLarge = computed(() => this.sizeVariant() === '2x2');
  protected readonly filter = signal<'all' | 'unread'>('all');
  /**
   * A count of 0 becomes undefined, so a filter without mails carries no figure. The const
   * assertion keeps the values as the literals that the filter signal accepts.
   */
  protected readonly filters = computed(
    () =>
      [
        { value: 'all', label: text('common.all'), figure: this.mails().length || undefined },
        {
          value: 'unread',
          label: text('additionalTranslation.unread'),
          figure: this.unread().length || undefined,
        },
      ] as const,
  );
  /**
   * Gives the bare number on a 1x1 card and a phrase on larger ones; without unread mails it is 0
   * at any size.
   */
  protected readonly badge = computed(() => {
    const count = this.unread().length;
    const hasRoom = this.sizeVariant() !== '1x1';
    return count && hasRoom ? text('sollant.widgets.mail.unreadBadge', { count }) : count;
  });
  private readonly limit = computed(() => (this.isLarge() ? 3 : 2));
  /**
   * The filter keeps its value when the card changes size, so the size is tested too; otherwise a
   * smaller card could stay narrowed to unread mails.
   */
  private readonly matching = computed(() =>
    this.isLarge() && this.filter() === 'unread' ? this.unread() : this.mails(),
  );
  protected readonly items = computed(() =>
    this.matching()
      .slice(0, this.limit())
      .map((mail) => mailPreviewItem(mail, text('common.today'))),
  );
  /**
   * With 8 matching mails the 2x2 card shows 3 and gives 5; other sizes give 0.
   */
  protected readonly moreCount = computed(() =>
    this.isLarge() ? this.matching().length - this.items().length : 0,
  );
  protected readonly showsEnd = computed(
    () =>
      this.isLarge() &&
      listEndsWithinLimit(this.items().length, this.matching().length, this.limit()),
  );

  constructor() {
    super();
    // The bell learns of new mails first, so the card reloads when its count is higher.
    effect(() => {
      // The one signal this effect follows, so it must be read outside untracked.
      const count = this.notifications.msgUnreadCount();
      // The card's own unread count is read untracked. With 3 unread in both places, reading one
      // mail here lowers the card's count to 2; if that were tracked, the effect would run again,
      // find 3 > 2 and reload the inbox.
      untracked(() => count > this.unread().length && void this.inbox.refresh());
    });
  }

  /** Without a loaded inbox, the module's opener loads one, and shows why when it cannot. */
  protected readonly openList = async (): Promise<void> => {
    // A loaded inbox is handed to the page as it is.
    const messageData = this.inbox.data();
    if (messageData) await this.pages.open('message-list', { messageData });
    else await this.modules.open('message-list');
  };

  /**
   * Gives the opener two ways back to the card: one marks the mail as read in the loaded inbox,
   * the other reloads the inbox when the opening is refused.
   */
  protected openMail({ message }: MailPreviewItem): Promise<void> {
    // Leaves a missing inbox as it is. Otherwise the updated inbox replaces the old one, and the
    // rows, figures and badge are derived from it again.
    const markRead = () => this.inbox.data.update((inbox) => inbox && withMailRead(inbox, message));
    return this.actions.open(message, 'inbox', markRead, { refused: () => this.inbox.refresh() });
  }
}
