import type { SensorDetail, SensorListData } from '@app/domain/sensors/sensor';
import type { Contract } from '@app/providers/navigation/pages';

declare module '@app/providers/navigation/pages' {
  interface PageContracts {
    'temperature-sensors': Contract<{ sensorListData: SensorListData }>;
    'temperature-sensor-detail': Contract<{ sensorDetail: SensorDetail }>;
  }
}
