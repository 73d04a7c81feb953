/*
 * Identifies clock administrators, who are people of at least the store manager's position, and
 * remembers the latest one for each session. While enableAdminPIN is 'true', validateAdmin only
 * confirms the id and validatePin makes the record; with another value validateAdmin records the
 * person at once. A punch counts as overridden if it names that same administrator.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { ClockAssociate, ClockPunch } from '@app/domain/time/punch';
import { DONE, type LoggedInContext, refuse } from '../../operations';
import type { Session } from '../../sessions';
import { type Store, STORE_MANAGER } from '../../store';
import { clockSettings } from './clock-settings';

export const SAMPLE_PIN = '2468';

/** The administrator who was last identified in each session. */
const identified = () => new WeakMap<Session, number>();

export function validateAdmin(typed: ClockAssociate, context: LoggedInContext): ClockAssociate {
  const admin = findAdmin(context.store, typed.externalAssociateId);
  if (!admin) return refuse('This ID is not an administrator.');
  if (clockSettings(context)['enableAdminPIN'] !== 'true')
    context.store.records(identified).set(context.session, admin.id);
  return { ...typed, message: '', associateId: admin.id };
}

export function validatePin(
  { associateId, pin }: ClockAssociate,
  { store, session }: LoggedInContext,
): PortalReply {
  const admin = findAdmin(store, associateId);
  if (!admin || pin !== SAMPLE_PIN) return refuse('The PIN is not correct.');
  store.records(identified).set(session, admin.id);
  return DONE;
}

export function isOverridden(punch: ClockPunch, { store, session }: LoggedInContext): boolean {
  // Before an administrator is identified the lookup gives undefined, which equals no number, so
  // the punch is not overridden.
  return store.records(identified).get(session) === Number(punch.overrideAdminId);
}

function findAdmin(store: Store, id: unknown) {
  return store.company.people.find(
    (person) => person.id === Number(id) && person.position >= STORE_MANAGER,
  );
}
