import { isSameValue } from '@app/common/records';
import type { FocusEntry, UserInfo } from './user-info';

/** Identifies an entry. The id alone is not enough, since a store and "all roles" can have the same one. */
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
