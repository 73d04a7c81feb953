import { Injectable } from '@angular/core';
import { PortalService } from '@app/providers/portal/portal-service';

const SENSORS = {
  lists: ['sensorList', 'statusList', 'storeList', 'deptList', 'readingAlertListForView'],
} as const;

/** The client of the temperature sensors. */
@Injectable({ providedIn: 'root' })
export class SensorService {
  private readonly service = new PortalService('/mobileSensorServer');

  readonly getSensorList = this.service.post('getSensorList', SENSORS);
  readonly getSensorDataForAboveStore = this.service.post('getSensorDataForAboveStore', SENSORS);
  readonly getSelectedSensorHistory = this.service.post('getSelectedSensorHistory', {
    lists: [
      'readingListForView',
      'unscheduleRangeList',
      'readingAlertListForView',
      'attachmentList',
    ],
  });
}
