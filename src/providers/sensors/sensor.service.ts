import { Injectable } from '@angular/core';
import type { SensorDetail, SensorListData } from '@app/domain/sensors/sensor';
import type { Credential } from '@app/domain/session/credential';
import { PortalClient } from '@app/providers/portal/portal-client';

/** The client of the temperature sensors. */
@Injectable({ providedIn: 'root' })
export class SensorService extends PortalClient<'/mobileSensorServer'> {
  protected readonly path = '/mobileSensorServer';

  getSensorList(list: SensorListData): Promise<SensorListData> {
    return this.post('getSensorList', list);
  }

  getSensorDataForAboveStore(list: SensorListData): Promise<SensorListData> {
    return this.post('getSensorDataForAboveStore', list);
  }

  getSelectedSensorHistory(credential: Credential): Promise<SensorDetail> {
    return this.post('getSelectedSensorHistory', credential);
  }
}
