import type { UserInfo } from '@app/domain/session/user-info';
import { type SensorRecord, SensorStatus } from './sensor';

type User = Pick<UserInfo, 'permissionList'> | null;

export type MuteAction = 'mute' | 'unmute';

/** The first capability level at which muting has an end, and is also available on the detail page. */
export const MIN_LEVEL_FOR_TIMED_MUTE = 28;

/** The statuses of sensors that are in use. */
export const WATCHED: readonly number[] = [
  SensorStatus.Active,
  SensorStatus.Excursion,
  SensorStatus.Offline,
];

export function maySeeSensors(user: User): boolean {
  return !!user?.permissionList?.some((code) => code.includes('SENSOR_MANAGEMENT'));
}

export function mayManageSensors(user: User): boolean {
  return !!user?.permissionList?.some((code) => code.includes('SENSOR_MANAGEMENT_MANGE'));
}

/** The action that this user can apply to the sensor's alerts, if any. */
export function muteAction({ isMute, status }: SensorRecord, user: User): MuteAction | undefined {
  if (!user?.permissionList?.includes('ALLOW_MANUAL_MUTE')) return undefined;
  if (typeof isMute !== 'boolean' || !WATCHED.includes(Number(status))) return undefined;
  return isMute ? 'unmute' : 'mute';
}
