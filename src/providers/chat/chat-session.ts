import { computed, DestroyRef, inject, signal } from '@angular/core';
import type { Socket } from 'socket.io-client';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import {
  type ChatAnswer,
  type ChatHistory,
  type ChatMessage,
  ChatMessageType,
  idOf,
  withHistory,
  withReceived,
} from '@app/domain/chat/chat-message';
import {
  type ChatContentBlacklist,
  disallowedEmojis,
  disallowedWords,
  isAllowed,
  linkedHtml,
} from '@app/domain/chat/outgoing-text';
import type { PendingMessage } from '@app/domain/chat/pending';
import { type CallResult, Load, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { chatAuthor, ChatService } from './chat.service';

const NEWEST = -1;

/**
 * A conversation in one channel of the chat, for as long as its screen is open: the history, what arrives, and what may
 * go out. The screen provides it.
 */
export abstract class ChatSession {
  protected readonly chatService = inject(ChatService);
  protected readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  protected abstract readonly channelId: number;
  /** Tells rooms of one channel apart: "chat" or "ilvo". */
  protected abstract readonly kind: string;
  protected readonly hidesBlacklistFailure: boolean = false;

  /** The conversation, the oldest message first. */
  readonly msgList = signal<readonly ChatMessage[]>([]);
  private readonly blacklist = signal<ChatContentBlacklist>({});
  readonly disallowedEmojiList = computed(() => disallowedEmojis(this.blacklist()));
  protected readonly author = chatAuthor();
  private readonly blacklistLoad = new Load();
  private hasBlacklistFailed = false;
  protected readonly history = new Load();
  private readonly connecting = new Load();
  /** The id of the newest message when the room was left, until the history has caught up. */
  private gapAfter?: number;
  private leave?: () => void;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stopSession());
  }

  /** Begins with an empty conversation. */
  startSession(): Promise<void> {
    this.stopSession();
    return this.resumeSession();
  }

  /** Enters the room and catches up on what was said meanwhile. */
  async resumeSession(): Promise<void> {
    const { userInfo } = appState;
    if (!userInfo) return;
    this.pauseSession();
    const isCurrent = this.connecting.begin();
    this.load();
    await this.chatService.ensureConnected(userInfo);
    if (appState.socket && isCurrent()) this.leave = this.enter(appState.socket);
  }

  /** Leaves the room and keeps the conversation. */
  pauseSession(): void {
    for (const load of [this.connecting, this.history, this.blacklistLoad]) load.cancel();
    this.leave?.();
    this.leave = undefined;
  }

  /** Leaves the room and forgets the conversation. */
  stopSession(): void {
    this.pauseSession();
    this.msgList.set([]);
    this.gapAfter = undefined;
  }

  /** Whether the text has gone out. It comes back through the channel, as everybody's messages do. */
  sendTextMessage(text: string, fields: Partial<ChatMessage> = {}): boolean {
    const content = this.chatService.checkConnection() && this.outgoingHtml(text);
    return !!content && this.send({ content, ...fields });
  }

  /** The typed text as HTML to send; empty where it is blank, or holds a blocked word, which the user is told. */
  outgoingHtml(text: string): string {
    const typed = text.trim();
    if (isAllowed(typed, disallowedWords(this.blacklist()))) return linkedHtml(typed);
    this.uiTool.toast('community.chat.blocked');
    return '';
  }

  /** Whether the message has gone out. Without a connection the user is told. */
  send(fields: Partial<ChatMessage>): boolean {
    return this.chatService.send(this.channelId, fields);
  }

  /** What a pending message remembers of its sending: the connection, and the newest message at that time. */
  sendContext(): Pick<PendingMessage, 'connection' | 'after'> {
    return { connection: appState.socket?.id, after: idOf(this.msgList().at(-1)) || 0 };
  }

  isFromUser({ associateId }: ChatMessage): boolean {
    return Number(associateId) === this.author.associateId;
  }

  /** Whether a new message on the channel belongs to this conversation. */
  protected isShown(_message: ChatMessage): boolean {
    return true;
  }

  /** Asks the portal for everything that the screen shows. */
  protected load(): void {
    void this.loadBlacklist();
    void this.loadHistory();
  }

  protected async loadHistory(): Promise<CallResult<ChatHistory>> {
    const gapAfter = (this.gapAfter ??= idOf(this.msgList().at(-1)) || 0);
    const result = await this.portal.call(() => this.pullPage(NEWEST), {
      overlay: false,
      load: this.history,
    });
    if (!result.ok) return result;
    this.gapAfter = undefined;
    // The portal answers again, so the blacklist is loaded too: a room that was opened offline would block nothing.
    if (this.hasBlacklistFailed) void this.loadBlacklist({ silent: true });
    const page = result.reply.historyList ?? [];
    // New messages can arrive before this page and hide a gap. What is older than the gap is dropped and loaded again.
    const firstKept = idOf(page[0]) > gapAfter ? gapAfter + 1 : 0;
    const isKept = (message: ChatMessage) => !(idOf(message) < firstKept);
    this.msgList.update((messages) => withHistory(messages.filter(isKept), page));
    return result;
  }

  protected pullPage(beforeId: number): Promise<ChatHistory> {
    const slots = { paramLong1: this.channelId, paramLong2: beforeId, paramString1: null };
    return this.chatService.pullChatHistory(requestCredential(slots));
  }

  protected receive(message: ChatMessage): void {
    this.msgList.update((messages) => withReceived(messages, message, this.isShown(message)));
  }

  protected takeAnswer({ content }: ChatAnswer): void {
    if (content) this.uiTool.warn(content);
  }

  private async loadBlacklist({ silent = this.hidesBlacklistFailure } = {}): Promise<void> {
    this.hasBlacklistFailed = false;
    const { reply, error } = await this.portal.call(
      () => this.chatService.getChatContentBlacklist(requestCredential()),
      { overlay: false, silent, load: this.blacklistLoad },
    );
    if (reply) this.blacklist.set(reply);
    // A text is the portal's refusal, and asking again would only repeat it.
    else if (error && typeof error !== 'string') this.hasBlacklistFailed = true;
  }

  /** Takes part in the channel until the returned function is called. The socket serves other listeners too. */
  private enter(socket: Socket): () => void {
    const { channelId } = this;
    const { associateId } = this.author;
    const listen = <T>(event: string, take: (payload: T) => void): (() => void) => {
      const handler = (payload?: T) => payload && take(payload);
      socket.on(event, handler);
      return () => socket.off(event, handler);
    };
    const stops = [
      listen<ChatMessage[]>(`${associateId}_${channelId}`, (waiting) =>
        waiting.forEach((message) => this.receive(message)),
      ),
      listen<ChatAnswer>(`${channelId}_${associateId}`, (answer) => this.takeAnswer(answer)),
      listen<ChatMessage>(`${channelId}`, (message) => this.receive(message)),
    ];

    const emit = (messageType: string) => this.chatService.emit(channelId, { messageType });
    let hasMissed = !socket.connected;
    const leaveRoom = this.chatService.registerSession({
      id: `${this.kind}-${channelId}-${associateId}`,
      enterRoom: () => {
        emit(ChatMessageType.EnterRoom);
        // Loads what was said while there was no connection.
        if (hasMissed) void this.loadHistory();
        hasMissed = true;
      },
      leaveRoom: () => emit(ChatMessageType.LeaveRoom),
    });
    return () => {
      leaveRoom();
      stops.forEach((stop) => stop());
    };
  }
}
