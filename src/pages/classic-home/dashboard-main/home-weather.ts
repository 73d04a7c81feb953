/*
 * Finds the device's position, asks the server for the weather there and publishes it as a
 * read-only signal. One instance serves the whole app, so the age limit also holds when the home
 * is opened again.
 */
import { inject, Injectable, signal } from '@angular/core';
import { weatherPicture } from '@app/domain/classic-home/weather-pictures';
import { DevicePosition } from '@app/providers/devices/device-position';
import { PortalService } from '@app/providers/portal/portal-service';
import { AppDataService } from '@app/providers/storage/app-data.service';

/**
 * One hour: 60 × 60 × 1000 ms.
 */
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
  private readonly position = inject(DevicePosition);
  private readonly getWeather = new PortalService('/mobileSecurityServer').get('getWeather');
  /**
   * Zero makes the first load count as overdue.
   */
  private loadedAt = 0;

  private readonly newest = signal<ShownWeather | undefined>(undefined);
  readonly shown = this.newest.asReadonly();

  async load(): Promise<void> {
    if (!this.appData.getBoolean('WEATHER_ENABLE')) return this.position.findForTasks();
    // Must finish before the coordinates are read from the app data below.
    await this.position.find();
    const [latitude, longitude] = ['latitude', 'longitude'].map((key) =>
      this.appData.getNumber(key, NaN),
    );
    const isRecent = Date.now() - this.loadedAt < MAX_AGE_MS;
    // NaN plus any number is NaN, so the sum tells whether either coordinate is missing.
    if (isRecent || Number.isNaN(latitude + longitude)) return;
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
      // Set only after success, so a failed or empty reply is followed by a new attempt at the
      // next call.
      this.loadedAt = Date.now();
    } catch (error) {
      console.log('No weather:', error);
    }
  }
}
