import { onPhone } from './plug-ins';

/** Turns a phone's screen on its side, as films want it. */
export function lockLandscape(): Promise<void> {
  return onPhone(async () => {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.lock({ orientation: 'landscape' });
  });
}

/** Lets the screen turn with the phone. */
export function unlockOrientation(): Promise<void> {
  return onPhone(async () => {
    const { ScreenOrientation } = await import('@capacitor/screen-orientation');
    await ScreenOrientation.unlock();
  });
}
