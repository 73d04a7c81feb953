import { type OffsetTool, QUARTERS_A_DAY, quartersOf, twelveHourTime } from './quarter-hours';

const MONDAY = 2;
const DAYS_A_WEEK = 7;

/** A time within the week, in the format that editors use for 12-hour and 24-hour clocks alike. */
export interface WeekTime {
  /** 1 Sunday to 7 Saturday. */
  day: number;
  /** Quarter hours since midnight. */
  quarters: number;
}

export function weekTimeOf(tool?: OffsetTool | null): WeekTime {
  const [hour, quarter, ap] = [tool?.offsetHour, tool?.offsetMin, tool?.offsetAP].map(
    (part) => Number(part) || 0,
  );
  return { day: Number(tool?.offsetDay) || MONDAY, quarters: quartersOf({ hour, quarter, ap }) };
}

/**
 * The quarter hours from one time to the next occurrence of another. Negative if the other is earlier on the same day.
 */
export function quartersBetween(from?: OffsetTool | null, to?: OffsetTool | null): number {
  const [start, end] = [from, to].map(weekTimeOf);
  const days = (end.day - start.day + DAYS_A_WEEK) % DAYS_A_WEEK;
  return days * QUARTERS_A_DAY + end.quarters - start.quarters;
}

/** A copy with a new time. The derived fields are removed, since the portal has to compute them again. */
export function withWeekTime(tool: OffsetTool | null | undefined, time: WeekTime): OffsetTool {
  const { offset, offsetHour24, ...kept } = tool ?? {};
  const { hour, quarter, ap } = twelveHourTime(time.quarters);
  return { ...kept, offsetDay: time.day, offsetHour: hour, offsetMin: quarter, offsetAP: ap };
}
