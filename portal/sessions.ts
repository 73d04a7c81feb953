import { randomBytes } from 'node:crypto';
import type { Org, Person } from './store';

/** The store or role in which a session works. */
export interface Focus {
  org: Org;
  allRoles: boolean;
}

export interface Session {
  /** Proves the session to a login without a password. */
  readonly token: string;
  /** Proves it in every request. Each login gives it a new one. */
  cookie: string;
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
  private readonly sessions = new Set<Session>();
  /** Sessions whose cookie is no longer accepted. Their user can still log in with the token. */
  private readonly expired = new Set<Session>();
  private readonly signedOn = new Map<string, number>();

  start(user: Person, focus: Focus): Session {
    const session = { token: newSecret(), cookie: newSecret(), user, person: user, focus };
    this.sessions.add(session);
    return session;
  }

  /** The session of a cookie. */
  find(cookie?: string): Session | null {
    const session = this.withCookie(cookie);
    return session && !this.expired.has(session) ? session : null;
  }

  /**
   * The session of a user who logs in with its token: it is live again if it had expired. Its old cookie is refused from
   * now on, and what comes on sockets that were opened with it is dropped.
   */
  resume(token: string, user: Person): Session | null {
    const session = [...this.sessions].find((one) => one.token === token);
    if (session?.user !== user) return null;
    session.cookie = newSecret();
    this.expired.delete(session);
    return session;
  }

  /** The user has logged out: neither the cookie nor the token counts any more. */
  end(cookie?: string): void {
    const session = this.withCookie(cookie);
    if (session) this.sessions.delete(session);
  }

  /** Ends all sessions; a remembered user can come back with the token. */
  expireAll(): void {
    for (const session of this.sessions) this.expired.add(session);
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

  private withCookie(cookie?: string): Session | undefined {
    return [...this.sessions].find((session) => session.cookie === cookie);
  }
}

function newSecret(): string {
  return randomBytes(24).toString('hex');
}
