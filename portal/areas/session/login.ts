/*
 * Starts, resumes and ends sessions. A login by password goes through authenticate, while a login
 * by token goes through trustedSession, and both put the session into the request context before
 * userInfo builds the reply. Some users also receive an agreement text with a password login until
 * they have accepted it.
 */
import type { DeviceLogin, TokenLogin } from '@app/domain/session/operations';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { UserInfo } from '@app/domain/session/user-info';
import { DONE, type LoggedInContext, type RequestContext } from '../../operations';
import type { Session } from '../../sessions';
import type { Person, Store } from '../../store';
import { authenticate } from './accounts';
import { findFocus, homeFocus } from './focus';
import { userInfo } from './user-info';

type LoginReply = UserInfo | (PortalReply & { successful: false });

const AGREEMENT =
  'This device and its data belong to Kerova Markets.<br>Use them for your work only, and only while you are on shift.';
const MUST_AGREE = ['tom.wagner'];

/**
 * Holds the logins that have accepted; saveAgreement adds to it and agreementFor reads it.
 */
const agreed = () => new Set<string>();

export function login({ username, password }: DeviceLogin, context: RequestContext): LoginReply {
  const user = authenticate(context.store, username, password);
  if (!user) return refused('The user ID or the password is not correct.');
  context.session = context.sessions.start(user, homeFocus(context.store, user));
  return { ...userInfo(context, context.session), agreement: agreementFor(user, context.store) };
}

/** Logs in without a password: by the token of a session that was not logged out, or after the sign-on page. */
export function loginWithToken(
  { userName, focus, token }: TokenLogin,
  context: RequestContext,
): LoginReply {
  const { store } = context;
  const user = store.person(userName);
  if (!user) return refused('Login Failed');
  const session = trustedSession(user, token, context);
  if (!session) return refused('Login Failed');
  // An empty focus means the home organisation, whereas null goes on to findFocus and asks for all
  // roles at once.
  const chosen = focus === '' ? homeFocus(store, user) : findFocus(store, user, focus);
  if (!chosen) return refused('You have no role there.');
  // A resumed session still carries its earlier person and focus, so both are set again. This
  // happens after the focus check, so a refused role leaves those fields as they were.
  session.person = user;
  session.focus = chosen;
  session.isHomeLoaded = false;
  context.session = session;
  return userInfo(context, session);
}

function trustedSession(user: Person, token: string, context: RequestContext): Session | null {
  const { sessions, store, configuration } = context;
  // A session that can be resumed wins, and no sign-on is taken in that case.
  const known = sessions.resume(token, user);
  if (known) return known;
  // The test for a token comes first because a missing token would otherwise equal a missing
  // setting.
  const fromLauncher = !!token && token === configuration['SOLLANT_SSO_TOKEN'];
  // A sign-on is looked for only when the request brings no token.
  const fromSignOn = !token && sessions.takeSignOn(user.login);
  return fromLauncher || fromSignOn ? sessions.start(user, homeFocus(store, user)) : null;
}

/**
 * The app calls this at every logout, so it ends the session. The cookie stays: a late reply would delete the cookie of
 * the next login.
 */
export function unregisterDevice(
  _device: unknown,
  { sessions, cookie }: RequestContext,
): PortalReply {
  sessions.end(cookie);
  return DONE;
}

export function saveAgreement(
  _credential: unknown,
  { store, session }: LoggedInContext,
): PortalReply {
  store.records(agreed).add(session.user.login);
  return DONE;
}

/**
 * Gives the text only to listed logins that have not accepted yet; an empty text means there is
 * nothing to accept.
 */
function agreementFor({ login }: Person, store: Store): string {
  return MUST_AGREE.includes(login) && !store.records(agreed).has(login) ? AGREEMENT : '';
}

function refused(message: string): LoginReply {
  return { successful: false, message };
}
