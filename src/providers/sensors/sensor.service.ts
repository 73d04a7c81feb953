import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const SENSORS = {
  lists: ['sensorList', 'statusList', 'storeList', 'deptList', 'readingAlertListForView'],
} as const;

const FORM = {
  lists: [
    'storeList',
    'deptList',
    'tamrisMapList',
    'tamrisTempThresholdList',
    'tamrisAlertProfileItemList',
    'tamrisAlertScheduleItemList',
    'attachmentList',
  ],
} as const;
const MUTING = { reply: 'receipt', errorField: 'errorMsg' } as const;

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
  readonly enterCreateSensor = this.service.post('enterCreateSensor', FORM);
  readonly enterEditSensor = this.service.post('enterEditSensor', FORM);
  readonly getDeptToListByStore = this.service.post('getDeptToListByStore', {
    lists: ['deptList'],
  });
  readonly checkSerialNumber = this.service.post('checkSerialNumber');
  readonly saveSensor = this.service.post('saveSensor', RECEIPT);
  readonly muteSelectedSensor = this.service.post('muteSelectedSensor', MUTING);
  readonly unmuteSelectedSensor = this.service.post('unmuteSelectedSensor', MUTING);
}
