import { computed, Injectable, signal } from '@angular/core';
import { plainText } from '@app/common/plain-text';
import type { ChatMessage } from '@app/domain/chat/chat-message';

/** What the composer holds. */
@Injectable()
export class Draft {
  readonly text = signal('');
  /** The message that is replied to. */
  readonly quote = signal<Partial<ChatMessage> | undefined>(undefined);
  /** The message that the text will replace. */
  readonly edited = signal<ChatMessage | undefined>(undefined);
  /** Data URLs. */
  readonly photos = signal<readonly string[]>([]);
  readonly videos = signal<readonly string[]>([]);

  readonly hasMedia = computed(() => this.photos().length + this.videos().length > 0);
  readonly isEmpty = computed(() => !this.text() && !this.quote() && !this.hasMedia());
  /** The last text that went out, until the portal has echoed it. */
  private sent?: { content: string; restore(): void };

  replyTo(message: ChatMessage): void {
    if (this.edited()) this.clearText();
    this.quote.set(message);
  }

  /** Starts from the plain text: sending makes the links anew. */
  edit(message: ChatMessage): void {
    this.edited.set(message);
    this.text.set(plainText(message.content));
    this.quote.set((message.referenceMsgId && message.referenceChatObject) || undefined);
  }

  clearText(): void {
    this.text.set('');
    this.quote.set(undefined);
    this.edited.set(undefined);
  }

  /** The text has gone out as this HTML. */
  clearSent(content: string): void {
    const [text, quote, edited] = [this.text(), this.quote(), this.edited()];
    const restore = () => {
      this.text.set(text);
      this.quote.set(quote);
      this.edited.set(edited);
    };
    this.sent = { content, restore };
    this.clearText();
  }

  confirmSent({ content }: ChatMessage): void {
    if (content === this.sent?.content) this.sent = undefined;
  }

  /** A refused text comes back, unless the user has begun another. */
  restoreSent(): void {
    if (!this.text()) this.sent?.restore();
    this.sent = undefined;
  }

  clearMedia(): void {
    this.photos.set([]);
    this.videos.set([]);
  }
}
