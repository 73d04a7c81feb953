/*
 * Declares the parameters of the sensor pages and maps each page's name to the import of its code.
 * The names have to be the same in both places.
 */
import type {
  SensorDetail,
  SensorEditData,
  SensorListData,
  SensorRecord,
} from '@app/domain/sensors/sensor';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Merges these entries into the shared interface. This exists for the type checker only and adds
 * nothing at run time.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    /** Without `sensorListData`, the page loads the list. */
    'temperature-sensors': Contract<{ sensorListData?: SensorListData }>;
    /** `curSensor` is used where the detail has no record of its sensor. */
    'temperature-sensor-detail': Contract<{ sensorDetail: SensorDetail; curSensor?: SensorRecord }>;
    'create-new-sensor': Contract<{ sensorData: SensorEditData; fromEdit?: boolean }>;
  }
}

/**
 * Each import is wrapped in a function, so a page's code is fetched when that function is called
 * and not together with this module.
 */
export const sensorRoutes = pageRoutes({
  'temperature-sensors': () => import('./temperature-sensors/temperature-sensors.page'),
  'temperature-sensor-detail': () =>
    import('./temperature-sensor-detail/temperature-sensor-detail.page'),
  'create-new-sensor': () => import('./create-new-sensor/create-new-sensor.page'),
});
