/*
 * Turns the portal's sensor reply into the state of a card: the sensors to list, a count per
 * status and the filter chips. buildSensorsSlice passes the whole sensor list to the counting and
 * the chips, while the listed sensors are chosen separately by capability level and selected
 * statuses. Statuses arrive as numbers or text, so they are compared by isSameValue or converted
 * first.
 */
import { isSameValue } from '@app/common/records';
import { SensorListData, SensorRecord, SensorStatus } from './sensor';

export interface SensorStatusCounts {
  active: number;
  excursions: number;
  offline: number;
  inactive: number;
  total: number;
}

/** A chip that filters the list by one status. */
export interface SensorStatusFilter {
  id: 'all' | 'active' | 'exception' | 'offline' | 'inactive';
  count: number;
}

export interface SensorsSlice {
  ready: boolean;
  sensorListData: SensorListData | null;
  /** The sensors that the card lists. */
  newSenorListForFilter: SensorRecord[];
  sensorExcursionsCount: number;
  sensorOfflineCount: number;
  sensorInactiveCount: number;
  filters: SensorStatusFilter[];
}

/** The first capability level at which the portal itself filters by status and sums up the alerts of several stores. */
export const MIN_LEVEL_FOR_CHOSEN_STATUSES = 9;

interface StatusLook {
  /** A text key. */
  label: string;
  color: string;
}

const LOOKS: Partial<Record<number, StatusLook>> = {
  [SensorStatus.Active]: { label: 'additionalTranslation.Active', color: 'var(--green)' },
  [SensorStatus.Excursion]: { label: 'additionalTranslation.Excursion', color: 'var(--red)' },
  [SensorStatus.Offline]: { label: 'additionalTranslation.Offline', color: 'var(--orange)' },
  [SensorStatus.Inactive]: { label: 'additionalTranslation.Inactive', color: 'var(--grey)' },
  [SensorStatus.Deleted]: { label: 'message.messageList.DeletedItems', color: 'var(--grey)' },
};

/**
 * Number() lets a status sent as "2" find the same look as 2. A status without an entry gives
 * undefined, which the caller has to handle.
 */
export function statusLook({ status }: SensorRecord): StatusLook | undefined {
  return LOOKS[Number(status)];
}

/**
 * Deleted sensors have no count of their own but are part of the total, so the four counts can add
 * up to less: statuses 1, "1" and 5 give active 2 and total 3.
 */
export function countSensorsByStatus(sensors: readonly SensorRecord[] = []): SensorStatusCounts {
  const count = (status: number) =>
    sensors.filter((sensor) => isSameValue(sensor.status, status)).length;
  return {
    active: count(SensorStatus.Active),
    excursions: count(SensorStatus.Excursion),
    offline: count(SensorStatus.Offline),
    inactive: count(SensorStatus.Inactive),
    total: sensors.length,
  };
}

function buildSensorFilters(sensors?: readonly SensorRecord[]): SensorStatusFilter[] {
  const { active, excursions, offline, inactive, total } = countSensorsByStatus(sensors);
  return [
    { id: 'all', count: total },
    { id: 'active', count: active },
    { id: 'exception', count: excursions },
    { id: 'offline', count: offline },
    { id: 'inactive', count: inactive },
  ];
}

/**
 * Counts and filters cover every sensor of the reply, not just the listed ones, so below the
 * minimum level a chip can show more than the list holds.
 */
export function buildSensorsSlice(reply: SensorListData, level: number): SensorsSlice {
  const sensors = reply.sensorList ?? [];
  const { excursions, offline, inactive } = countSensorsByStatus(sensors);
  return {
    ready: true,
    sensorListData: reply,
    newSenorListForFilter: listedSensors(reply, level),
    sensorExcursionsCount: excursions,
    sensorOfflineCount: offline,
    sensorInactiveCount: inactive,
    filters: buildSensorFilters(sensors),
  };
}

/** The data of a card that is not waiting for a reply. */
export function emptySensorsSlice(): SensorsSlice {
  // No filters at all, whereas a reply with an empty sensor list still gets five filters with
  // count 0.
  return {
    ready: true,
    sensorListData: { sensorList: [] },
    newSenorListForFilter: [],
    sensorExcursionsCount: 0,
    sensorOfflineCount: 0,
    sensorInactiveCount: 0,
    filters: [],
  };
}

function listedSensors(reply: SensorListData, level: number): SensorRecord[] {
  const sensors = reply.sensorList ?? [];
  if (level >= MIN_LEVEL_FOR_CHOSEN_STATUSES) return sensors;
  const all = (reply.statusList ?? []).map(({ value }) => value);
  // An empty selection counts as none and falls back to every offered status except Deleted.
  const wanted = reply.selectedStatusId?.length
    ? reply.selectedStatusId
    : all.filter((status) => !isSameValue(status, SensorStatus.Deleted));
  const listed = sensors.filter(({ status }) => wanted.some((id) => isSameValue(id, status)));
  // If no sensor matches, the full list is returned: with status 3 selected and sensors of status
  // 1 and 2, both are listed.
  return listed.length ? listed : sensors;
}
