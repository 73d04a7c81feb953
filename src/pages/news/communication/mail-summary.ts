/*
 * Lists the first three unread mails of the inbox in a card whose count covers all unread ones.
 * The inbox signal of CardLoad is the single source: the unread list, the rows and the count
 * derive from it. Opening a mail goes through MailActions, which gets one callback that updates
 * this signal and another that reloads the inbox.
 */
import { Component, computed, inject } from '@angular/core';
import { timeZoneCredential } from '@app/common/credential';
import { formatElapsedShort } from '@app/common/dates/age';
import { plainText } from '@app/common/plain-text';
import type { MailMessage } from '@app/domain/messages/mail';
import { flattenMailDayGroups, isUnread, withMailRead } from '@app/domain/messages/mail-list';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MailActions } from '@app/providers/messages/mail-actions';
import { MessageService } from '@app/providers/messages/message.service';
import { Modules } from '@app/providers/navigation/modules.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { CardLoad } from './card-load';

const MAX_SHOWN = 3;

/** The newest unread mails. */
@Component({
  selector: 'app-mail-summary',
  imports: [CardFrame, NameAbbreviationsPipe, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="'common.mail' | translate"
      [count]="unread().length"
      [open]="openInbox"
      [state]="inbox.stateWith(unread())"
      [none]="'home.hub.noMail' | translate"
      (retry)="inbox.refresh()"
    >
      @for (mail of shown(); track mail.easMessageId) {
        <button class="row" (click)="open(mail)">
          <span class="avatar" aria-hidden="true">{{ mail.from | nameabbreviations }}</span>
          <span>
            <small class="one-line">{{ age(mail.sendTime) }} · {{ mail.from }}</small>
            <b class="one-line">{{ mail.subject }}</b>
            <small class="one-line">{{ plainText(mail.body) }}</small>
          </span>
        </button>
      }
    </app-card-frame>
  `,
})
export class MailSummary {
  private readonly actions = inject(MailActions);
  private readonly message = inject(MessageService);
  private readonly modules = inject(Modules);

  protected readonly inbox = new CardLoad(() =>
    this.message.enterMessageListUI15(timeZoneCredential()),
  );
  /**
   * The answer groups mails by day, so it is flattened before the filter. The order of the result
   * decides which mails are shown, because nothing here sorts them again.
   */
  protected readonly unread = computed(() =>
    flattenMailDayGroups(this.inbox.data()).filter(isUnread),
  );
  /**
   * With five unread mails the card counts 5 and shows 3. Once one of them is marked as read, it
   * counts 4 and the fourth mail moves into the rows.
   */
  protected readonly shown = computed(() => this.unread().slice(0, MAX_SHOWN));
  protected readonly age = formatElapsedShort;
  protected readonly plainText = plainText;
  protected readonly openInbox = () => this.modules.open('message-list');

  protected open(mail: MailMessage): Promise<void> {
    // Replaces the box in the signal instead of asking the portal again, which makes the count and
    // the rows recompute. Without loaded data the value stays as it is.
    const markRead = () => this.inbox.data.update((box) => box && withMailRead(box, mail));
    return this.actions.open(mail, 'inbox', markRead, { refused: () => this.inbox.refresh() });
  }
}
