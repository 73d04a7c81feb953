import { isSameValue, textOf } from '@app/common/records';
import { text } from '@app/common/text';
import type { EssScheduleData, ScheduleItem } from './schedule';

/** A whole shift, merged from its segments. */
export interface MergedShift extends ScheduleItem {
  costDollar: number;
  /** The time from the first start to the last end, without the breaks that follow the shift in the list. */
  duration: number;
  durationStr: string;
  /** The net work time as the portal counts it. */
  schDurationStr: string;
  /** The work and the leave, for a shift that includes paid leave. */
  tranScheduleList?: ScheduleItem[];
  benefitList?: ScheduleItem[];
}

const several = () => text('additionalTranslation.Multiple');

/** The merged shifts for each day of the first week; empty if there is no schedule. */
export function mergeScheduleData(schedule: EssScheduleData | null | undefined): MergedShift[][] {
  return (schedule?.multiWeeklyIntegratedList?.[0] ?? []).map((day) => mergeDay(day ?? []));
}

/** The merged shifts of all weeks, with seven days each. */
export function mergeAllWeeks(schedule: EssScheduleData | null | undefined): MergedShift[][] {
  return (schedule?.multiWeeklyIntegratedList ?? []).flatMap((week) =>
    Array.from({ length: 7 }, (_, day) => mergeDay(week?.[day] ?? [])),
  );
}

function mergeDay(day: readonly ScheduleItem[]): MergedShift[] {
  return segmentRuns(day).map((run) => {
    const [first] = run;
    const ofShift = day.filter((item) => isOfSameShift(item, first));
    const row = run.slice(1).reduce(extend, startRow(first, ofShift));
    return ofShift.some(({ isBenefit }) => isBenefit) && first.masterScheduleGroupId
      ? { ...row, ...splitBenefit(ofShift) }
      : row;
  });
}

/** Groups consecutive segments that belong to one shift. */
function segmentRuns(day: readonly ScheduleItem[]): ScheduleItem[][] {
  const runs: ScheduleItem[][] = [];
  for (const item of day) {
    const run = runs.at(-1);
    if (run && isOfSameShift(run[0], item)) run.push(item);
    else runs.push([item]);
  }
  return runs;
}

/** The segments of two people are never one shift, even without a group id. */
function isOfSameShift(one: ScheduleItem, other: ScheduleItem): boolean {
  return (
    isSameValue(one.masterScheduleGroupId ?? null, other.masterScheduleGroupId ?? null) &&
    isSameValue(one.associateId, other.associateId) &&
    !one.isShared === !other.isShared
  );
}

function startRow(first: ScheduleItem, ofShift: readonly ScheduleItem[]): MergedShift {
  const duration = getDurationInMinutes(first.startTime, first.endTime);
  return {
    ...first,
    costDollar: dollars(first),
    duration,
    durationStr: formatDuration(duration),
    schDurationStr: first.masterScheduleGroupId
      ? formatDuration(calculateNetWorkMinutes(ofShift.filter(isPaidWork)))
      : '',
  };
}

function extend(row: MergedShift, segment: ScheduleItem): MergedShift {
  if (isBreak(segment)) {
    const pause = getDurationInMinutes(segment.startTime, segment.endTime);
    return withDuration(row, row.duration - pause);
  }
  if (!isWork(segment)) return row;
  const costDollar = row.costDollar + dollars(segment);
  const orgName = row.orgName ?? '';
  const longer = {
    ...row,
    endTime: segment.endTime,
    isBenefit: row.isBenefit || segment.isBenefit,
    costDollar,
    costDollarStr: `$${costDollar.toFixed(2)}`,
    orgName: orgName.includes(several()) ? orgName : `${orgName}, ${several()}`,
    orgTypeName: several(),
  };
  return withDuration(longer, getDurationInMinutes(row.startTime, segment.endTime));
}

function withDuration(row: MergedShift, duration: number): MergedShift {
  return { ...row, duration, durationStr: formatDuration(duration) };
}

function splitBenefit(ofShift: readonly ScheduleItem[]) {
  const segments = ofShift.filter((item) => !isBreak(item));
  return {
    tranScheduleList: segments.filter(({ isBenefit }) => !isBenefit),
    benefitList: segments.filter(({ isBenefit }) => isBenefit),
  };
}

const isWork = ({ modelType }: ScheduleItem) => isSameValue(modelType, 1);
const isBreak = ({ modelType }: ScheduleItem) => isSameValue(modelType, 2);
const isPaidWork = (item: ScheduleItem) => isWork(item) && !item.isBenefit;

function dollars({ costDollarStr }: ScheduleItem): number {
  return Number.parseFloat(textOf(costDollarStr).replace('$', '')) || 0;
}

export function calculateNetWorkMinutes(segments: readonly ScheduleItem[] = []): number {
  return segments.reduce((sum, { schDurationMins }) => sum + (schDurationMins ?? 0), 0);
}

/** Minutes between two times of day such as "9:00 AM"; an end before the start is on the next day. */
export function getDurationInMinutes(start: string, end: string): number {
  if (!start || !end) return 0;
  const from = readTime(start);
  const to = readTime(end);
  const hours = to.hour < from.hour ? to.hour + 24 - from.hour : to.hour - from.hour;
  return 60 * hours + to.minute - from.minute;
}

/** The length of "9:00 AM - 5:30 PM". */
export function getDurationInMinutesForTimeRange(range: string): number {
  const [start, end] = textOf(range).split('-');
  return end === undefined ? 0 : getDurationInMinutes(start.trim(), end.trim());
}

/** Parses a time in 12-hour or 24-hour format. */
export function readTime(text: string): { hour: number; minute: number } {
  const [hours, rest = ''] = textOf(text).split(':');
  const hour = Number.parseInt(hours, 10);
  const minute = Number.parseInt(rest.slice(0, 2), 10);
  if (/p/i.test(rest)) return { hour: (hour % 12) + 12, minute };
  return { hour: /a/i.test(rest) ? hour % 12 : hour, minute };
}

/** Writes "8h 30m"; empty for 0 minutes. */
export function formatDuration(minutes: number): string {
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  return [hours > 0 && `${hours}h`, rest > 0 && `${rest}m`].filter(Boolean).join(' ');
}
