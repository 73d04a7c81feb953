import type { SensorDetail, SensorListData } from '@app/domain/sensors/sensor';
import type { Credential } from '@app/domain/session/credential';
import type { Call } from '../portal-paths';

export interface SensorOperations {
  getSensorList: Call<SensorListData, SensorListData>;
  /** For users who answer for several stores: their alerts, without the sensors. */
  getSensorDataForAboveStore: Call<SensorListData, SensorListData>;
  /** `paramLong1` sensor. */
  getSelectedSensorHistory: Call<Credential, SensorDetail>;
}
