import { computed, inject, Injectable, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { plainText } from '@app/common/plain-text';
import { type ChatMessage, idOf } from '@app/domain/chat/chat-message';
import type { PendingMessage } from '@app/domain/chat/pending';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { onSessionEnd } from '@app/providers/session/session-end';
import { chatAuthor } from './chat.service';

interface Entry {
  text: string;
  /** The message that is replied to. */
  quote?: Partial<ChatMessage>;
  /** The message that the text will replace. */
  edited?: ChatMessage;
}

/** What the user has written in one channel: what the composer holds, and what is on its way. */
export class ChatDraft {
  /** The last entry is the one in the composer. Earlier entries return there once it is sent or cancelled. */
  private readonly entries = signal<readonly Entry[]>([]);
  private readonly entry = computed((): Entry => this.entries().at(-1) ?? { text: '' });
  readonly text = computed(() => this.entry().text);
  readonly quote = computed(() => this.entry().quote);
  readonly edited = computed(() => this.entry().edited);
  /** Data URLs. */
  readonly photos = signal<readonly string[]>([]);
  readonly videos = signal<readonly string[]>([]);
  readonly pending = signal<readonly PendingMessage[]>([]);

  readonly hasMedia = computed(() => this.photos().length + this.videos().length > 0);
  readonly isEmpty = computed(() => !this.text() && !this.quote() && !this.hasMedia());

  type(text: string): void {
    this.change({ text });
  }

  replyTo(quote: Partial<ChatMessage>): void {
    this.openEntry(({ edited }) => !edited, { text: '' });
    this.change({ quote });
  }

  /** Edits the plain text: sending turns addresses into links again. */
  edit(message: ChatMessage): void {
    const quote = (message.referenceMsgId && message.referenceChatObject) || undefined;
    const fresh = { text: plainText(message.content), quote, edited: message };
    this.openEntry(({ edited }) => idOf(edited) === idOf(message), fresh);
  }

  cancelReply(): void {
    if (this.text()) this.change({ quote: undefined });
    else this.finish();
  }

  /** Removes the entry in the composer after it was sent or cancelled. */
  finish(): void {
    this.entries.update((entries) => entries.slice(0, -1));
  }

  /** A message that the portal has refused returns to the empty composer. */
  restore({ content, referenceChatObject, corrected }: PendingMessage): void {
    if (corrected) this.edit(corrected);
    else if (referenceChatObject) this.replyTo(referenceChatObject);
    this.type(plainText(content));
  }

  /** Whether something could be lost. What was sent on the present connection arrives, even with the room closed. */
  isUnsent(): boolean {
    const isWritten = ({ text, edited }: Entry) =>
      edited ? text !== plainText(edited.content) : !!text.trim();
    const isUnsure = ({ status, connection }: PendingMessage) =>
      status === 'failed' || connection !== appState.socket?.id;
    return this.hasMedia() || this.entries().some(isWritten) || this.pending().some(isUnsure);
  }

  private change(change: Partial<Entry>): void {
    this.entries.update((entries) => [...entries.slice(0, -1), { ...this.entry(), ...change }]);
  }

  /** Moves the first matching entry into the composer, or adds a new one if there is none. */
  private openEntry(isWanted: (entry: Entry) => boolean, fresh: Entry): void {
    this.entries.update((entries) => {
      const wanted = entries.find(isWanted) ?? fresh;
      const others = entries.filter((entry) => entry !== wanted && (entry.text || entry.quote));
      return [...others, wanted];
    });
  }
}

/** The drafts of all channels. They outlive their rooms, until they are sent or the user logs out. */
@Injectable({ providedIn: 'root' })
export class ChatDrafts {
  private readonly drafts = new Map<string, ChatDraft>();

  constructor() {
    onSessionEnd(() => this.drafts.clear());
    // Registered for the whole document: leaving a page keeps the drafts, so only a logout or closing the app asks.
    inject(Unsaved).add({
      host: document.documentElement,
      isUnsent: () => [...this.drafts.values()].some((draft) => draft.isUnsent()),
    });
  }

  /** In a reduced role the session speaks for a colleague, who has drafts of their own. */
  of(channelId: number): ChatDraft {
    const key = `${chatAuthor().associateId} ${channelId}`;
    const draft = this.drafts.get(key) ?? new ChatDraft();
    this.drafts.set(key, draft);
    return draft;
  }
}
