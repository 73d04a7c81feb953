import { isSameValue } from '@app/common/records';
import type { FocusEntry, UserInfo } from './user-info';

/** A store and all roles at once can share their id, so an entry goes by both. */
export function focusKey({ id, idString }: FocusEntry): string {
  return `${id ?? ''}:${idString ?? ''}`;
}

export function isAllRoles({ idString }: FocusEntry): boolean {
  return idString === 'ALL';
}

/** Whether this is the store or role in which the user works. */
export function isCurrentFocus(
  entry: FocusEntry,
  user: Pick<UserInfo, 'credential'> | null,
): boolean {
  if (!user?.credential) return false;
  const { focusId, allRole } = user.credential;
  return isSameValue(entry.id, focusId) && isAllRoles(entry) === !!allRole;
}
