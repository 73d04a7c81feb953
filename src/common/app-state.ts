import { signal } from '@angular/core';
import type { Socket } from 'socket.io-client';
import type { DeepLinkInfo } from '@app/domain/session/deep-link';
import type { UserInfo } from '@app/domain/session/user-info';

export type ConfigurationValue = string | number | boolean | null;

/** Process-wide state: the logged-in user, the device, the configuration and the language. */
export interface AppState {
  /**
   * The logged-in user, backed by a signal: templates, `computed` and `effect` follow it. To change one of its fields,
   * assign a copy.
   */
  userInfo: UserInfo | null;
  /** Every configuration value by its key; `AppDataService` writes it, the date helpers read it directly. */
  readonly SingletonConfigMap: Map<string, ConfigurationValue>;
  /** The logged-in user's own configuration values, which override all others until logout. */
  configurationOverrides: Partial<Record<string, ConfigurationValue>>;

  isAndroid: boolean;
  isIOS: boolean;
  /** The app runs inside the native shell, with the device's plug-ins. */
  isNative: boolean;
  device_id: string;
  /** Short name, device name and platform, "@", OS version, "-" and the app version; empty in a browser. */
  device_name: string;
  device_token: string;
  app_version: string;
  app_package_name: string;
  /** Editions of the app: package id to display name. */
  readonly limitedPackagesMap: Map<string, string>;

  /** The largest side of a photo in pixels. */
  readonly IMG_WIDTH: number;
  readonly IMG_QUALITY: number;
  /** Whether amounts of money are shown. */
  readonly SHOW_DOLLARS: boolean;
  /** The store chat's connection. */
  socket: Socket | null;
  LINK_URL_INFO: DeepLinkInfo | null;
  /** The last push text taken from the push socket; a delivered notification with the same text is dropped once. */
  speakMsgPush: string | null;
  /** The last push text taken from a delivered notification; the push socket drops its copy once. */
  speakMsgNotification: string | null;
  batteryIsCharging: boolean;
  headsetIsPluggedIn: boolean;

  /** The language of the default date patterns, "en" or "es". */
  language: string;
  /** The translation file in use, which is also the locale of month and weekday names. */
  local: string;

  inReduceRoleStatus: boolean;
  pendingRoleSwitchHomeRefresh: boolean;
  kerovaSollantClockToken: string;

  readonly supportMobileFiles: readonly string[];
  /** The highest capability level whose functions the app uses. Every request names it, so it rises with them. */
  readonly CODE_VERSION: number;
  readonly PAGE_SIZE: number;
}

const user = signal<UserInfo | null>(null);

export const appState: AppState = {
  get userInfo() {
    return user();
  },
  set userInfo(userInfo) {
    user.set(userInfo);
  },
  SingletonConfigMap: new Map(),
  configurationOverrides: {},

  isAndroid: false,
  isIOS: false,
  isNative: false,
  device_id: '',
  device_name: '',
  device_token: '',
  app_version: '',
  app_package_name: '',
  limitedPackagesMap: new Map(),

  get IMG_WIDTH() {
    return Number(configurationText('MOBILE_IMG_WIDTH_MAX')) || 1600;
  },
  IMG_QUALITY: 80,
  get SHOW_DOLLARS() {
    return configurationText('SHOW_DOLLARS') === 'true';
  },
  socket: null,
  LINK_URL_INFO: null,
  speakMsgPush: null,
  speakMsgNotification: null,
  batteryIsCharging: false,
  headsetIsPluggedIn: false,

  language: 'en',
  local: 'en-US',

  inReduceRoleStatus: false,
  pendingRoleSwitchHomeRefresh: false,
  kerovaSollantClockToken: '',

  supportMobileFiles: ['en-US', 'en-UK', 'es-MX'],
  CODE_VERSION: 29,
  PAGE_SIZE: 20,
};

/** The configuration value of a key: the user's own, or else the one for everybody. */
export function configurationValue(key: string): ConfigurationValue {
  return appState.configurationOverrides[key] ?? appState.SingletonConfigMap.get(key) ?? null;
}

/** A configuration value as text; no value gives the empty text. */
export function configurationText(key: string): string {
  return String(configurationValue(key) ?? '');
}

export function hasPermission(code: string): boolean {
  return !!appState.userInfo?.permissionList?.includes(code);
}
