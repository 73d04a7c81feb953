import { Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { appInfo, deviceDetails, deviceId } from '@app/device/device-info';

/** Who this device is, for logins and for the edition check. A browser has no identity. */
@Injectable({ providedIn: 'root' })
export class DeviceIdentity {
  private reading?: Promise<void>;

  /** Fills the device's fields of `appState`, once; resolves when all that the device tells is there. */
  load(): Promise<void> {
    return (this.reading ??= appState.isNative ? this.read() : Promise.resolve());
  }

  private async read(): Promise<void> {
    const [id, details, app] = await Promise.all([
      deviceId().catch(logged('device identifier')),
      deviceDetails().catch(logged('device details')),
      appInfo().catch(logged('app version')),
    ]);
    appState.device_id = id ?? '';
    appState.app_version = app?.version ?? '';
    appState.app_package_name = app?.packageName ?? '';
    if (!details) return;
    const { name, platform, osVersion } = details;
    const version = app ? `-${app.version}` : '';
    appState.device_name = `${BuildConfig.package_short_name}-${name}-${platform}@${osVersion}${version}`;
  }
}

function logged(what: string): (error: unknown) => undefined {
  return (error) => void console.log(`The device gives no ${what}:`, error);
}
