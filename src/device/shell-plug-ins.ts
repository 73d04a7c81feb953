import { PluginListenerHandle, registerPlugin } from '@capacitor/core';

// The native shell's own plug-ins, under the names by which it registers them.

type Options = Record<string, unknown>;

/** The in-app guidance service. */
export interface WalkMePlugIn {
  start(options: { systemGuid: string; userId: string }): Promise<void>;
  stop(): Promise<void>;
  restart(): Promise<void>;
  setUserId(options: Options): Promise<void>;
  setLanguage(options: Options): Promise<void>;
  /** Sets one user variable of the running service. */
  setVariable(options: { key: string; value: string }): Promise<void>;
  setEventUserVars(options: Options): Promise<void>;
  setTenantId(options: Options): Promise<void>;
  startItemByID(options: Options): Promise<void>;
  dismissItem(): Promise<void>;
  sendEvent(options: Options): Promise<void>;
  getVariant(): Promise<{ variant: string }>;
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

export const WalkMe = registerPlugin<WalkMePlugIn>('WalkMe', {
  web: async () => (await import('./guidance-web')).WalkMeWeb,
});
export const SystemBarAppearance = registerPlugin<SystemBarAppearancePlugIn>('SystemBarAppearance');
export const Headset = registerPlugin<HeadsetPlugIn>('Headset');
export const LauncherSession = registerPlugin<LauncherSessionPlugIn>('LauncherSession');
