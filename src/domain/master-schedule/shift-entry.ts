import { getItemsByIds, isSameValue } from '@app/common/records';
import type { OffsetTool } from '@app/domain/schedule/quarter-hours';
import type { MasterShiftDetail, ShiftEntry } from './master-shift';

/** The choices of an entry, each with the operation that recalculates the entry after a change. The labels are keys. */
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

/** Whether the entry is work. Breaks and meals have times but no choices. */
export function isWork({ type }: ShiftEntry): boolean {
  return isSameValue(type, 0) || isSameValue(type, 1);
}

export function placeOfEntry(entry: ShiftEntry): string {
  const [task] = getItemsByIds(entry.ejcItemList, entry.selectedEjcIdOnGUI);
  return [entry.selectedOrgOnViewLevelFromGUI?.name, task?.label].filter(Boolean).join(' - ');
}

/** The shift with one changed entry, which is also marked as the one to recalculate. */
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

/** Midnight on Sunday. */
const START_OF_WEEK: OffsetTool = { offsetDay: 1, offsetHour: 0, offsetMin: 0, offsetAP: 0 };

/** The shift with a start and an end, which the page shows and sends also where the portal left them out. */
export function withTimes(detail: MasterShiftDetail): MasterShiftDetail {
  return {
    ...detail,
    startOffsetTool: detail.startOffsetTool ?? START_OF_WEEK,
    endOffsetTool: detail.endOffsetTool ?? START_OF_WEEK,
  };
}

/**
 * The portal's reply for a shift that it did not save, but with the times and choices that the supervisor has entered.
 */
export function withTyped(reply: MasterShiftDetail, typed: MasterShiftDetail): MasterShiftDetail {
  const { startOffsetTool, endOffsetTool, scheduleLaborTaskList: entries } = typed;
  const scheduleLaborTaskList = entries?.map((entry, position) => {
    const { inputStartEndTimeStr, selectedPayTypeIdOnGUI } = entry;
    const { selectedJobCodeIdOnGUI, selectedEjcIdOnGUI } = entry;
    return {
      ...entry,
      ...reply.scheduleLaborTaskList?.[position],
      inputStartEndTimeStr,
      selectedPayTypeIdOnGUI,
      selectedJobCodeIdOnGUI,
      selectedEjcIdOnGUI,
    };
  });
  return { ...typed, ...reply, startOffsetTool, endOffsetTool, scheduleLaborTaskList };
}
