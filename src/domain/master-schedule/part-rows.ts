import { timePart } from '@app/domain/schedule/bid';
import { formatDuration, getDurationInMinutes } from '@app/domain/schedule/merged-shifts';
import {
  known,
  MIN_LEVEL_FOR_NET_DURATION,
  type ShiftDisplay,
  timeRange,
} from '@app/domain/schedule/shift-lines';
import { type ShiftSegment, type TransitionSchedule } from './master-shift';

/** A task or a break of a shift, as a screen shows it. */
export interface PartRow {
  time: string;
  isBreak: boolean;
  /** The place and the task, or the kind of break. */
  lines: string[];
  duration: string;
}

/** The rows of a shift's part for a supervisor. */
export function plannedRows(part: TransitionSchedule, { level }: ShiftDisplay): PartRow[] {
  const place = (what?: string) => [joined(part.orgName, what)];
  const duration = (segment: ShiftSegment) =>
    level >= MIN_LEVEL_FOR_NET_DURATION ? (segment.schDurationStr ?? '') : '';
  return [
    ...(part.mDdsScheduleIndivScheduleEjcList ?? []).map((task) => ({
      time: timesOf(task),
      isBreak: false,
      lines: place(task.ejcName),
      duration: duration(task),
    })),
    ...(part.mDdsScheduleIndivBreakSchedule ?? []).map((pause) => ({
      time: timesOf(pause),
      isBreak: true,
      lines: place(pause.breakTypeString),
      duration: duration(pause),
    })),
  ];
}

/** The rows of a shift's part for the associate who works it, or for a colleague with whom it is shared. */
export function workedRows(
  part: TransitionSchedule,
  display: ShiftDisplay,
  isShared: boolean,
): PartRow[] {
  const duration = (segment: ShiftSegment) =>
    display.level >= MIN_LEVEL_FOR_NET_DURATION
      ? (segment.schDurationStr ?? '')
      : formatDuration(getDurationInMinutes(segment.startDate, segment.endDate));
  const tasks = (part.mDdsScheduleIndivScheduleList ?? []).flatMap(({ easJobCodeName }) =>
    (part.mDdsScheduleIndivScheduleEjcList ?? []).map((task) => ({
      time: timesOf(task),
      isBreak: false,
      duration: duration(task),
      lines: known(...places(part, display, isShared ? '' : task.ejcName), easJobCodeName),
    })),
  );
  const breaks = (part.mDdsScheduleIndivBreakSchedule ?? []).map((pause) => ({
    time: timesOf(pause),
    isBreak: true,
    duration: duration(pause),
    lines: known(pause.breakTypeString),
  }));
  return [...tasks, ...breaks];
}

/** The duration of a part. Older portals send none; it is then computed from the start and the end. */
export function partDuration(part: TransitionSchedule, { level }: ShiftDisplay): string {
  if (level >= MIN_LEVEL_FOR_NET_DURATION) return part.schDurationStr ?? '';
  const { transitionStartTime, transitionEndTime } = part;
  return formatDuration(
    getDurationInMinutes(timePart(transitionStartTime), timePart(transitionEndTime)),
  );
}

/** "7:00a - 3:30p"; empty where the first part has no start or the last one no end. */
export function rangeOfParts(parts: readonly TransitionSchedule[]): string {
  const start = parts.at(0)?.transitionStartTime;
  const end = parts.at(-1)?.transitionEndTime;
  return start && end ? timeRange(start, end) : '';
}

/** The place of work, in the format that the portal's setting requires. */
function places(
  part: TransitionSchedule,
  { orgType }: ShiftDisplay,
  task: string | undefined,
): string[] {
  if (orgType === 1) return [joined(part.orgName, task)];
  const store = { 2: part.storeName, 3: part.storeNameOnly }[orgType];
  return known(store, joined(part.orgTypeName, task));
}

function timesOf({ startDate, endDate }: ShiftSegment): string {
  return timeRange(startDate, endDate);
}

function joined(...texts: (string | undefined)[]): string {
  return known(...texts).join(' - ');
}
