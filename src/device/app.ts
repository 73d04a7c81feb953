import { platform } from './platform';
import { ifNative, listen, Stop } from './plug-ins';

/** The event with which Ionic asks who wants the Back button; the highest priority gets it. */
interface BackButtonEvent extends Event {
  detail: { register(priority: number, handler: () => Promise<void> | void): void };
}

export function onPause(listener: () => void): Stop {
  return listen(async () => (await import('@capacitor/app')).App.addListener('pause', listener));
}

export function onResume(listener: () => void): Stop {
  return listen(async () => (await import('@capacitor/app')).App.addListener('resume', listener));
}

/** While a listener's promise is pending, further presses are dropped. */
export function onBackButton(priority: number, listener: () => Promise<void> | void): Stop {
  const register = (event: Event): void =>
    (event as BackButtonEvent).detail.register(priority, listener);
  document.addEventListener('ionBackButton', register);
  return () => document.removeEventListener('ionBackButton', register);
}

export async function exit(): Promise<void> {
  // iOS does not let an app close itself.
  if (platform.name === 'ios') return;
  await ifNative(async () => (await import('@capacitor/app')).App.exitApp());
}

/** Returns to the previous app. Only Android can. */
export async function minimize(): Promise<void> {
  if (platform.name === 'android') await (await import('@capacitor/app')).App.minimizeApp();
}

/** The first listener also gets the link that started the app. */
export function onUrlOpen(listener: (url: string) => void): Stop {
  return listen(async () => {
    const { App } = await import('@capacitor/app');
    return App.addListener('appUrlOpen', ({ url }) => listener(url));
  });
}
