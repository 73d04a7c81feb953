import type { PluginListenerHandle } from '@capacitor/core';
import { platform } from './platform';

/** Takes a listener away again. */
export type Stop = () => void;

/** Has the phone do something; a browser lets it be. */
export async function onPhone(order: () => Promise<unknown>): Promise<void> {
  if (platform.isNative) await order();
}

/** Listens to a plug-in, which may still be loading when the listener is taken away again. */
export function listen(
  add: () => Promise<PluginListenerHandle>,
  onError = (error: unknown) => console.warn('The device cannot be listened to:', error),
): Stop {
  if (!platform.isNative) return () => undefined;
  const handle = add();
  handle.catch(onError);
  return () =>
    void handle.then(
      (added) => added.remove(),
      () => undefined,
    );
}
