import { inject, Injectable } from '@angular/core';
import { Refusal } from '@app/domain/portal/reply-check';
import { EventsService } from '@app/providers/navigation/events.service';

const SILENT_INTERVAL_MS = 60_000;

/**
 * What the app does when the portal has ended the session. The clients of the portal ask here; `LoginAgain`, which is
 * itself built on them, brings the ways to log in again.
 */
@Injectable({ providedIn: 'root' })
export class SessionRenewal {
  private readonly events = inject(EventsService);
  /** Logs a remembered user in again without a question; false for everybody else. */
  renewSilently = async (): Promise<boolean> => false;
  /** Tells the user, who can log in on the spot. */
  askToLogIn = async (): Promise<boolean> => false;
  /** Another tab has logged in somebody else. Until this tab follows, its requests would go out under their name. */
  isOtherUserActive = false;
  /** Closes the question for the password, which has become needless. */
  closeQuestion = (): void => undefined;

  /** How often it was renewed, here or in another tab. What was sent before the last time can simply be sent again. */
  count = 0;

  /** The newest login for another store or role, which ends the session of what is still on its way. Never rejects. */
  roleChange: Promise<unknown> = Promise.resolve();
  /** The login without a question that is running. */
  renewing?: Promise<boolean>;
  /** When the last login without a question has succeeded. */
  private renewedAt = 0;
  private asking?: Promise<boolean>;

  /**
   * One login serves all requests that have met the ended session. Rejects when the portal cannot be reached: that is
   * no reason to ask for a password.
   */
  renew(): Promise<boolean> {
    if (this.isOtherUserActive) return Promise.resolve(false);
    this.renewing ??= this.counted(this.renewAtIntervals())
      .catch((error: unknown) => {
        if (error instanceof Refusal) return false;
        throw error;
      })
      .finally(() => (this.renewing = undefined));
    return this.renewing;
  }

  /** Another tab has renewed the session, or another role's has begun: nobody needs to log in here any more. */
  noteRenewal(): void {
    this.count++;
    this.closeQuestion();
  }

  ask(): Promise<boolean> {
    if (this.isOtherUserActive) return Promise.resolve(false);
    this.asking ??= this.askAndAnnounce().finally(() => (this.asking = undefined));
    return this.asking;
  }

  /**
   * Silent renewals are not announced: where an operation fails in every session, its repetition would be the reason
   * for the next renewal, without end.
   */
  private async askAndAnnounce(): Promise<boolean> {
    const { count } = this;
    const isRenewed = (await this.counted(this.askToLogIn())) || this.count > count;
    if (isRenewed) this.events.publish('userReturned');
    return isRenewed;
  }

  /** A request that fails in every session would otherwise log in without end. */
  private async renewAtIntervals(): Promise<boolean> {
    if (Date.now() - this.renewedAt < SILENT_INTERVAL_MS) return false;
    const isRenewed = await this.renewSilently();
    if (isRenewed) this.renewedAt = Date.now();
    return isRenewed;
  }

  private async counted(renewal: Promise<boolean>): Promise<boolean> {
    const isRenewed = await renewal;
    if (isRenewed) this.count++;
    return isRenewed;
  }
}
