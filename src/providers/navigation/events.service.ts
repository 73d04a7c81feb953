import { Injectable } from '@angular/core';
import { Subject, Subscription } from 'rxjs';

/** The new home screen loads its dashboard again. */
export const EVENT_HOME_DASHBOARD_RELOAD = 'homeDashboardReload';

/**
 * Named channels between parts of the app that do not know each other. A channel keeps nothing: a value reaches
 * those who listen at that moment, in the order in which they came.
 */
@Injectable({ providedIn: 'root' })
export class EventsService {
  private readonly channels = new Map<string, Subject<unknown>>();

  subscribe<T = void>(channel: string, handler: (value: T) => void): Subscription {
    const subject = this.channels.get(channel) ?? new Subject<unknown>();
    this.channels.set(channel, subject);
    return subject.subscribe((value) => handler(value as T));
  }

  publish(channel: string, value?: unknown): void {
    const subject = this.channels.get(channel);
    if (subject) subject.next(value);
    else console.log('publish', channel, 'no subject');
  }

  /** Ends a channel and every subscription on it. */
  destroy(channel: string): void {
    this.channels.get(channel)?.complete();
    this.channels.delete(channel);
  }
}
