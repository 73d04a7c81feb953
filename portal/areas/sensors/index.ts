import type { SensorOperations } from '@app/common/portal-paths';
import { type SensorAlert, type SensorRecord, SensorStatus } from '@app/domain/sensors/sensor';
import { dateTimeText } from '../../dates';
import type { Operations } from '../../operations';
import type { Sensor, Store } from '../../store';

const STATUSES = [
  [SensorStatus.Active, 'Active'],
  [SensorStatus.Excursion, 'Excursion'],
  [SensorStatus.Offline, 'Offline'],
  [SensorStatus.Inactive, 'Inactive'],
  [SensorStatus.Deleted, 'Deleted'],
] as const;
const ALERT_AGE = 50 * 60 * 1000;

export const sensors: Operations<SensorOperations> = {
  getSensorList: ({ selectedStoreId, selectedStatusId = [] }, { store, session }) => {
    const stores = store.storesOf(session.focus.org);
    const chosen = stores.filter(({ id }) => !selectedStoreId || id === Number(selectedStoreId));
    const found = store.company.sensors
      .filter((sensor) => chosen.some(({ id }) => id === sensor.store))
      .filter((sensor) => !selectedStatusId.length || isAmong(selectedStatusId, statusOf(sensor)));
    const since = dateTimeText(new Date(Date.now() - ALERT_AGE), session.person);
    return {
      message: '',
      sensorList: found.map((sensor) => record(store, sensor)),
      statusList: STATUSES.map(([value, label]) => ({ value, label })),
      storeList: stores.map(({ id, name }) => ({ value: id, label: name })),
      deptList: store.company.departments.map(({ id, name }) => ({ value: id, label: name })),
      selectedStoreId: selectedStoreId ?? null,
      selectedStatusId,
      useCelsius: false,
      readingAlertListForView: found.filter(isOutOfRange).map((sensor) => alert(sensor, since)),
    };
  },
};

function isAmong(list: readonly unknown[], value: number): boolean {
  return list.some((entry) => Number(entry) === value);
}

function isOutOfRange({ reading, range: [low, high] }: Sensor): boolean {
  return reading !== null && (reading < low || reading > high);
}

function statusOf(sensor: Sensor): number {
  if (sensor.reading === null) return SensorStatus.Offline;
  return isOutOfRange(sensor) ? SensorStatus.Excursion : SensorStatus.Active;
}

function record({ company }: Store, sensor: Sensor): SensorRecord {
  return {
    deviceId: sensor.id,
    label: sensor.name,
    serialNumber: `KS-${sensor.id}`,
    orgName: company.departments.find(({ id }) => id === sensor.department)?.name,
    status: statusOf(sensor),
    isMute: false,
    latestTemperature: sensor.reading,
    tempRangeMin: sensor.range[0],
    tempRangeMax: sensor.range[1],
    latestBattery: 80,
  };
}

function alert({ id, name, reading, range }: Sensor, startTime: string): SensorAlert {
  return {
    readingAlertId: id * 10,
    alertNumber: id * 10,
    alertType: 1,
    deviceId: id,
    label: name,
    startTime,
    endTime: null,
    resolutionTime: null,
    maxDeviation: Math.max((reading ?? 0) - range[1], range[0] - (reading ?? 0)),
    statusAssign: 0,
  };
}
