import type { SensorListData } from '@app/domain/sensors/sensor';
import type { Call } from '../portal-paths';

export interface SensorOperations {
  getSensorList: Call<SensorListData, SensorListData>;
}
