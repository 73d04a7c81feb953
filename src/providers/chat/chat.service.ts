import { inject, Injectable } from '@angular/core';
import type { Socket } from 'socket.io-client';
import { appState } from '@app/common/app-state';
import { openSocket, teardownSocket } from '@app/common/sockets';
import type { UserInfo } from '@app/domain/session/user-info';
import { PortalService } from '@app/providers/portal/portal-service';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** A chat room that is open on the screen. */
export interface ChatRoomSession {
  id: string;
  /** Tells the portal that the user is in the room: now, and again after each gap in the connection. */
  enterRoom(): void;
  leaveRoom(): void;
}

/** The store chat's portal client, and its one connection for the logged-in user, kept in `appState.socket`. */
@Injectable({ providedIn: 'root' })
export class ChatService {
  private readonly appData = inject(AppDataService);
  private readonly service = new PortalService('/mobileChatServer');
  private readonly rooms = new Map<string, ChatRoomSession>();
  private connection?: { associateId: number; opened: Promise<void> };

  readonly pullChatHistory = this.service.post('pullChatHistory', { lists: ['historyList'] });
  readonly clearChatHistoryByChannelId = this.service.post('clearChatHistoryByChannelId', {
    reply: 'receipt',
  });
  readonly getChatContentBlacklist = this.service.post('getChatContentBlacklist', {
    lists: ['chatContentBlacklist'],
  });
  readonly getAiAgentList = this.service.post('getAiAgentList');

  /**
   * Makes sure that the socket serves this user; a dropped connection comes back by itself, one that the portal has
   * ended does so here. The socket is there when the promise resolves, connected or still on its way; without a host
   * there is none.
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

  /** The user leaves: so do their rooms. */
  disconnect(): void {
    teardownSocket(appState.socket);
    appState.socket = null;
    this.connection = undefined;
    this.rooms.clear();
  }

  /**
   * Keeps the user present in a room until the returned function is called. Whoever listens to the room does so before,
   * to hear what the portal answers.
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

  private async open(host: string, associateId: number, isWanted: () => boolean): Promise<void> {
    const socket: Socket = await openSocket(host, { path: '/chat', query: { associateId } });
    if (!isWanted()) return teardownSocket(socket);
    socket.on('connect', () => this.rooms.forEach((room) => room.enterRoom()));
    appState.socket = socket;
  }
}
