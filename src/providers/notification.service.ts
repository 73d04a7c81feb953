import { Injectable, signal } from '@angular/core';

/** The unread counters of the logged-in user. */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  readonly hasNewMsgs = signal(false);
  readonly msgUnreadCount = signal(0);
  readonly chatUnreadCount = signal(0);

  /** Nobody is logged in any more: nothing is unread. */
  notifyOff(): void {
    this.hasNewMsgs.set(false);
    this.msgUnreadCount.set(0);
    this.chatUnreadCount.set(0);
  }
}
