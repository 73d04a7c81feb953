import type { ModuleName } from '@app/domain/session/modules';
import type { UserInfo } from '@app/domain/session/user-info';

/** What the access rule of a module can ask about the current user. */
export interface AccessContext {
  user: UserInfo;
  /** Whether the user holds all of these permissions. */
  may(...permissions: string[]): boolean;
  /** Whether the portal lets this kind of device have the feature area. */
  has(area: ModuleName): boolean;
}

export type Access = (context: AccessContext) => boolean;

export function accessContext(user: UserInfo, has: (area: ModuleName) => boolean): AccessContext {
  const held = new Set(user.permissionList);
  return { user, may: (...permissions) => permissions.every((code) => held.has(code)), has };
}
