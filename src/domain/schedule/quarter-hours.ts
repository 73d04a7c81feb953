const QUARTERS_AN_HOUR = 4;
export const QUARTERS_A_DAY = 96;

/** A time within the week of a schedule. */
export interface OffsetTool {
  /** The time in quarter hours. 0 is a valid time. */
  offset?: number | null;
  offsetDay?: number | null;
  /** The portal sends 0 to 23, and takes a 12-hour value. */
  offsetHour?: number | null;
  offsetHour24?: number | null;
  /** The quarter, 0 to 3. */
  offsetMin?: number | null;
  /** 0 for AM, 1 for PM. */
  offsetAP?: number | null;
}

/** A time of day as the scheduling server stores it: 12 AM and 12 PM both have the hour 0. */
export interface TwelveHourTime {
  hour: number;
  quarter: number;
  ap: number;
}

/** The quarter hours since midnight. It also reads a 24-hour value in `hour`. */
export function quartersOf({ hour, quarter, ap }: TwelveHourTime): number {
  return (hour > 12 ? hour : (hour % 12) + (ap ? 12 : 0)) * QUARTERS_AN_HOUR + quarter;
}

export function twelveHourTime(quarters: number): TwelveHourTime {
  const hour = Math.floor(quarters / QUARTERS_AN_HOUR) % 24;
  return { hour: hour % 12, quarter: quarters % QUARTERS_AN_HOUR, ap: hour < 12 ? 0 : 1 };
}

/** The hour and minute for a number of quarter hours since midnight. */
export function clockTimeOf(quarters: number): { hour: number; minute: number } {
  return {
    hour: Math.floor(quarters / QUARTERS_AN_HOUR),
    minute: (quarters % QUARTERS_AN_HOUR) * 15,
  };
}

export function quartersAt({ hour, minute }: ReturnType<typeof clockTimeOf>): number {
  return hour * QUARTERS_AN_HOUR + minute / 15;
}

/** A copy in the form that the portal takes. */
export function offsetForSending(tool: OffsetTool): OffsetTool {
  const { offset, offsetHour24, ...sent } = tool;
  const hour = Number(sent.offsetHour);
  return hour > 12 ? { ...sent, offsetHour: hour - 12, offsetAP: 1 } : sent;
}

export interface SentTimes {
  startOffsetTool?: OffsetTool | null;
  endOffsetTool?: OffsetTool | null;
}

/** A copy of a form with its times in the form that the portal takes. */
export function timesForSending<Form extends SentTimes>(form: Form): Form {
  const { startOffsetTool: start, endOffsetTool: end } = form;
  return {
    ...form,
    startOffsetTool: start && offsetForSending(start),
    endOffsetTool: end && offsetForSending(end),
  };
}

/** "7h 30m"; empty where an end is missing. */
export function getShiftDuration(start?: number | null, end?: number | null): string {
  if (start == null || end == null) return '';
  const minutes = (end - start) * 15;
  const rest = minutes % 60;
  return `${Math.trunc(minutes / 60)}h${rest ? ` ${rest}m` : ''}`;
}
