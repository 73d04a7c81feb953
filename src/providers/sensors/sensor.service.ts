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

  readonly getSensorList = this.service.read('getSensorList', SENSORS);
  readonly getSensorDataForAboveStore = this.service.read('getSensorDataForAboveStore', SENSORS);
  readonly getSelectedSensorHistory = this.service.read('getSelectedSensorHistory', {
    lists: [
      'readingListForView',
      'unscheduleRangeList',
      'readingAlertListForView',
      'attachmentList',
    ],
  });
  readonly enterCreateSensor = this.service.read('enterCreateSensor', FORM);
  readonly enterEditSensor = this.service.read('enterEditSensor', FORM);
  readonly getDeptToListByStore = this.service.read('getDeptToListByStore', {
    lists: ['deptList'],
  });
  readonly checkSerialNumber = this.service.read('checkSerialNumber');
  readonly saveSensor = this.service.change('saveSensor', RECEIPT);
  readonly muteSelectedSensor = this.service.set('muteSelectedSensor', MUTING);
  readonly unmuteSelectedSensor = this.service.takeBack('unmuteSelectedSensor', MUTING);
}
