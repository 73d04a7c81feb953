import type { ImsReply } from '@app/domain/production/operations';
import type { LoggedInContext } from '../../operations';

/** The refusal for a store that is not one of the user's. */
export function foreignStore(
  orgId: number,
  { store, session }: LoggedInContext,
): ImsReply | undefined {
  const isOwn = store.storesOf(session.focus.org).some(({ id }) => id === Number(orgId));
  return isOwn ? undefined : { msg: 'You do not keep records for this store.' };
}
