import { inject, Injectable, signal } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { currentPlace } from '@app/device/location';
import { weatherPicture } from '@app/domain/classic-home/weather-pictures';
import { PortalService } from '@app/providers/portal/portal-service';
import { AppDataService } from '@app/providers/storage/app-data.service';

const MAX_AGE_MS = 3_600_000;

interface ShownWeather {
  city: string;
  description: string;
  lowest: number;
  current: number;
  picture: string;
}

/** The weather where the device is, loaded at most once an hour. A failure is not shown. */
@Injectable({ providedIn: 'root' })
export class HomeWeather {
  private readonly appData = inject(AppDataService);
  private readonly getWeather = new PortalService('/mobileSecurityServer').get('getWeather');
  private loadedAt = 0;

  private readonly newest = signal<ShownWeather | undefined>(undefined);
  readonly shown = this.newest.asReadonly();

  /** Also runs for users without the weather: tasks tell the portal where they were done. */
  async locate(): Promise<void> {
    if (!this.isOn() && !hasPermission('EEM_TASK_ACCESS_GEO_FENCEING')) return;
    try {
      const { latitude, longitude } = await currentPlace();
      this.appData.set('latitude', String(latitude));
      this.appData.set('longitude', String(longitude));
    } catch (error) {
      console.log('No position:', error);
    }
    await this.refresh();
  }

  async refresh(): Promise<void> {
    const [latitude, longitude] = ['latitude', 'longitude'].map((key) =>
      this.appData.getNumber(key, NaN),
    );
    const isRecent = Date.now() - this.loadedAt < MAX_AGE_MS;
    if (!this.isOn() || isRecent || Number.isNaN(latitude + longitude)) return;
    try {
      const { name = '', main, weather } = await this.getWeather({ latitude, longitude });
      const [{ main: description, icon }] = weather ?? [];
      if (!main) return;
      this.newest.set({
        city: name,
        description,
        lowest: Math.round(main.temp_min),
        current: Math.round(main.temp),
        picture: weatherPicture(icon),
      });
      this.loadedAt = Date.now();
    } catch (error) {
      console.log('No weather:', error);
    }
  }

  private isOn(): boolean {
    return this.appData.getBoolean('WEATHER_ENABLE');
  }
}
