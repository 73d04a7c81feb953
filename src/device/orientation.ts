import type { OrientationLockType } from '@capacitor/screen-orientation';
import { ifNative } from './plug-ins';

/** Locks a phone's screen in portrait, or in landscape for videos. */
export function lockOrientation(orientation: OrientationLockType): Promise<void> {
  return ifNative(async () => {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.lock({ orientation });
  });
}

/** Lets the screen turn with the phone. */
export function unlockOrientation(): Promise<void> {
  return ifNative(async () => {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.unlock();
  });
}
