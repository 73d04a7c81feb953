import { PluginListenerHandle, registerPlugin } from '@capacitor/core';

// The plug-ins that the native shell brings itself, under the names by which it registers them.

interface WalkMePlugIn {
  start(options: { systemGuid: string; userId: string }): Promise<void>;
  setVariable(options: { key: string; value: string }): Promise<void>;
  stop(): Promise<void>;
}

interface SystemBarAppearancePlugIn {
  apply(): Promise<void>;
  /** In CSS pixels. */
  getInsets(): Promise<{ top?: number; bottom?: number }>;
}

interface HeadsetPlugIn {
  isPluggedIn(): Promise<{ pluggedIn: boolean }>;
  addListener(
    event: 'change',
    listener: (state: { pluggedIn: boolean }) => void,
  ): Promise<PluginListenerHandle>;
}

interface LauncherSessionPlugIn {
  /** The session of the device launcher's user, empty when nobody is signed in. */
  getSession(): Promise<{ session?: Record<string, unknown> | null }>;
}

export const WalkMe = registerPlugin<WalkMePlugIn>('WalkMe');
export const SystemBarAppearance = registerPlugin<SystemBarAppearancePlugIn>('SystemBarAppearance');
export const Headset = registerPlugin<HeadsetPlugIn>('Headset');
export const LauncherSession = registerPlugin<LauncherSessionPlugIn>('LauncherSession');
