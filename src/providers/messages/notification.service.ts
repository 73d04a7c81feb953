import { computed, inject, Injectable, signal } from '@angular/core';
import type { Socket } from 'socket.io-client';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { BACKGROUND_DELAY_MS } from '@app/common/background-delay';
import { pause } from '@app/common/pause';
import { openSocketLater, teardownSocket } from '@app/common/sockets';
import { setBadge } from '@app/device/badge';
import {
  countedByPortal,
  countOf,
  NOTHING_UNREAD,
  readHere,
} from '@app/domain/messages/chat-unread';
import { NewNotify, raisedCounter } from '@app/domain/messages/new-notify';
import { NotifyInfo } from '@app/domain/messages/notify-info';
import { Credential } from '@app/domain/session/credential';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { EventsService } from '@app/providers/navigation/events.service';
import { MessageService } from './message.service';
import { CallResult, Load, Portal } from '@app/providers/portal/portal';

/** The pause doubles after each attempt, so the last one is made after half a minute. */
const CATCH_UP_ATTEMPTS = 6;
const CATCH_UP_PAUSE_MS = 1000;

/** The unread counters of the logged-in user. The socket raises them, the portal has the last word. */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  private readonly appData = inject(AppDataService);
  private readonly message = inject(MessageService);
  private readonly portal = inject(Portal);

  private readonly chatUnread = signal(NOTHING_UNREAD);
  readonly msgUnreadCount = signal(0);
  readonly chatUnreadCount = computed(() => this.chatUnread().count);
  readonly unreadTotal = computed(() => this.msgUnreadCount() + this.chatUnreadCount());
  readonly hasNewMsgs = computed(() => this.unreadTotal() > 0);

  private socket?: Promise<Socket | null>;
  private readonly counters = new Load();
  private readonly badge = new Load();

  constructor() {
    inject(EventsService).subscribe('reloadSideMenu', (user) => {
      if (!user) return;
      // The messages that were read here belong to the chat channels of the previous role.
      this.chatUnread.update(({ count }) => ({ ...NOTHING_UNREAD, count }));
      this.notifyOn();
      setTimeout(() => void this.notifyRefresh(), BACKGROUND_DELAY_MS);
    });
  }

  /** Listens for new messages. It misses those sent while offline, so each connect loads the counters again. */
  notifyOn(): void {
    this.disconnect();
    const host = this.appData.get('MOBILE_SOCKET_HOST');
    if (!host) return;
    this.socket = this.connect(host).catch((error: unknown) => {
      console.log('No notifications:', error);
      return null;
    });
  }

  /** Clears all counters, at the logout. */
  notifyOff(): void {
    this.disconnect();
    this.counters.cancel();
    this.badge.cancel();
    this.msgUnreadCount.set(0);
    this.chatUnread.set(NOTHING_UNREAD);
  }

  /** Loads the portal's counters. Failures are not shown: the next page asks again. */
  async notifyRefresh(): Promise<void> {
    const { reply } = await this.query(this.counters);
    if (reply) await this.take(reply);
  }

  applyServerChatUnread(count: unknown): void {
    this.chatUnread.update((unread) => countedByPortal(unread, count));
  }

  /** Subtracts the store chat messages that the user has just read. */
  reduceChatUnread(messages: unknown): void {
    this.chatUnread.update((unread) => readHere(unread, messages));
    void this.setBadge();
  }

  /** The app's icon counts the messages of all the user's roles. */
  async setBadge(): Promise<void> {
    if (!this.appData.getBoolean('NOTIFICATION_BADGE_ENABLED') || !appState.userInfo) return;
    const { allRole } = appState.userInfo.credential;
    const { reply } = allRole
      ? { reply: { msgUnreadCount: this.msgUnreadCount() } }
      : await this.query(this.badge, { allRole: true });
    if (!reply) return;
    setBadge(countOf(reply.msgUnreadCount) + this.chatUnreadCount()).catch((error: unknown) =>
      console.log('The badge is not set:', error),
    );
  }

  private async take(reply: NotifyInfo): Promise<void> {
    this.msgUnreadCount.set(countOf(reply.msgUnreadCount));
    this.applyServerChatUnread(reply.chatUnreadCount);
    await this.setBadge();
  }

  private async query(load: Load, slots?: Partial<Credential>): Promise<CallResult<NotifyInfo>> {
    if (!appState.userInfo) return { ok: false };
    return this.portal.call(() => this.message.queryNotifyInfo(requestCredential(slots)), {
      overlay: false,
      silent: true,
      load,
    });
  }

  /** Repeated, because the socket can connect while the first requests still fail. */
  private async catchUp(socket: Socket): Promise<void> {
    for (let attempt = 0; attempt < CATCH_UP_ATTEMPTS && socket.connected; attempt++) {
      const { reply } = await this.query(this.counters);
      if (reply) return this.take(reply);
      await pause(CATCH_UP_PAUSE_MS * 2 ** attempt);
    }
  }

  /** Not the chat's connection, which names the user: the portal would show them as present in the rooms. */
  private async connect(host: string): Promise<Socket> {
    const socket = await openSocketLater(host, { path: '/chat' });
    socket.on('connect', () => void this.catchUp(socket));
    socket.on('NewNotify', (notify?: NewNotify) => this.count(notify));
    return socket;
  }

  private disconnect(): void {
    void this.socket?.then(teardownSocket);
    this.socket = undefined;
  }

  private count(notify?: NewNotify): void {
    const counter = appState.userInfo && raisedCounter(notify, appState.userInfo);
    if (counter === 'messages') this.msgUnreadCount.update((count) => count + 1);
    if (counter === 'chat')
      this.chatUnread.update((unread) => ({ ...unread, count: unread.count + 1 }));
  }
}
