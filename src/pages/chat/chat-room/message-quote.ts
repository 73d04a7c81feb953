/*
 * Shows the author's name and below it either a translated label or the message's plain text, cut
 * after two lines. The label wins whenever there is one, so the text is only worked out for
 * messages that need it.
 */
import { Component, computed, input } from '@angular/core';
import { plainText } from '@app/common/plain-text';
import { ChatContentType, type ChatMessage } from '@app/domain/chat/chat-message';
import { isHidden, type Reader } from '@app/domain/chat/moderation';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Types without an entry, such as text, give undefined, and the template then falls back to the
 * text.
 */
const MEDIA_LABELS: Record<number, string | undefined> = {
  [ChatContentType.Image]: 'community.chat.photo',
  [ChatContentType.Video]: 'community.chat.video',
};

/** A message in short: in a reply, over the composer, over its actions. */
@Component({
  selector: 'app-message-quote',
  imports: [TranslatePipe],
  template: `
    <b>{{ message().associateName }}</b>
    @if (label(); as label) {
      <i>{{ label | translate }}</i>
    } @else {
      <span>{{ text() }}</span>
    }
  `,
  styles: `
    :host {
      display: grid;
      min-width: 0;
      padding-inline-start: 8px;
      border-inline-start: 3px solid;
      font-size: 1.4rem;
      overflow-wrap: anywhere;
    }
    b {
      font-weight: var(--strong);
    }
    span {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
  `,
})
export class MessageQuote {
  readonly message = input.required<Partial<ChatMessage>>();
  readonly reader = input.required<Reader>();

  protected readonly text = computed(() => plainText(this.message().content));
  /** The text for messages without text, such as photos. */
  protected readonly label = computed(() => {
    const message = this.message();
    // The order matters: a deleted or hidden photo must not be announced as a photo, and a message
    // that is both deleted and hidden reads as deleted.
    if (message.deleted) return 'community.chat.msgwasdeleted';
    if (isHidden(message, this.reader())) return 'community.chat.hideMessage';
    return MEDIA_LABELS[Number(message.contentType)];
  });
}
