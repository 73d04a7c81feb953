import { DestroyRef, inject, Injectable } from '@angular/core';
import { pause } from '@app/common/pause';

/** A slow portal must not keep the user from logging out, nor the next one from the login. */
const LONGEST_WAIT_MS = 5000;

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

/** Sends what the portal takes only from a logged-in user: the logout waits for it. Call it in a constructor. */
export function beforeSessionEnd(send: () => Promise<unknown>): void {
  const { senders } = inject(SessionEnd);
  senders.add(send);
  inject(DestroyRef).onDestroy(() => senders.delete(send));
}

/**
 * Stores unsent input before a shared device that was left alone logs its user out, which happens without a question.
 * Call it in a constructor.
 */
export function beforeTimeOut(keep: () => Promise<unknown>): void {
  const { keepers } = inject(SessionEnd);
  keepers.add(keep);
  inject(DestroyRef).onDestroy(() => keepers.delete(keep));
}

/** For `SessionService`; everybody else calls the functions above. */
@Injectable({ providedIn: 'root' })
export class SessionEnd {
  readonly handlers = new Set<() => void>();
  readonly senders = new Set<() => Promise<unknown>>();
  readonly keepers = new Set<() => Promise<unknown>>();

  async sendUnsaved(): Promise<void> {
    await allOf(this.senders);
  }

  async keepUnsaved(): Promise<void> {
    await allOf(this.keepers);
  }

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

async function allOf(steps: ReadonlySet<() => Promise<unknown>>): Promise<void> {
  if (!steps.size) return;
  const done = Promise.allSettled([...steps].map((step) => step()));
  await Promise.race([done, pause(LONGEST_WAIT_MS)]);
}
