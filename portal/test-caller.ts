import type { PortalPath } from '@app/domain/portal/services';
import { findOperation } from './areas';
import { type LoggedInContext, run } from './operations';
import { systemConfiguration } from './options';
import { Sessions } from './sessions';
import type { Store } from './store';

/** A day without a clock change, which would make night shifts an hour longer or shorter. */
export const USUAL_DAY = new Date(2027, 5, 16, 12);

/** What an operation knows of a caller who has just logged in, in tests that need no server. */
export function loggedIn(store: Store, login: string): LoggedInContext {
  const person = store.person(login);
  if (!person) throw new Error(`There is no ${login}.`);
  const sessions = new Sessions();
  const session = sessions.start(person, { org: store.homeOrg(person), allRoles: false });
  const configuration = systemConfiguration({});
  return { store, sessions, session, configuration, address: 'http://portal/' };
}

/** Request and reply are copied, as on the network: neither shares a record with the store. */
export function askPortal<Reply>(
  store: Store,
  login: string,
  path: PortalPath,
  request: unknown,
): Reply {
  const operation = findOperation(path);
  if (!operation) throw new Error(`There is no ${path}.`);
  const reply = run(operation, structuredClone(request), loggedIn(store, login));
  return JSON.parse(JSON.stringify(reply)) as Reply;
}
