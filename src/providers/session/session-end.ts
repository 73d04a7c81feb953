import { DestroyRef, inject, Injectable } from '@angular/core';
import { pause } from '@app/common/pause';

/** A slow portal must not keep the user from logging out, nor the next one from the login. */
const MAX_WAIT_MS = 5000;

/**
 * Clears what a service holds of its user: at logout, at the time-out, and before the next login. Call it in the
 * service's constructor:
 *
 *     onSessionEnd(() => this.lists.clear());
 */
export function onSessionEnd(clear: () => void): void {
  const { clearCallbacks } = inject(SessionEnd);
  clearCallbacks.add(clear);
  inject(DestroyRef).onDestroy(() => clearCallbacks.delete(clear));
}

/** Sends what the portal takes only from a logged-in user: the logout waits for it. Call it in a constructor. */
export function beforeSessionEnd(send: () => Promise<unknown>): void {
  const { sendCallbacks } = inject(SessionEnd);
  sendCallbacks.add(send);
  inject(DestroyRef).onDestroy(() => sendCallbacks.delete(send));
}

/**
 * Stores unsent input, or takes off the screen what lies over the app, before a shared device that was left alone logs
 * its user out, which happens without a question. Call it in a constructor.
 */
export function beforeTimeOut(keep: () => Promise<unknown>): void {
  const { keepCallbacks } = inject(SessionEnd);
  keepCallbacks.add(keep);
  inject(DestroyRef).onDestroy(() => keepCallbacks.delete(keep));
}

/** For `SessionService`; everybody else calls the functions above. */
@Injectable({ providedIn: 'root' })
export class SessionEnd {
  readonly clearCallbacks = new Set<() => void>();
  readonly sendCallbacks = new Set<() => Promise<unknown>>();
  readonly keepCallbacks = new Set<() => Promise<unknown>>();

  async sendUnsaved(): Promise<void> {
    await allOf(this.sendCallbacks);
  }

  async keepUnsaved(): Promise<void> {
    await allOf(this.keepCallbacks);
  }

  /** A callback that throws stops neither the others nor the logout. */
  announce(): void {
    for (const clear of this.clearCallbacks) {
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
  await Promise.race([done, pause(MAX_WAIT_MS)]);
}
