/*
 * Derives what a row needs to draw one message for the current reader. The text comes from the
 * message with the user's pending correction laid over it, while identity, ownership, hiding and
 * flags are taken from the message as it is in the conversation. The id is also written to the
 * host element, where the list finds it again.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type ChatMessage, idOf } from '@app/domain/chat/chat-message';
import { hasFlagged, isHidden, isOwn } from '@app/domain/chat/moderation';
import { ChatTimeFormatPipe } from '@app/pipes/date-pipes';
import { HtmlPipe } from '@app/pipes/html.pipe';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { flag, timeOutline } from 'ionicons/icons';
import { ChatRoom } from './chat-room';
import { MessageActions } from './message-actions';
import { MessageMedia } from './message-media';
import { MessageQuote } from './message-quote';
import { PendingMessages } from './pending-messages';
import { ReactionIcon } from './reaction-icon';

/** One message: the user's own on the right, those of others on the left under their name. */
@Component({
  selector: 'app-message-row',
  imports: [
    AmPmStrPipe,
    ChatTimeFormatPipe,
    HtmlPipe,
    IonIcon,
    MessageMedia,
    MessageQuote,
    NameAbbreviationsPipe,
    ReactionIcon,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { '[class.own]': 'isOwn()', '[attr.data-id]': 'id()' },
  templateUrl: './message-row.html',
  styleUrl: './message-row.css',
})
export class MessageRow {
  readonly message = input.required<ChatMessage>();

  protected readonly pending = inject(PendingMessages);
  /**
   * While a correction is pending, its content and status replace the message's own. A failed
   * correction is not applied here, as it gets a row of its own among the pending messages.
   */
  protected readonly shown = computed(() => this.pending.withCorrection(this.message()));

  protected readonly actions = inject(MessageActions);
  protected readonly reader = inject(ChatRoom).reader;

  protected readonly flag = flag;
  protected readonly pendingIcon = timeOutline;
  /**
   * Becomes the data-id attribute, which MessageList queries to scroll to a message and reads back
   * after a long press.
   */
  protected readonly id = computed(() => idOf(this.message()));
  protected readonly isOwn = computed(() => isOwn(this.message(), this.reader()));
  protected readonly isHidden = computed(() => isHidden(this.message(), this.reader()));
  /**
   * A missing type becomes NaN, and NaN > 0 is false, so such a message counts as text.
   */
  protected readonly isMedia = computed(() => Number(this.message().contentType) > 0);
  /** Skips the sanitizer for plain text, because it creates a document for each message. */
  protected readonly hasMarkup = computed(() => /[<&]/.test(this.shown().content));
  /** Whether the message is shown as flagged. Moderators see everybody's flags, others only their own. */
  protected readonly isFlagged = computed(() => {
    const message = this.message();
    const reader = this.reader();
    if (this.isOwn()) return false;
    // A moderator with showFlag off sees no flags at all, not even their own.
    return reader.isAdmin ? reader.showFlag && !!message.flagged : hasFlagged(message, reader);
  });
}
