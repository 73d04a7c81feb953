import { computed, Injectable, signal } from '@angular/core';
import { plainText } from '@app/common/plain-text';
import type { ChatMessage } from '@app/domain/chat/chat-message';
import type { Departure } from './chat-room';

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
  private sent?: { content: string; departure?: Departure; restore(): void };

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

  /** The text has gone out as this HTML. An edit has no departure: its message is there already. */
  clearSent(content: string, departure?: Departure): void {
    const [text, quote, edited] = [this.text(), this.quote(), this.edited()];
    const restore = () => {
      this.text.set(text);
      this.quote.set(quote);
      this.edited.set(edited);
    };
    this.sent = { content, departure, restore };
    this.clearText();
  }

  confirmSent({ content }: ChatMessage): void {
    if (content === this.sent?.content) this.sent = undefined;
  }

  /** A refused or lost text comes back, unless the user has begun another. False where none was on its way. */
  restoreSent(): boolean {
    const { sent } = this;
    this.sent = undefined;
    if (sent && !this.text()) sent.restore();
    return !!sent;
  }

  restoreLost(isLost: (departure: Departure) => boolean): void {
    if (this.sent?.departure && isLost(this.sent.departure)) this.restoreSent();
  }

  clearMedia(): void {
    this.photos.set([]);
    this.videos.set([]);
  }
}
