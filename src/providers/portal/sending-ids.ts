import { Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { Refusal, SessionEnded } from '@app/domain/portal/reply-check';
import { mayHaveArrived, REPEATED_WITHIN_MS } from '@app/domain/portal/sending';
import { onSessionEnd } from '@app/providers/session/session-end';

/** By this header a portal recognizes a request that it has had before, and answers it as it did then. */
const HEADER = 'Idempotency-Key';

interface Sending {
  id: string;
  body: string;
  failedAt: number;
}

/**
 * The ids of what the app sends. A browser repeats a request by itself when its connection breaks before the answer,
 * and so does the user, who reads only that it failed: the portal must not book the same entry twice.
 */
@Injectable({ providedIn: 'root' })
export class SendingIds {
  /** For each address, the sending that got no answer, though the portal may have acted on it. */
  private readonly unanswered = new Map<string, Sending>();

  constructor() {
    onSessionEnd(() => this.unanswered.clear());
  }

  /** Sends something with its id, which is the same as before where no answer came. */
  async send<Reply>(
    address: string,
    body: string,
    attempt: (id: string) => Promise<Reply>,
  ): Promise<Reply> {
    const id = this.idFor(address, body);
    try {
      const reply = await attempt(id);
      this.unanswered.delete(address);
      return reply;
    } catch (error) {
      // A busy gateway, which never reads the request, says nothing about the first try: its id is kept.
      if (error instanceof SessionEnded) throw error;
      if (error instanceof Refusal) this.forget(address, id);
      else if (mayHaveArrived(error))
        this.unanswered.set(address, { id, body, failedAt: Date.now() });
      throw error;
    }
  }

  /** A refused change of the content, such as a wrong recipient, says nothing about the unanswered one before it. */
  private forget(address: string, id: string): void {
    if (this.unanswered.get(address)?.id === id) this.unanswered.delete(address);
  }

  private idFor(address: string, body: string): string {
    const earlier = this.unanswered.get(address);
    const isRepeated = earlier?.body === body && Date.now() - earlier.failedAt < REPEATED_WITHIN_MS;
    return isRepeated ? earlier.id : newSendingId();
  }
}

/** `crypto.randomUUID` is missing on pages without https, as in a store's own network. */
export function newSendingId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  return Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
}

/** Browsers send the header only to the app's own origin: other servers may refuse one that they do not know. */
export function idHeader(address: string, id: string): Record<string, string> {
  const isAllowed = appState.isNative || new URL(address, location.href).origin === location.origin;
  return isAllowed ? { [HEADER]: id } : {};
}
