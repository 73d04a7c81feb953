import type { DayTimeRange } from '@app/domain/schedule/day-time-range';
import type { PageRecord } from '@app/domain/schedule/page-record';

/** The form of one request. It goes back and forth whole; the fields here are those of its ranges. */
export interface ScheduleRequestData extends PageRecord {
  requestTypeId?: number | string;
  /** When the associate is available, or which hours are taken off. */
  dayTimeRanges?: DayTimeRange[] | null;
  preferDayTimeRanges?: DayTimeRange[] | null;
  /** The template of a new range, and the new range when one is added. */
  inputDayTimeRange?: DayTimeRange | null;
  /** The weekdays to which a range is added. */
  selectedDayIndexArray?: number[] | null;
  /** The weekday of the range that is saved. */
  dayIndex?: number;
  selectableDayList?: { label: string; value: number }[] | null;
}
