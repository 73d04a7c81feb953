import { Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { isRefusal } from '@app/domain/portal/reply-check';
import {
  type Effect,
  isOverruled,
  mayHaveArrived,
  REPEATED_WITHIN_MS,
} from '@app/domain/portal/sending';
import { onSessionEnd } from '@app/providers/session/session-end';

/** By this header a portal recognizes a request that it has had before, and answers it as it did then. */
const HEADER = 'Idempotency-Key';

interface Sending {
  service: string;
  address: string;
  body: string;
  effect: Effect;
}

/**
 * The ids of what the app sends. A browser repeats a request by itself when its connection breaks before the answer,
 * and so does the user, who reads only that it failed: the portal must not book the same entry twice.
 */
@Injectable({ providedIn: 'root' })
export class SendingIds {
  /** What got no answer, though the portal may have acted on it. */
  private unanswered: readonly (Sending & { id: string; failedAt: number })[] = [];

  constructor() {
    onSessionEnd(() => (this.unanswered = []));
  }

  /** Sends something with its id, which is the same as before where no answer came. */
  async send<Reply>(sending: Sending, attempt: (id: string) => Promise<Reply>): Promise<Reply> {
    const id = this.idFor(sending);
    try {
      const reply = await attempt(id);
      this.forget(id, sending);
      return reply;
    } catch (error) {
      // A refused change of the content, such as a wrong recipient, says nothing about the unanswered one before it.
      if (isRefusal(error)) this.forget(id);
      else if (mayHaveArrived(error)) {
        this.forget(id, sending);
        this.unanswered = [...this.unanswered, { ...sending, id, failedAt: Date.now() }];
      }
      throw error;
    }
  }

  /**
   * For a user who has seen the present record: what they save now must be written, also if it equals an unanswered
   * save of theirs. Somebody else may have replaced that one since.
   */
  forgetEdits(): void {
    this.unanswered = this.unanswered.filter(({ effect }) => effect !== 'set');
  }

  /** `later` is what the portal has done, or may have done, since. */
  private forget(id: string, later?: Sending): void {
    this.unanswered = this.unanswered.filter(
      (one) => one.id !== id && isRecent(one) && !(later && isOverruled(one, later)),
    );
  }

  private idFor({ address, body }: Sending): string {
    const earlier = this.unanswered.find((one) => one.address === address && one.body === body);
    return earlier && isRecent(earlier) ? earlier.id : newSendingId();
  }
}

function isRecent({ failedAt }: { failedAt: number }): boolean {
  return Date.now() - failedAt < REPEATED_WITHIN_MS;
}

/** `crypto.randomUUID` is missing on pages without https, as in a store's own network. */
export function newSendingId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Browsers send the header only to the app's own origin: other servers may refuse one that they do not know. */
export function canSendId(address: string): boolean {
  return appState.isNative || new URL(address, location.href).origin === location.origin;
}

export function idHeader(address: string, id: string): Record<string, string> {
  return canSendId(address) ? { [HEADER]: id } : {};
}
