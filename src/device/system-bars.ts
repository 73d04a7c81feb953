import { platform } from './platform';
import { ifNative } from './plug-ins';

export interface Insets {
  top?: number;
  bottom?: number;
}

/** "light" is for light backgrounds, so the text of the status bar is dark; "dark" is the opposite. */
export function setStyle(style: 'light' | 'dark'): Promise<void> {
  return ifNative(async () => {
    const { StatusBar, Style } = await import('@capacitor/status-bar');
    await StatusBar.setStyle({ style: style === 'light' ? Style.Light : Style.Dark });
  });
}

export async function statusBar(): Promise<{ height?: number; overlays?: boolean }> {
  if (!platform.isNative) return {};
  const { StatusBar } = await import('@capacitor/status-bar');
  return StatusBar.getInfo();
}

/** Whether the status bar lies over the web view. */
export function overlay(on: boolean): Promise<void> {
  return ifNative(async () => {
    const { StatusBar } = await import('@capacitor/status-bar');
    await StatusBar.setOverlaysWebView({ overlay: on });
  });
}

/** Android's edge-to-edge mode, which draws the app under the system bars. */
export const edgeToEdge = {
  disable(): Promise<void> {
    return ifNative(async () => {
      const { EdgeToEdge } = await import('@capawesome/capacitor-android-edge-to-edge-support');
      await EdgeToEdge.disable();
    });
  },
  /** In device pixels. */
  async insets(): Promise<Insets> {
    if (!platform.isNative) return {};
    const { EdgeToEdge } = await import('@capawesome/capacitor-android-edge-to-edge-support');
    return EdgeToEdge.getInsets();
  },
};

/** The shell's own colors and sizes of the system bars on Android. */
export const appearance = {
  apply(): Promise<void> {
    return ifNative(async () => {
      const { SystemBarAppearance } = await import('./shell-plug-ins');
      await SystemBarAppearance.apply();
    });
  },
  /** In CSS pixels. */
  async insets(): Promise<Insets> {
    if (!platform.isNative) return {};
    const { SystemBarAppearance } = await import('./shell-plug-ins');
    return SystemBarAppearance.getInsets();
  },
};
