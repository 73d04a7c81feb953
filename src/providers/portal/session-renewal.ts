import { Injectable } from '@angular/core';

/**
 * What the app does when the portal has ended the session. The clients of the portal ask here; `SessionService`, which
 * is itself built on them, brings the ways to log in again.
 */
@Injectable({ providedIn: 'root' })
export class SessionRenewal {
  /** Logs a remembered user in again without a question; false for everybody else. */
  renewSilently = async (): Promise<boolean> => false;
  /** Tells the user, who can log in on the spot. */
  askToLogIn = async (): Promise<boolean> => false;

  private renewing?: Promise<boolean>;
  private asking?: Promise<boolean>;

  /** One login serves all requests that have met the ended session. */
  renew(): Promise<boolean> {
    this.renewing ??= this.renewSilently()
      .catch(() => false)
      .finally(() => (this.renewing = undefined));
    return this.renewing;
  }

  ask(): Promise<boolean> {
    this.asking ??= this.askToLogIn().finally(() => (this.asking = undefined));
    return this.asking;
  }
}
