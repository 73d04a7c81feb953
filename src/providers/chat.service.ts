import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { openSocket, teardownSocket } from '@app/common/sockets';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from './app-data.service';

/** The store chat: one connection for the logged-in user, kept in `appState.socket`. */
@Injectable({ providedIn: 'root' })
export class ChatService {
  private readonly appData = inject(AppDataService);
  private connectedAs?: number;
  private connecting: Promise<void> = Promise.resolve();

  /** Makes sure that the socket serves this user; a dropped connection comes back by itself. */
  ensureConnected(user: UserInfo): Promise<void> {
    const { associateId } = user.credential;
    if (this.connectedAs === associateId) return this.connecting;
    this.disconnect();
    const host = this.appData.get('MOBILE_SOCKET_HOST');
    if (!host) return this.connecting;
    this.connectedAs = associateId;
    this.connecting = this.connect(host, associateId).catch((error: unknown) =>
      console.log('No chat socket:', error),
    );
    return this.connecting;
  }

  disconnect(): void {
    teardownSocket(appState.socket);
    appState.socket = null;
    this.connectedAs = undefined;
  }

  private async connect(host: string, associateId: number): Promise<void> {
    const socket = await openSocket(host, { path: '/chat', query: { associateId } }).catch(
      (error: unknown) => {
        this.connectedAs = undefined;
        throw error;
      },
    );
    if (this.connectedAs === associateId) appState.socket = socket;
    else teardownSocket(socket);
  }
}
