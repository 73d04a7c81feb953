import type { Call, PortalServices, ServicePath } from '@app/domain/portal/services';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Configuration } from './options';
import type { Session, Sessions } from './sessions';
import type { Store } from './store';

/** What an operation knows besides its request. */
export interface RequestContext {
  readonly store: Store;
  readonly sessions: Sessions;
  readonly configuration: Configuration;
  /** The portal's own address as this caller reached it, ending in "/". */
  readonly address: string;
  /** The session's cookie, whether or not it is live. */
  readonly cookie?: string;
  /** The header of that name. */
  readonly authorization?: string;
  /** The live session that the cookie names. A login sets its own. */
  session: Session | null;
}

export interface LoggedInContext extends RequestContext {
  session: Session;
}

/** A reply can consist of an error field only. */
type Reply<C extends Call<unknown, unknown>> = C['reply'] | PortalReply;

/** Most operations answer only callers with a live session; the others say so. */
type Operation<C extends Call<unknown, unknown>> =
  | ((request: C['request'], context: LoggedInContext) => Reply<C>)
  | { withoutLogin: (request: C['request'], context: RequestContext) => Reply<C> };

/** One entry for each operation that the app can call, and no other. */
export type Operations<Service> = {
  [Name in keyof Service]: Service[Name] extends Call<unknown, unknown>
    ? Operation<Service[Name]>
    : never;
};

/** The app's clients of these services know all their operations; the portal answers those that a screen calls. */
type PartlyAnswered =
  '/mobileMonitorTaskServer' | '/mobileSchedulingServer' | '/mobileTicketsServer';

export type Services = {
  [Path in ServicePath]: Path extends PartlyAnswered
    ? Partial<Operations<PortalServices[Path]>>
    : Operations<PortalServices[Path]>;
};

export const DONE: PortalReply = { message: '' };
/** What the services of production records and labels answer in place of `DONE`. */
export const SUCCESS = { msg: 'success' };

export function refuse(message: string): PortalReply {
  return { message };
}

/** An operation whose record types are no longer known. */
export type AnyOperation = Operation<Call<never, unknown>>;

/** The answer to a request that needs a login. */
export const NOT_LOGGED_IN = refuse('Login Failed');

export function run(operation: AnyOperation, request: unknown, context: RequestContext): unknown {
  if (typeof operation !== 'function') return operation.withoutLogin(request as never, context);
  return isLoggedIn(context) ? operation(request as never, context) : NOT_LOGGED_IN;
}

function isLoggedIn(context: RequestContext): context is LoggedInContext {
  return context.session !== null;
}
