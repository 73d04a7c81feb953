/*
 * Turns the portal's KPI cards into what the dashboard shows: value texts, a trend and a cost
 * flag. The kind of a value is guessed from its id and label, then decides how both scenarios are
 * written. The trend is worked out from the raw numbers, not from the rounded texts.
 */
import { roundTo } from './figures';
import { KPI_SETTINGS, type ValueKind } from './kpi-settings';
import type { KpiCard, KpiPayload, Trend } from './payloads';

export interface KpiCardView {
  id: string;
  label: string;
  kind: ValueKind;
  isCost: boolean;
  scenario1ValueLabel: string;
  scenario2ValueLabel: string;
  trend: Trend;
}

/**
 * Percent is tested before currency, so "Sales %" is a percentage although it also contains
 * "sales". The ids in the settings are compared in lower case and must be listed that way.
 */
export function valueKind(id: string, label: string): ValueKind {
  const key = id.toLowerCase();
  const probe = `${label} ${id}`.toLowerCase();
  if (KPI_SETTINGS.percentIds.includes(key) || /%|percent/.test(probe)) return 'percent';
  if (KPI_SETTINGS.currencyIds.includes(key) || /\$|sales|dollar/.test(probe)) return 'currency';
  return 'plain';
}

export function isCost(id: string): boolean {
  return KPI_SETTINGS.costIds.includes(id.toLowerCase());
}

/** 12.3%, -$2.5M, 1.25K */
export function formatKpiValue(value: number, kind: ValueKind): string {
  // Catches NaN from a missing or unreadable value, and infinities.
  if (!Number.isFinite(value)) return '—';
  const size = Math.abs(value);
  if (kind === 'percent') {
    // Whole numbers and sizes from 100 up have no decimals: 40%, 251%. Below 10 there are two,
    // otherwise one.
    if (Number.isInteger(value) || size >= 100) return `${value.toFixed(0)}%`;
    return `${value.toFixed(size < 10 ? 2 : 1)}%`;
  }
  // The sign is split off so that it can stand before the dollar: -$2.5M.
  const sign = value < 0 ? '-' : '';
  const digits = compact(size);
  if (kind === 'plain') return sign + digits;
  // Cents are written in full: $38.50.
  return `${sign}$${/\.\d$/.test(digits) ? `${digits}0` : digits}`;
}

/** The unit is chosen after rounding, or 999,999 would read "1000K". */
function compact(size: number): string {
  const unscaled = roundTo(size, KPI_SETTINGS.decimals);
  if (unscaled < 1000) return `${unscaled}`;
  // `Number` drops the zeros that `toPrecision` pads with, so a round million reads 1M.
  const scaled = (unit: number) => Number((size / unit).toPrecision(KPI_SETTINGS.scaledDigits));
  return scaled(1e3) < 1000 ? `${scaled(1e3)}K` : `${scaled(1e6)}M`;
}

function kpiTrend(left: number, right: number): Trend {
  // Dividing by the absolute value keeps the direction right for negative figures: -50 against
  // -100 is +50%.
  const change = roundTo(((left - right) / Math.abs(right)) * 100, 2);
  // A right side of zero gives an infinity or NaN, which counts as flat, as does a change that
  // rounds to zero.
  if (!Number.isFinite(change) || change === 0) return { percent: 0, direction: 'flat' };
  return { percent: Math.abs(change), direction: change > 0 ? 'up' : 'down' };
}

export function kpiTrendLabel({ percent, direction }: Trend): string {
  // Only whole percentages from 1 up lose their decimals, so a flat trend reads 0.00%.
  const decimals = percent >= 1 && Number.isInteger(percent) ? 0 : 2;
  return `${direction === 'down' ? '▼' : '▲'} ${percent.toFixed(decimals)}%`;
}

export function kpiCardView({ id, label, scenario1Value, scenario2Value }: KpiCard): KpiCardView {
  // `Number` makes 0 of null but NaN of undefined, so a null value shows as 0 and an absent one as
  // a dash.
  const left = Number(scenario1Value);
  const right = Number(scenario2Value);
  const kind = valueKind(String(id ?? ''), label ?? '');
  return {
    id: id ?? '',
    label: label || id,
    kind,
    isCost: isCost(String(id ?? '')),
    scenario1ValueLabel: formatKpiValue(left, kind),
    scenario2ValueLabel: formatKpiValue(right, kind),
    trend: kpiTrend(left, right),
  };
}

/** The user's card while the payload still has it, else the portal's choice, else the first. */
export function cardToSelect(payload: KpiPayload | undefined, selectedId = ''): string {
  // Without cards the list is empty and the result is an empty text.
  const ids = payload?.kpiCards?.map(({ id }) => id) ?? [];
  return (
    [selectedId, payload?.selectedChartMetricId].find((id) => id && ids.includes(id)) ??
    ids[0] ??
    ''
  );
}
