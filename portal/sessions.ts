import { randomBytes } from 'node:crypto';
import type { Org, Person } from './store';

/** The store or role in which a session works. */
export interface Focus {
  org: Org;
  allRoles: boolean;
}

export interface Session {
  /** Proves the session: in the cookie of every request, and sent by a login without a password. */
  readonly token: string;
  readonly user: Person;
  /** Whom the requests speak for: the user, or the colleague whose role a supervisor has taken. */
  person: Person;
  focus: Focus;
  /** Chosen in the app's settings, in place of the person's own. */
  locale?: string;
}

const SIGN_ON_TIME = 60_000;

export class Sessions {
  private readonly live = new Map<string, Session>();
  private readonly signedOn = new Map<string, number>();

  start(user: Person, focus: Focus): Session {
    const session = { token: randomBytes(24).toString('hex'), user, person: user, focus };
    this.live.set(session.token, session);
    return session;
  }

  find(token: string | undefined): Session | null {
    return this.live.get(token ?? '') ?? null;
  }

  end(session: Session): void {
    this.live.delete(session.token);
  }

  /** Everybody's next request finds the session ended. */
  endAll(): void {
    this.live.clear();
  }

  /** The sign-on page has let this user in; the app has no token to show for it. */
  signOn(login: string): void {
    this.signedOn.set(login, Date.now());
  }

  /** Whether the user came from the sign-on page just now. Holds once. */
  takeSignOn(login: string): boolean {
    const since = this.signedOn.get(login);
    this.signedOn.delete(login);
    return since !== undefined && Date.now() - since <= SIGN_ON_TIME;
  }
}
