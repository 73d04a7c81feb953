import { onResume } from './app';
import { platform } from './platform';
import { Stop } from './plug-ins';

const CHECK_MS = 60_000;

/**
 * Reports whether the device is charging, now and at every change. The plug-in has no event for it, so it is asked
 * every minute and whenever the app resumes.
 */
export function onCharging(listener: (charging: boolean) => void): Stop {
  if (!platform.isNative) return () => undefined;
  let known: boolean | undefined;
  const ask = async (): Promise<void> => {
    const { Device } = await import('@capacitor/device');
    const { isCharging = false } = await Device.getBatteryInfo();
    if (isCharging !== known) listener((known = isCharging));
  };
  const check = (): void =>
    void ask().catch((error: unknown) => console.warn('The battery does not answer:', error));
  check();
  const timer = setInterval(check, CHECK_MS);
  const stopResume = onResume(check);
  return () => {
    clearInterval(timer);
    stopResume();
  };
}
