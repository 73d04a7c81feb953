import { DestroyRef, inject, signal } from '@angular/core';
import type { Socket } from 'socket.io-client';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import {
  CHAT_EVENT,
  type ChatAuthor,
  type ChatMessage,
  ChatMessageType,
  newChatMessage,
  withHistory,
  withReceived,
} from '@app/domain/chat/chat-message';
import { disallowedWords, isAllowed, linkedHtml } from '@app/domain/chat/outgoing-text';
import { ChatService } from './chat.service';
import { Load, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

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

  /** The conversation, the oldest message first. */
  readonly msgList = signal<readonly ChatMessage[]>([]);
  private disallowedWordList: string[] = [];
  protected author: ChatAuthor = { associateId: 0, associateName: '' };
  private readonly history = new Load();
  private readonly connecting = new Load();
  private leave?: () => void;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stopSession());
  }

  async startSession(): Promise<void> {
    const { userInfo } = appState;
    if (!userInfo) return;
    this.stopSession();
    const isCurrent = this.connecting.begin();
    const { associateId } = userInfo.credential;
    this.author = { associateId, associateName: userInfo.associateName ?? '' };
    this.load();
    await this.chatService.ensureConnected(userInfo);
    if (appState.socket && isCurrent()) this.leave = this.enter(appState.socket);
  }

  /** Leaves the room and forgets the conversation. */
  stopSession(): void {
    this.connecting.cancel();
    this.history.cancel();
    this.leave?.();
    this.leave = undefined;
    this.msgList.set([]);
  }

  /** Whether the text has gone out. It comes back through the channel, as everybody's messages do. */
  sendTextMessage(text: string, fields: Partial<ChatMessage> = {}): boolean {
    // The socket notices later than the device that the network is gone, and loses what it is given meanwhile.
    if (!appState.socket?.connected || !UiTool.connected) {
      this.uiTool.toast('community.channelList.CannotConnect');
      return false;
    }
    const typed = text.trim();
    if (!typed || !isAllowed(typed, this.disallowedWordList)) return false;
    this.emit({ messageType: ChatMessageType.New, content: linkedHtml(typed), ...fields });
    return true;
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
    void this.loadDisallowedWords();
    void this.loadHistory();
  }

  private async loadDisallowedWords(): Promise<void> {
    const { reply } = await this.portal.call(
      () => this.chatService.getChatContentBlacklist(requestCredential()),
      { overlay: false, silent: true },
    );
    if (reply) this.disallowedWordList = disallowedWords(reply);
  }

  private async loadHistory(): Promise<void> {
    const slots = { paramLong1: this.channelId, paramLong2: NEWEST, paramString1: null };
    const { reply } = await this.portal.call(
      () => this.chatService.pullChatHistory(requestCredential(slots)),
      { overlay: false, load: this.history },
    );
    if (reply) this.msgList.update((messages) => withHistory(messages, reply.historyList ?? []));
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
      listen<ChatMessage>(`${channelId}_${associateId}`, ({ content }) => {
        if (content) this.uiTool.warn(content);
      }),
      listen<ChatMessage>(`${channelId}`, (message) => this.receive(message)),
    ];

    let wasHere = false;
    const leaveRoom = this.chatService.registerSession({
      id: `${this.kind}-${channelId}-${associateId}`,
      enterRoom: () => {
        this.emit({ messageType: ChatMessageType.EnterRoom });
        // What was said while the connection was gone.
        if (wasHere) void this.loadHistory();
        wasHere = true;
      },
      leaveRoom: () => this.emit({ messageType: ChatMessageType.LeaveRoom }),
    });
    return () => {
      leaveRoom();
      stops.forEach((stop) => stop());
    };
  }

  private receive(message: ChatMessage): void {
    this.msgList.update((messages) => withReceived(messages, message, this.isShown(message)));
  }

  private emit(fields: Pick<ChatMessage, 'messageType'> & Partial<ChatMessage>): void {
    appState.socket?.emit(CHAT_EVENT, newChatMessage(this.channelId, this.author, fields));
  }
}
