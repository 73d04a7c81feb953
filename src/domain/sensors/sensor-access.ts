import type { UserInfo } from '@app/domain/session/user-info';

export function maySeeSensors(user: Pick<UserInfo, 'permissionList'> | null): boolean {
  return !!user?.permissionList?.some((code) => code.includes('SENSOR_MANAGEMENT'));
}
