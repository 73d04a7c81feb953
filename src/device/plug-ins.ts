import type { PluginListenerHandle } from '@capacitor/core';
import { platform } from './platform';

/** Removes the listener. */
export type Stop = () => void;

/** Runs a call that only the native shell supports; a browser skips it. */
export async function ifNative(call: () => Promise<unknown>): Promise<void> {
  if (platform.isNative) await call();
}

/** Adds a listener to a plug-in. It can be removed while the plug-in is still loading. */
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
