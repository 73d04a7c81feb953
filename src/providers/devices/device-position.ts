import { inject, Injectable } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { currentPlace } from '@app/device/location';
import { AppDataService } from '@app/providers/storage/app-data.service';

const MAX_AGE_MS = 60_000;
const PERMISSION_DENIED: GeolocationPositionError['code'] = 1;

/** Finds where the device is, and remembers it for the requests that tell the portal. */
@Injectable({ providedIn: 'root' })
export class DevicePosition {
  private readonly appData = inject(AppDataService);
  /** Remembered until the next start, because some phones would ask the user again each time. */
  private isRefused = false;

  /** For the users whose tasks tell the portal where they were opened. */
  async findForTasks(): Promise<void> {
    if (hasPermission('EEM_TASK_ACCESS_GEO_FENCEING')) await this.find();
  }

  async find(): Promise<void> {
    if (this.isRefused) return;
    try {
      const { latitude, longitude } = await currentPlace(MAX_AGE_MS);
      this.appData.set('latitude', String(latitude));
      this.appData.set('longitude', String(longitude));
    } catch (error) {
      this.isRefused = (error as Partial<GeolocationPositionError>).code === PERMISSION_DENIED;
      console.log('No position:', error);
    }
  }
}
