import type { SensorDetail, SensorListData } from './sensor';
import type { Credential } from '@app/domain/session/credential';
import type { Call } from '@app/domain/portal/services';

export interface SensorOperations {
  getSensorList: Call<SensorListData, SensorListData>;
  /** For users who answer for several stores: their alerts, without the sensors. */
  getSensorDataForAboveStore: Call<SensorListData, SensorListData>;
  /** `paramLong1` sensor. */
  getSelectedSensorHistory: Call<Credential, SensorDetail>;
}
