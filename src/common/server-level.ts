import { configurationText } from './app-state';

/** The portal's capability level: newer operations are used from a certain level on. */
export function serverLevel(whenAbsent = 0): number {
  const level = configurationText('NEED_SEVER_CODE_VERSION').trim();
  return level && Number.isFinite(Number(level)) ? Number(level) : whenAbsent;
}
