import './simulated/simulator';

export type PlatformName = 'ios' | 'android' | 'web';

/** The global object that the native shell defines before any script runs. */
interface NativeShell {
  getPlatform?(): PlatformName;
  isPluginAvailable?(name: string): boolean;
}

const shell = (window as Window & { Capacitor?: NativeShell }).Capacitor;
const name = shell?.getPlatform?.() ?? 'web';

export const platform = {
  name,
  /** The app runs inside the native shell, with the device's plug-ins. */
  isNative: name !== 'web',
  /** Resolves at once: the shell's plug-ins can be called as soon as the page runs. */
  ready: (): Promise<void> => Promise.resolve(),
} as const;

/** Whether the shell brings a plug-in that not every device has. */
export function hasPlugIn(plugIn: string): boolean {
  return platform.isNative && !!shell?.isPluginAvailable?.(plugIn);
}
