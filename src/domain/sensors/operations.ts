import type { SensorDetail, SensorEditData, SensorListData } from './sensor';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';

export interface SensorOperations {
  getSensorList: Call<SensorListData, SensorListData>;
  /** For users above store level: the alerts of their stores, without the sensors. */
  getSensorDataForAboveStore: Call<SensorListData, SensorListData>;
  /** `paramLong1` sensor. */
  getSelectedSensorHistory: Call<Credential, SensorDetail>;
  enterCreateSensor: Call<Credential, SensorEditData>;
  /** `paramLong1` sensor. */
  enterEditSensor: Call<Credential, SensorEditData>;
  /** Loads the departments of the selected store, and the one to select initially. */
  getDeptToListByStore: Call<SensorEditData, Pick<SensorEditData, 'deptList' | 'selectedDeptId'>>;
  checkSerialNumber: Call<SensorEditData, Pick<SensorEditData, 'serialNumberRight'>>;
  saveSensor: Call<SensorEditData, PortalReply>;
  /**
   * `paramLong1` is the sensor, `paramString3` the end as a display text, or null for no end. Errors are in `errorMsg`.
   */
  muteSelectedSensor: Call<Credential, PortalReply>;
  /** `paramLong1` is the sensor. Errors are in `errorMsg`. */
  unmuteSelectedSensor: Call<Credential, PortalReply>;
}
