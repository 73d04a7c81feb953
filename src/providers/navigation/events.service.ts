import { DestroyRef, inject, Injectable } from '@angular/core';
import { filter, Subject, Subscription } from 'rxjs';
import type { UserInfo } from '@app/domain/session/user-info';

/**
 * Every event with its payload. An area adds its own beside the code that publishes them:
 *
 *     declare module '@app/providers/navigation/events.service' {
 *       interface AppEvents {
 *         ticketChanged: Ticket;
 *       }
 *     }
 */
export interface AppEvents {
  /** A login, a logout (null), a role switch or saved settings: what is built from the user is built again. */
  reloadSideMenu: UserInfo | null;
  /** The portal has what waited on the device: lists and counts load again. */
  outboxArrived: void;
  /**
   * The user is back, after a while in the background or after a new login where the session had ended: what is on the
   * screen may be old, or could not be loaded.
   */
  userReturned: void;
  /** The home screen loads its dashboard again. */
  homeDashboardReload: void;
  /** The home screen has the data of the new role, or has given up loading it. */
  homeRoleScopedReady: void;
  /** A link from outside waits in `appState.LINK_URL_INFO`. */
  deepLinkTriggered: void;
}

export type EventName = keyof AppEvents;

type Payload<Name extends EventName> = AppEvents[Name] extends void ? [] : [AppEvents[Name]];

/**
 * Events between parts of the app that do not know each other. Nothing is kept: an event reaches those who listen at
 * that moment, in the order in which they subscribed. A page answers its opener through `currentPage`, not here.
 */
@Injectable({ providedIn: 'root' })
export class EventsService {
  private readonly events = new Subject<{ name: EventName; payload: unknown }>();

  subscribe<Name extends EventName>(
    name: Name,
    handler: (payload: AppEvents[Name]) => void,
  ): Subscription {
    return this.events
      .pipe(filter((event) => event.name === name))
      .subscribe(({ payload }) => handler(payload as AppEvents[Name]));
  }

  publish<Name extends EventName>(name: Name, ...[payload]: Payload<Name>): void {
    this.events.next({ name, payload });
  }
}

/** Listens until the calling page or service is destroyed, also while the page is covered. Call it in a constructor. */
export function onEvent<Name extends EventName>(
  name: Name,
  handler: (payload: AppEvents[Name]) => void,
): void {
  const subscription = inject(EventsService).subscribe(name, handler);
  inject(DestroyRef).onDestroy(() => subscription.unsubscribe());
}
