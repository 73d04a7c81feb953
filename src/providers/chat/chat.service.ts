import { inject, Injectable } from '@angular/core';
import type { Socket } from 'socket.io-client';
import { appState } from '@app/common/app-state';
import { openSocket, teardownSocket } from '@app/common/sockets';
import {
  CHAT_EVENT,
  type ChatAuthor,
  type ChatMessage,
  ChatMessageType,
  newChatMessage,
} from '@app/domain/chat/chat-message';
import type { UserInfo } from '@app/domain/session/user-info';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';
import { onSessionEnd } from '@app/providers/session/session-end';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** A chat room that is open on the screen. */
export interface ChatRoomSession {
  id: string;
  /** Tells the portal that the user is in the room: now, and again after each gap in the connection. */
  enterRoom(): void;
  leaveRoom(): void;
}

/** The logged-in user, as messages name their author. */
export function chatAuthor(): ChatAuthor {
  const { credential, associateName } = appState.userInfo ?? {};
  return { associateId: credential?.associateId ?? 0, associateName: associateName ?? '' };
}

/** The store chat's portal client, and its one connection for the logged-in user, kept in `appState.socket`. */
@Injectable({ providedIn: 'root' })
export class ChatService {
  private readonly appData = inject(AppDataService);
  private readonly uiTool = inject(UiTool);
  private readonly service = new PortalService('/mobileChatServer');
  private readonly rooms = new Map<string, ChatRoomSession>();
  private connection?: { associateId: number; opened: Promise<void> };

  readonly getMychannelList = this.service.read('getMychannelList', {
    isValid: ({ channelGroupList }) => Array.isArray(channelGroupList ?? []),
  });
  readonly muteAssociateChannel = this.service.set('muteAssociateChannel');
  readonly pullChatHistory = this.service.read('pullChatHistory', {
    lists: ['historyList', 'reasonCodeList'],
  });
  readonly pullOldFlagHistorys = this.service.read('pullOldFlagHistorys', {
    lists: ['oldFlagHistoryList'],
  });
  readonly sendNotificationForDelete = this.service.change('sendNotificationForDelete', RECEIPT);
  /** A second copy of a file is shown nowhere. */
  readonly uploadVideoFile = this.service.read('uploadVideoFile', {
    errorField: 'errorMSG',
    isValid: ({ videoURL }) => !!videoURL,
  });
  readonly saveChatContentToBlacklist = this.service.change('saveChatContentToBlacklist', RECEIPT);
  readonly updateChatContentToBlacklist = this.service.set('updateChatContentToBlacklist', RECEIPT);
  readonly deleteChatContentFromBlacklist = this.service.takeBack(
    'deleteChatContentFromBlacklist',
    RECEIPT,
  );
  readonly clearChatHistoryByChannelId = this.service.takeBack(
    'clearChatHistoryByChannelId',
    RECEIPT,
  );
  readonly getChatContentBlacklist = this.service.read('getChatContentBlacklist', {
    lists: ['chatContentBlacklist'],
  });
  readonly getAiAgentList = this.service.read('getAiAgentList');

  constructor() {
    onSessionEnd(() => this.disconnect());
  }

  /**
   * Makes sure that the socket serves this user. A dropped connection comes back by itself; one that the portal has
   * ended is opened again here. When the promise resolves, the socket exists, connected or still connecting; without a
   * configured host there is none.
   */
  ensureConnected({ credential: { associateId } }: UserInfo): Promise<void> {
    if (this.connection?.associateId === associateId) {
      if (appState.socket?.active === false) appState.socket.connect();
      return this.connection.opened;
    }
    this.disconnect();
    const host = this.appData.get('MOBILE_SOCKET_HOST');
    if (!host) return Promise.resolve();
    const connection = { associateId, opened: Promise.resolve() };
    const isWanted = () => this.connection === connection;
    this.connection = connection;
    connection.opened = this.open(host, associateId, isWanted).catch((error: unknown) => {
      console.log('No chat socket:', error);
      if (isWanted()) this.connection = undefined;
    });
    return connection.opened;
  }

  /** Closes the connection and forgets the open rooms, at the logout. */
  disconnect(): void {
    teardownSocket(appState.socket);
    appState.socket = null;
    this.connection = undefined;
    this.rooms.clear();
  }

  /**
   * Keeps the user present in a room until the returned function is called. Add the listeners first, or the portal's
   * answer is missed.
   */
  registerSession(session: ChatRoomSession): () => void {
    this.rooms.set(session.id, session);
    if (appState.socket?.connected) session.enterRoom();
    return () => {
      if (this.rooms.get(session.id) !== session) return;
      this.rooms.delete(session.id);
      if (appState.socket?.connected) session.leaveRoom();
    };
  }

  /** Whether a message can go out now. Where it cannot, the user is told. */
  checkConnection(): boolean {
    // The socket notices later than the device that the network is gone, and loses what it is given meanwhile.
    const isConnected = !!appState.socket?.connected && UiTool.connected;
    if (!isConnected) this.uiTool.toast('community.channelList.CannotConnect');
    return isConnected;
  }

  /** Sends a new message, unless the fields say otherwise. False without a connection, which the user is told. */
  send(channelId: number, fields: Partial<ChatMessage>): boolean {
    if (!this.checkConnection()) return false;
    this.emit(channelId, { messageType: ChatMessageType.New, ...fields });
    return true;
  }

  /** Hands a message to the socket, without a check. */
  emit(channelId: number, fields: Pick<ChatMessage, 'messageType'> & Partial<ChatMessage>): void {
    appState.socket?.emit(CHAT_EVENT, newChatMessage(channelId, chatAuthor(), fields));
  }

  private async open(host: string, associateId: number, isWanted: () => boolean): Promise<void> {
    const socket: Socket = await openSocket(host, { path: '/chat', query: { associateId } });
    if (!isWanted()) return teardownSocket(socket);
    socket.on('connect', () => this.rooms.forEach((room) => room.enterRoom()));
    // Otherwise messages that were sent on a dead connection would go out by themselves after the next connect.
    socket.on('disconnect', () => (socket.sendBuffer = []));
    appState.socket = socket;
  }
}
