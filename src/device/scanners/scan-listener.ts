import type { PluginListenerHandle } from '@capacitor/core';
import type { Stop } from '../plug-ins';
import type { ScanningPlugIn } from './plug-ins';

export interface ScanListener<S> {
  next(scan: S): void;
  /** The scanner has failed, and no further scan comes. */
  error(error: unknown): void;
}

/** Adds a listener to a plug-in. It can be removed while the plug-in is still loading. */
export function listenToScans<S>(
  load: () => Promise<{ scanner: ScanningPlugIn<S> }>,
  listener: ScanListener<S>,
): Stop {
  const added = load().then(({ scanner }) =>
    Promise.all([
      scanner.addListener('scan', (scan) => listener.next(scan)),
      scanner.addListener('error', ({ message }) => listener.error(new Error(message))),
    ]),
  );
  added.catch((error: unknown) => listener.error(error));
  const remove = (handles: PluginListenerHandle[]) =>
    Promise.all(handles.map((handle) => handle.remove()));
  return () => void added.then(remove).catch(() => undefined);
}
