import { Injectable } from '@angular/core';
import type { SensorListData } from '@app/domain/sensors/sensor';
import { PortalClient } from './portal-client';

/** The client of the temperature sensors. */
@Injectable({ providedIn: 'root' })
export class SensorService extends PortalClient<'/mobileSensorServer'> {
  protected readonly path = '/mobileSensorServer';

  getSensorList(list: SensorListData): Promise<SensorListData> {
    return this.post('getSensorList', list);
  }
}
