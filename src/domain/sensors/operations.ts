import type { SensorDetail, SensorEditData, SensorListData } from './sensor';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';

export interface SensorOperations {
  getSensorList: Call<SensorListData, SensorListData>;
  /** For users who answer for several stores: their alerts, without the sensors. */
  getSensorDataForAboveStore: Call<SensorListData, SensorListData>;
  /** `paramLong1` sensor. */
  getSelectedSensorHistory: Call<Credential, SensorDetail>;
  enterCreateSensor: Call<Credential, SensorEditData>;
  /** `paramLong1` sensor. */
  enterEditSensor: Call<Credential, SensorEditData>;
  /** The departments of the form's store, and the one to begin with. */
  getDeptToListByStore: Call<SensorEditData, Pick<SensorEditData, 'deptList' | 'selectedDeptId'>>;
  checkSerialNumber: Call<SensorEditData, Pick<SensorEditData, 'serialNumberRight'>>;
  saveSensor: Call<SensorEditData, PortalReply>;
  /** `paramLong1` sensor, `paramString3` the end as a display text, or null for none. Refuses in `errorMsg`. */
  muteSelectedSensor: Call<Credential, PortalReply>;
  /** `paramLong1` sensor. Refuses in `errorMsg`. */
  unmuteSelectedSensor: Call<Credential, PortalReply>;
}
