import { DestroyRef, inject, Injectable } from '@angular/core';

/**
 * Clears what a service holds of its user: at logout, at the time-out, and before the next login. Call it in the
 * service's constructor:
 *
 *     onSessionEnd(() => this.lists.clear());
 */
export function onSessionEnd(clear: () => void): void {
  const { handlers } = inject(SessionEnd);
  handlers.add(clear);
  inject(DestroyRef).onDestroy(() => handlers.delete(clear));
}

/** For `SessionService`; everybody else calls `onSessionEnd`. */
@Injectable({ providedIn: 'root' })
export class SessionEnd {
  readonly handlers = new Set<() => void>();

  /** A handler that throws stops neither the others nor the logout. */
  announce(): void {
    for (const clear of this.handlers) {
      try {
        clear();
      } catch (error) {
        console.error('State of the ended session was not cleared:', error);
      }
    }
  }
}
