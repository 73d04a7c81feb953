import { BuildConfig } from '@app/common/build-config';
// eslint-disable-next-line app/layers -- Only package.json has the version of the build.
import { version } from '../../package.json';
import { platform, PlatformName } from './platform';

export interface DeviceDetails {
  /** The name that the user gave the device. */
  name: string;
  platform: PlatformName;
  osVersion: string;
  manufacturer: string;
  model: string;
  isVirtual: boolean;
  webViewVersion: string;
}

export interface AppInfo {
  name: string;
  version: string;
  packageName: string;
}

export async function deviceId(): Promise<string> {
  const { Device } = await import('@capacitor/device');
  return (await Device.getId()).identifier;
}

export async function deviceDetails(): Promise<DeviceDetails> {
  const { Device } = await import('@capacitor/device');
  const { name = '', ...details } = await Device.getInfo();
  return { name, ...details };
}

/** The installed app; in a browser, the build. */
export async function appInfo(): Promise<AppInfo> {
  if (!platform.isNative) {
    return { name: BuildConfig.app_name, version, packageName: BuildConfig.package_name };
  }
  const { App } = await import('@capacitor/app');
  const info = await App.getInfo();
  return { name: info.name, version: info.version, packageName: info.id };
}
