import type { SensorOperations } from '@app/domain/sensors/operations';
import {
  type SensorAlert,
  type SensorReading,
  type SensorRecord,
  SensorStatus,
} from '@app/domain/sensors/sensor';
import { choices } from '../../choices';
import { dateTimeText, MINUTE_MS, onClocksOf } from '../../dates';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import type { Sensor, Store } from '../../store';

const STATUSES = [
  [SensorStatus.Active, 'Active'],
  [SensorStatus.Excursion, 'Excursion'],
  [SensorStatus.Offline, 'Offline'],
  [SensorStatus.Inactive, 'Inactive'],
  [SensorStatus.Deleted, 'Deleted'],
] as const;
const ALERT_AGE = 50 * MINUTE_MS;
const READING_INTERVAL = 10 * MINUTE_MS;
const READINGS = 36;

export const sensors: Operations<SensorOperations> = {
  getSensorList: ({ selectedStoreId, selectedStatusId = [] }, context) => {
    const { store, session } = context;
    const stores = store.storesOf(session.focus.org);
    const chosen = stores.filter(({ id }) => !selectedStoreId || id === Number(selectedStoreId));
    const found = store.company.sensors
      .filter((sensor) => chosen.some(({ id }) => id === sensor.store))
      .filter((sensor) => !selectedStatusId.length || isAmong(selectedStatusId, statusOf(sensor)));
    return {
      message: '',
      sensorList: found.map((sensor) => record(store, sensor)),
      statusList: STATUSES.map(([value, label]) => ({ value, label })),
      storeList: choices(stores),
      deptList: choices(store.company.departments),
      selectedStoreId: selectedStoreId ?? null,
      selectedStatusId,
      useCelsius: false,
      readingAlertListForView: alerts(found, context),
    };
  },
  getSensorDataForAboveStore: (_list, context) => ({
    message: '',
    useCelsius: false,
    readingAlertListForView: alerts(sensorsInReach(context), context),
  }),
  getSelectedSensorHistory: ({ paramLong1 }, context) => {
    const sensor = sensorsInReach(context).find(({ id }) => id === Number(paramLong1));
    if (!sensor) return refuse('This sensor is not in your stores.');
    const timeText = (age: number) => timeAgo(age, context);
    return {
      message: '',
      curSensor: record(context.store, sensor),
      historyTitle: sensor.name,
      startTimeForViewReadingHistory: timeText(READINGS * READING_INTERVAL),
      endTimeForViewReadingHistory: timeText(0),
      readingListForView: readings(sensor, timeText),
      lowTemp: sensor.range[0],
      highTemp: sensor.range[1],
      unscheduleRangeList: [],
      readingAlertListForView: alerts([sensor], context),
      tamRisPhotoSrc: `${context.address}documents/cooler.jpg`,
      attachmentList: [
        { fileName: 'Cleaning plan.pdf', fileUrl: `${context.address}documents/cleaning-plan.pdf` },
      ],
      useCelsius: false,
    };
  },
};

function sensorsInReach({ store, session }: LoggedInContext): Sensor[] {
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  return store.company.sensors.filter((sensor) => stores.includes(sensor.store));
}

function timeAgo(age: number, { session: { person, focus } }: LoggedInContext): string {
  return dateTimeText(onClocksOf(focus.org.timeZone, new Date(Date.now() - age)), person);
}

/** In range until the alert began. */
function readings(sensor: Sensor, timeText: (age: number) => string): SensorReading[] {
  const { reading, range } = sensor;
  if (reading === null) return [];
  const ages = Array.from({ length: READINGS }, (_, index) => index * READING_INTERVAL).reverse();
  return ages.map((age) => ({
    savedTime: timeText(age),
    temperature: age > ALERT_AGE ? Math.min(reading, range[1]) : reading,
  }));
}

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

/** A reading out of range has raised a task; a sensor that is silent has an empty battery. */
function alerts(sensors: Sensor[], context: LoggedInContext): SensorAlert[] {
  const startTime = timeAgo(ALERT_AGE, context);
  const { departments } = context.store.company;
  return sensors
    .filter((sensor) => statusOf(sensor) !== SensorStatus.Active)
    .map(({ id, name, department, reading, range: [low, high] }) => ({
      readingAlertId: id * 10,
      alertNumber: id * 10,
      alertType: reading === null ? 3 : 1,
      deviceId: id,
      label: name,
      orgType: departments.find((each) => each.id === department)?.name,
      startTime,
      endTime: null,
      resolutionTime: null,
      maxDeviation: reading === null ? 15 : Math.max(reading - high, low - reading),
      statusAssign: reading === null ? 0 : 1,
    }));
}
