import type { OrientationLockType } from '@capacitor/screen-orientation';
import { onPhone } from './plug-ins';

/** Keeps a phone's screen upright, or on its side as films want it. */
export function lockOrientation(orientation: OrientationLockType): Promise<void> {
  return onPhone(async () => {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.lock({ orientation });
  });
}

/** Lets the screen turn with the phone. */
export function unlockOrientation(): Promise<void> {
  return onPhone(async () => {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.unlock();
  });
}
