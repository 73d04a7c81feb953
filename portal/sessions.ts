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
  /** The person for whom requests are made: the user, or the colleague whose role a supervisor has taken. */
  person: Person;
  focus: Focus;
  /** Chosen in the app's settings, in place of the person's own. */
  locale?: string;
  /** Since the last login. Until then the app does not know where its user is. */
  isHomeLoaded?: boolean;
}

const SIGN_ON_TIME = 60_000;

export class Sessions {
  /** All sessions until their user logs out. */
  private readonly sessions = new Map<string, Session>();
  /** Tokens whose cookie is no longer accepted. Their user can still log in with them. */
  private readonly expired = new Set<string>();
  private readonly signedOn = new Map<string, number>();

  start(user: Person, focus: Focus): Session {
    const session = { token: randomBytes(24).toString('hex'), user, person: user, focus };
    this.sessions.set(session.token, session);
    return session;
  }

  /** The session of a cookie. */
  find(token = ''): Session | null {
    return this.expired.has(token) ? null : (this.sessions.get(token) ?? null);
  }

  /** The session of a user who logs in with its token: it is live again if it had expired. */
  resume(token: string, user: Person): Session | null {
    const session = this.sessions.get(token);
    if (session?.user !== user) return null;
    this.expired.delete(token);
    return session;
  }

  /** The user has logged out: neither the cookie nor the token counts any more. */
  end(token = ''): void {
    this.sessions.delete(token);
    this.expired.delete(token);
  }

  /** Ends all sessions; a remembered user can come back with the token. */
  expireAll(): void {
    for (const token of this.sessions.keys()) this.expired.add(token);
  }

  /** Ends all sessions for good: only a password opens a new one. */
  endAll(): void {
    this.sessions.clear();
    this.expired.clear();
  }

  /** Remembers that this user has signed on, since the app has no token to prove it. */
  signOn(login: string): void {
    this.signedOn.set(login, Date.now());
  }

  /** Whether the user has just come from the sign-on page. True only once. */
  takeSignOn(login: string): boolean {
    const since = this.signedOn.get(login);
    this.signedOn.delete(login);
    return since !== undefined && Date.now() - since <= SIGN_ON_TIME;
  }
}
