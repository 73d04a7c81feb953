import type { UserInfo } from './user-info';

type Levels = Pick<UserInfo, 'currentOrgLevel' | 'unitOrgLevel' | 'deptOrgLevel'>;

/** Whether the user is responsible for several stores. */
export function isAboveStore({ currentOrgLevel, unitOrgLevel }: Levels): boolean {
  return !!currentOrgLevel && !!unitOrgLevel && currentOrgLevel < unitOrgLevel;
}

/** The user answers for more than one department. */
export function isAboveDepartment({ currentOrgLevel, deptOrgLevel }: Levels): boolean {
  return !!currentOrgLevel && !!deptOrgLevel && currentOrgLevel < deptOrgLevel;
}
