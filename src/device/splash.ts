/*
 * Shows and hides the splash screen through Capacitor's plug-in, which is imported only inside the
 * callbacks given to `ifNative`, not when this module loads.
 */
import { ifNative } from './plug-ins';

/** Shows the splash screen until `hide` is called. */
export function show(): Promise<void> {
  return ifNative(async () => {
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.show({ autoHide: false });
  });
}

export function hide(): Promise<void> {
  return ifNative(async () => {
    const { SplashScreen } = await import('@capacitor/splash-screen');
    await SplashScreen.hide();
  });
}
