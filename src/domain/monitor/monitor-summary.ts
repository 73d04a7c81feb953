import { isNullOrEmpty } from '@app/common/records';
import type { MonitorTaskEntry } from '@app/domain/home/dashboard';

/** What the portal counts for the monitored tasks of one container, as cards show it. */

/** A part of a chart. */
export interface MonitorBar {
  labelKey: string;
  color: string;
  value: number;
}

type BarRow = readonly [field: string, labelKey: string, color: string];

const STATES: readonly BarRow[] = [
  ['countOverdueToday', 'additionalTranslation.Overdue', 'var(--red)'],
  ['countOpenToday', 'additionalTranslation.Open', 'var(--teal)'],
  ['countExpiredToday', 'additionalTranslation.Expired', 'var(--orange)'],
  ['countCompletedToday', 'additionalTranslation.Completed', 'var(--green)'],
  ['countFutureToday', 'additionalTranslation.Future', 'var(--line)'],
  ['countAbandonedToday', 'additionalTranslation.Abandoned', 'var(--grey)'],
];

const COMPLIANCE: readonly BarRow[] = [
  ['countNonCompliantToday', 'additionalTranslation.NonCompliant', 'var(--red)'],
  ['countCompliantToday', 'task.taskQuestionList.Compliant', 'var(--green)'],
];

/** Users up to the level that the portal names see the figures of all their stores in place of their own. */
export function isMonitorCorporateView(
  level: number | null | undefined,
  summaryLevel: number,
): boolean {
  return !isNullOrEmpty(level) && level <= summaryLevel;
}

export function monitorStatusBars(entry: MonitorTaskEntry): MonitorBar[] {
  return barsOf(entry, STATES);
}

export function monitorComplianceBars(entry: MonitorTaskEntry): MonitorBar[] {
  return barsOf(entry, COMPLIANCE);
}

export function monitorListTotal(bars: readonly MonitorBar[]): number {
  return bars.reduce((total, { value }) => total + value, 0);
}

/** A whole percentage without its sign; a dash where a figure is missing. */
export function monitorPercentNumber(value: unknown, total: unknown): string {
  const [part, whole] = [value, total].map((figure) => parseFloat(String(figure)));
  if (Number.isNaN(part) || Number.isNaN(whole)) return '-';
  return whole > 0 ? String(Math.round((100 * part) / whole)) : '0';
}

/**
 * Behind the figures of a part of the day: green as far as its tasks are done, then red for those that expired. Nothing
 * where no task is either.
 */
export function slotProgressBackground(
  done: number,
  expired: number,
  total: number,
): string | undefined {
  if (total <= 0 || (!done && !expired)) return undefined;
  const percent = (count: number) => Math.round((100 * count) / total);
  const [first, second] = [percent(done), percent(done) + percent(expired)];
  return [
    'linear-gradient(to right, #CCEBCC 0%',
    `#CCEBCC ${first}%`,
    `#FFE3E1 ${first}%`,
    `#FFE3E1 ${second}%`,
    `#FFF ${second}%`,
    '#FFF 100%)',
  ].join(', ');
}

/** Portals send counts as numbers or as text, and may leave out those that are 0. */
export function monitorCount(entry: MonitorTaskEntry, field: string): number {
  return Number(entry[field]) || 0;
}

function barsOf(entry: MonitorTaskEntry, rows: readonly BarRow[]): MonitorBar[] {
  return rows.map(([field, labelKey, color]) => ({
    labelKey,
    color,
    value: monitorCount(entry, field),
  }));
}
