import { isNullOrEmpty, isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import { type ChoiceId, type SensorListData, type SensorRecord, SensorStatus } from './sensor';
import { MIN_LEVEL_FOR_CHOSEN_STATUSES } from './sensor-status';

export interface SensorFilter {
  selectedStoreId: ChoiceId;
  selectedDeptId: ChoiceId;
  selectedStatusId: Choice['value'][];
}

/** The filter of a loaded list. Older portals can't filter by status, so all sensors except deleted ones are shown. */
export function filterOf(data: SensorListData, level: number): SensorFilter {
  const notDeleted = (data.statusList ?? [])
    .map(({ value }) => value)
    .filter((status) => !isSameValue(status, SensorStatus.Deleted));
  return {
    selectedStoreId: entryOf(data.storeList, data.selectedStoreId)?.value ?? null,
    selectedDeptId: entryOf(data.deptList, data.selectedDeptId)?.value ?? null,
    selectedStatusId:
      level >= MIN_LEVEL_FOR_CHOSEN_STATUSES ? (data.selectedStatusId ?? []) : notDeleted,
  };
}

export function isEmptyFilter(filter: SensorFilter): boolean {
  const { selectedStoreId, selectedDeptId, selectedStatusId } = filter;
  return [selectedStoreId, selectedDeptId].every(isNullOrEmpty) && !selectedStatusId.length;
}

/** The sensors with one of the selected statuses. Without a selection, all sensors are shown. */
export function shownSensors(
  data: SensorListData,
  { selectedStatusId }: SensorFilter,
  level: number,
): SensorRecord[] {
  const sensors = data.sensorList ?? [];
  if (level >= MIN_LEVEL_FOR_CHOSEN_STATUSES || !selectedStatusId.length) return sensors;
  return sensors.filter(({ status }) => selectedStatusId.some((id) => isSameValue(id, status)));
}

/** The selected statuses; empty if all are selected, since that filters nothing. */
export function narrowingStatuses(data: SensorListData, filter: SensorFilter): Choice[] {
  const all = data.statusList ?? [];
  const chosen = all.filter(({ value }) =>
    filter.selectedStatusId.some((id) => isSameValue(id, value)),
  );
  return chosen.length === all.length ? [] : chosen;
}

/**
 * Adds an entry for all stores or departments, unless the portal's list has one, which is recognized by its lack of a
 * real id.
 */
export function withAll(list: Choice[] | undefined, label: string): Choice[] {
  const entries = list ?? [];
  const hasAll = entries.some(({ value }) => Number(value) <= 0);
  return hasAll ? entries : [{ value: '', label }, ...entries];
}

export function entryOf(list: Choice[] | undefined, id: ChoiceId | undefined): Choice | undefined {
  return isNullOrEmpty(id) ? undefined : list?.find(({ value }) => isSameValue(value, id));
}
