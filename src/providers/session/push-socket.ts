import { inject, Injectable } from '@angular/core';
import type { Socket } from 'socket.io-client';
import { appState } from '@app/common/app-state';
import { openSocketLater, teardownSocket } from '@app/common/sockets';
import { AppDataService } from '@app/providers/storage/app-data.service';

interface PushMessage {
  message?: string | null;
  regId?: string | null;
}

/** The socket on which the portal announces push texts to one device. */
@Injectable({ providedIn: 'root' })
export class PushSocket {
  private readonly appData = inject(AppDataService);
  private socket?: Socket;
  private opening?: Promise<void>;
  private attempt = 0;

  /** Opens the connection where the portal offers one; `force` replaces a live one. */
  async ensure({ force = false } = {}): Promise<void> {
    const host = this.appData.get('MOBILE_SOCKET_HOST');
    if (!host || this.appData.get('MOBILE_PUSH_ENABLE') !== 'true') return;
    if (!force && this.opening) {
      await this.opening;
      if (this.socket && !this.socket.connected) this.socket.connect();
      return;
    }
    this.close();
    this.opening = this.open(host);
    await this.opening.catch((error: unknown) => {
      this.opening = undefined;
      throw error;
    });
  }

  close(): void {
    this.attempt++;
    teardownSocket(this.socket);
    this.socket = undefined;
    this.opening = undefined;
  }

  private async open(host: string): Promise<void> {
    const attempt = ++this.attempt;
    const socket = await openSocketLater(host, {
      path: '/push',
      reconnectionDelay: 1000,
      reconnectionDelayMax: 10_000,
    });
    // The socket was closed or replaced while its client was still being downloaded.
    if (attempt !== this.attempt) return teardownSocket(socket);
    this.socket = socket;
    socket.on('connect', () => console.log('push socket connect'));
    socket.on('NewMessagePush', (push?: PushMessage) => void this.take(push));
  }

  /** A text can arrive here and as a delivered notification; whichever comes second is dropped. */
  private async take(push?: PushMessage): Promise<void> {
    const text = push?.message;
    if (!text || !appState.device_token || push.regId !== appState.device_token) return;
    if (text === appState.speakMsgNotification) {
      appState.speakMsgNotification = null;
      return;
    }
    // A text that may not be spoken is not remembered, or its notification would be dropped as a repetition.
    if (!(await this.appData.canSpeakPush())) return;
    appState.speakMsgPush = text.trim().replaceAll('-', '');
  }
}
