/*
 * Makes the history of a sensor: its readings, its alerts and the hours when its store is closed.
 * Readings are calculated from the moment, the sensor's id and its excursions; the newest takes
 * the device's own value if it has one. Alerts and readings both start from excursionsOf, so the
 * curve and the alerts agree. Times stay in milliseconds until timeWriter makes them texts.
 */
import {
  type SensorAlert,
  type SensorDetail,
  type SensorReading,
  SensorStatus,
} from '@app/domain/sensors/sensor';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../dates';
import type { LoggedInContext } from '../../operations';
import {
  attachmentsOf,
  clockOffset,
  departmentName,
  type Device,
  lastHeard,
  sensorRecord,
  statusOf,
  STORE_HOURS,
  timeWriter,
} from './devices';

const MONTH_DAYS = 30;
const READING_INTERVAL = 10 * MINUTE_MS;
/** How long the temperature takes to leave its range, and to return. */
const RAMP = 40 * MINUTE_MS;
const CLOSING_HOUR = 23;
const CLOSED_HOURS = 6;

/** Past excursions: days before `troubleSince`, minutes, degrees too warm, cause. */
const PAST: Partial<Record<number, [number, number, number, string][]>> = {
  701: [[12, 45, 2.4, 'Door left open during a delivery']],
  702: [
    [3.2, 35, 3.1, 'Door did not close; the seal was cleaned'],
    [9.6, 50, 4.6, 'Restocking'],
    [21.4, 410, 14.2, 'Compressor failed; the goods were moved'],
  ],
  711: [[6.3, 80, 3.5, 'Power cut']],
};

interface Excursion {
  start: number;
  /** Undefined while it lasts. */
  end?: number;
  /** The temperature that it reached. */
  peak: number;
  cause?: string;
}

/** The excursions of a sensor, newest first. */
function excursionsOf(device: Device): Excursion[] {
  const { id, range, reading, troubleSince } = device;
  // Counted back from troubleSince, so these end before a current excursion begins: for 711, 6.3
  // days back and 80 minutes long. The rows must stay newest first, because alertsOf numbers them
  // by position.
  const past = (PAST[id] ?? []).map(([days, minutes, degrees, cause]) => {
    const start = troubleSince - days * DAY_MS;
    return { start, end: start + minutes * MINUTE_MS, peak: range[1] + degrees, cause };
  });
  const lasts = reading !== null && statusOf(device) === SensorStatus.Excursion;
  return lasts ? [{ start: troubleSince, peak: reading }, ...past] : past;
}

/** The alerts of a sensor. A current excursion has raised a task, and an offline sensor has an empty battery. */
export function alertsOf(device: Device, context: LoggedInContext): SensorAlert[] {
  const timeText = timeWriter(context);
  const [low, high] = device.range;
  // Without an end the excursion still lasts and has no resolution time. For a range of 33 to 41
  // and a peak of 44.1, the deviation is the larger of 3.1 and -11.1.
  const alerts = excursionsOf(device).map(({ start, end, peak, cause }) => ({
    alertType: peak > high ? 1 : 2,
    startTime: timeText(start),
    endTime: end ? timeText(end) : null,
    resolutionTime: end ? timeText(end + 15 * MINUTE_MS) : null,
    maxDeviation: Math.max(peak - high, low - peak),
    alertCause: cause,
    statusAssign: end ? 0 : 1,
  }));
  const battery = {
    alertType: 3,
    startTime: timeText(device.troubleSince),
    maxDeviation: 15,
    statusAssign: 0,
  };
  const all = statusOf(device) === SensorStatus.Offline ? [battery, ...alerts] : alerts;
  return all.map((alert, index) => {
    // Counts up from the oldest: three alerts of 702 get 7023, 7022 and 7021, so a new alert
    // leaves the older ids as they are. The ids have room for ten alerts a device.
    const id = device.id * 10 + all.length - index;
    const orgType = departmentName(device, context.store);
    return {
      ...alert,
      readingAlertId: id,
      alertNumber: id,
      deviceId: device.id,
      label: device.name,
      orgType,
    };
  });
}

/** The readings of the last day during an excursion, so that its course can be seen; otherwise of the last month. */
export function historyOf(device: Device, context: LoggedInContext): SensorDetail {
  const timeText = timeWriter(context);
  const days = statusOf(device) === SensorStatus.Excursion ? 1 : MONTH_DAYS;
  const end = Date.now();
  // For a new sensor the period begins an hour before installation, so it is never empty.
  const start = Math.max(end - days * DAY_MS, device.installed - HOUR_MS);
  const attachmentList = attachmentsOf(device, context);
  const closed =
    device.alertSchedule === STORE_HOURS ? nights(start, end, clockOffset(context)) : [];
  return {
    message: '',
    curSensor: sensorRecord(device, context),
    historyTitle: device.name,
    startTimeForViewReadingHistory: timeText(start),
    endTimeForViewReadingHistory: timeText(end),
    readingListForView: readings(device, start, timeText),
    lowTemp: device.range[0],
    highTemp: device.range[1],
    unscheduleRangeList: closed.map(([from, to]) => [timeText(from), timeText(to)]),
    readingAlertListForView: alertsOf(device, context),
    attachmentList,
    tamRisMapSrc: device.map ? `${context.address}documents/floor-plan.png` : null,
    tamRisPhotoSrc: attachmentList.find(({ isPrimary }) => isPrimary)?.fileUrl ?? null,
    useCelsius: false,
  };
}

/** The readings since `start`, newest first. */
function readings(
  device: Device,
  start: number,
  timeText: (moment: number) => string,
): SensorReading[] {
  const excursions = excursionsOf(device);
  const last = lastHeard(device);
  // Both ends count, so 60 minutes give 7 readings. A sensor last heard before the start can give
  // a negative number, hence the limit of 0 below.
  const count = Math.floor((last - Math.max(start, device.installed)) / READING_INTERVAL) + 1;
  return Array.from({ length: Math.max(count, 0) }, (_, index) => {
    const moment = last - index * READING_INTERVAL;
    const latest = index === 0 ? device.reading : null;
    const temperature = latest ?? temperatureAt(moment, device, excursions);
    return { savedTime: timeText(moment), temperature: Math.round(temperature * 10) / 10 };
  });
}

/** The cycle of the compressor, daily and weekly changes, and the excursions on top. */
function temperatureAt(
  moment: number,
  { id, range: [low, high] }: Device,
  excursions: Excursion[],
): number {
  const wave = (period: number) => Math.sin((2 * Math.PI * moment) / period + id);
  // The factors add up to 0.25, so the usual temperature stays between 0.3 and 0.8 of the range
  // and cannot leave it.
  const swing = 0.06 * wave(95 * MINUTE_MS) + 0.11 * wave(DAY_MS) + 0.08 * wave(7 * DAY_MS);
  const usual = low + (high - low) * (0.55 + swing);
  const excursion = excursions.find(
    ({ start, end = Infinity }) => moment > start - RAMP && moment < end + RAMP,
  );
  if (!excursion) return usual;
  const { start, end, peak } = excursion;
  const bound = peak > high ? high : low;
  // Positive only in the ramps, before the start or after the end. 20 minutes before the start,
  // the result is halfway between the usual temperature and the bound.
  const outside = Math.max(start - moment, moment - (end ?? Infinity));
  if (outside > 0) return bound + (usual - bound) * (outside / RAMP);
  // A finished excursion peaks in the middle and is back at the bound at its end; one that lasts
  // peaks now.
  const rise = end ? (end - start) / 2 : Date.now() - start;
  return bound + (peak - bound) * Math.sin(((Math.PI / 2) * (moment - start)) / rise);
}

/** The times between `start` and `end` in which the store is closed. */
function nights(start: number, end: number, offset: number): [number, number][] {
  // The offset moves the time to the store's clock for setHours and back again. Beginning a day
  // early catches a night that had already begun at `start`.
  const first = new Date(start + offset - DAY_MS).setHours(CLOSING_HOUR, 0, 0, 0) - offset;
  return Array.from({ length: MONTH_DAYS + 2 }, (_, day): [number, number] => {
    const closing = first + day * DAY_MS;
    return [Math.max(closing, start), Math.min(closing + CLOSED_HOURS * HOUR_MS, end)];
  }).filter(([from, to]) => from < to);
}
