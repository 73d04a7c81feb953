import { inject, Injectable } from '@angular/core';
import { BuildConfig } from '@app/common/build-config';
import { getJsonRequestOptionsClock } from '@app/common/request-options';
import { currentPlace } from '@app/device/location';
import { wifiName } from '@app/device/wifi';
import {
  CLOCK_DEFAULTS,
  ClockInitReply,
  distanceBetween,
  withConfigurations,
} from '@app/domain/time/clock';
import { PortalService } from '@app/providers/portal/portal-service';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** The client of the web clock, and what the portal has set for it when it was opened. */
@Injectable({ providedIn: 'root' })
export class ClockService {
  private readonly appData = inject(AppDataService);
  private readonly service = new PortalService('/mobileClockServer', {
    server: 'ta',
    http: getJsonRequestOptionsClock,
  });

  clockId?: number | string;
  deviceId?: number | string;
  settings = CLOCK_DEFAULTS;

  readonly initClock = this.service.post('initClockForSollant', {
    http: () => getJsonRequestOptionsClock(BuildConfig.clock_marker),
    lists: ['configurations'],
  });

  setClockParams({ clockId, deviceId, configurations, token }: ClockInitReply): void {
    this.clockId = clockId;
    this.deviceId = deviceId;
    this.settings = withConfigurations(this.settings, configurations);
    this.appData.set('CLOCK_BEARER_TOKEN', token ?? '');
  }

  /** Resolves where the device may punch; rejects with the reason to show. */
  async checkLocation(): Promise<void> {
    if (this.settings.geoFenceEnabled) await this.checkFence();
    const { ssid } = this.settings;
    const name = ssid && (await wifiName());
    if (name !== undefined && !ssid.includes(name)) {
      throw new Error(`Please make sure you connect store WIFI: ${ssid}`);
    }
  }

  private async checkFence(): Promise<void> {
    const { latitude = NaN, longitude = NaN, fenceRadius } = this.settings;
    if (Number.isNaN(latitude) || Number.isNaN(longitude)) {
      throw new Error('Please provide location for store.');
    }
    const here = await currentPlace().catch(() => {
      throw new Error('Failed to get current location.');
    });
    if (!(distanceBetween({ latitude, longitude }, here) < fenceRadius)) {
      throw new Error('Please get to store and try again.');
    }
  }
}
