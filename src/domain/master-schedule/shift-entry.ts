import { getItemsByIds, isSameValue } from '@app/common/records';
import type { MasterShiftDetail, ShiftEntry } from './master-shift';

/** What can be chosen for an entry, and the operation that works out the consequences. The labels are keys. */
export const ENTRY_CHOICES = [
  {
    label: 'supervisor.supRequestView.PayType',
    items: 'payTypeItemList',
    chosen: 'selectedPayTypeIdOnGUI',
    original: 'originalPayTypeId',
    refresh: 'payTypeChangedRefreshData',
  },
  {
    label: 'schedule.JobCode',
    items: 'jobCodeItemList',
    chosen: 'selectedJobCodeIdOnGUI',
    original: 'originalJobCodeId',
    refresh: undefined,
  },
  {
    label: 'schedule.masterSwap.LaborTask',
    items: 'ejcItemList',
    chosen: 'selectedEjcIdOnGUI',
    original: 'originalEjcId',
    refresh: 'laborTaskChangedRefreshData',
  },
] as const;

export type EntryChoice = (typeof ENTRY_CHOICES)[number];

/** Breaks and meals have only their times. */
export function isWork({ type }: ShiftEntry): boolean {
  return isSameValue(type, 0) || isSameValue(type, 1);
}

export function placeOfEntry(entry: ShiftEntry): string {
  const [task] = getItemsByIds(entry.ejcItemList, entry.selectedEjcIdOnGUI);
  return [entry.selectedOrgOnViewLevelFromGUI?.name, task?.label].filter(Boolean).join(' - ');
}

/** The shift with one entry changed, which is also the one that a refresh is about. */
export function withEntry(
  detail: MasterShiftDetail,
  position: number,
  change: Partial<ShiftEntry>,
): MasterShiftDetail {
  const entries = (detail.scheduleLaborTaskList ?? []).map((entry, index) =>
    index === position ? { ...entry, ...change } : entry,
  );
  return {
    ...detail,
    scheduleLaborTaskList: entries,
    selectedScheduleShift: entries[position],
  };
}

/** What the portal has made of a shift that it did not save, with times and choices as the supervisor has made them. */
export function withTyped(reply: MasterShiftDetail, typed: MasterShiftDetail): MasterShiftDetail {
  const { startOffsetTool, endOffsetTool, scheduleLaborTaskList: entries } = typed;
  const scheduleLaborTaskList = entries?.map((entry, position) => {
    const { inputStartEndTimeStr, selectedPayTypeIdOnGUI } = entry;
    const { selectedJobCodeIdOnGUI, selectedEjcIdOnGUI } = entry;
    return {
      ...{ ...entry, ...reply.scheduleLaborTaskList?.[position] },
      ...{ inputStartEndTimeStr, selectedPayTypeIdOnGUI },
      ...{ selectedJobCodeIdOnGUI, selectedEjcIdOnGUI },
    };
  });
  return { ...typed, ...reply, startOffsetTool, endOffsetTool, scheduleLaborTaskList };
}
