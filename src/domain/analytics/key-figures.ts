import type { Choice } from '@app/domain/session/choice';
import { formatNumber } from './number-pattern';

/** A key figure of a store with its values in three periods. */
export interface KpiTile {
  /** The values of yesterday (`desc`), the week to date and last week. */
  desc?: string | null;
  desc2?: string | null;
  desc3?: string | null;
  /** The figure's name in the card (`desc4`), and in the strip above all cards. */
  desc4?: string | null;
  desc6?: string | null;
  /** How its values are written, such as "$#,##0". */
  desc8?: string | null;
}

export interface KeyFigures {
  /** Under "2" the figures of the card's list, under "3" those of the strip. */
  kpiArray?: Record<string, KpiTile[] | null> | null;
  /** The part of the store that the card shows, and the parts on offer. */
  subOrg?: Choice['value'] | null;
  subOrgList?: Choice[] | null;
}

export type KpiPeriod = 'Yesterday' | 'WeektoDate' | 'LastWeek';

const FIELDS = { Yesterday: 'desc', WeektoDate: 'desc2', LastWeek: 'desc3' } as const;

/** A figure gets the picture of the first row with a phrase that its name contains. The last row matches every name. */
const PICTURES: [words: string[], picture: string][] = [
  [['Actual Hours', 'Horas Reales'], 'new-actul-hours'],
  [['API', 'PPP'], 'new-api'],
  [['Earned Hours'], 'new-earn-hours'],
  [['Items', 'Piezas'], 'new-items'],
  [['Payroll Dollars', 'Dólares de la Nómina'], 'new-payroll-dollars'],
  [['Sales', 'Ventas'], 'new-sales'],
  [[''], 'new-splh'],
];

export function kpiValue(tile: KpiTile, period: KpiPeriod): string {
  const value = String(tile[FIELDS[period]] ?? '');
  return value && formatNumber(value, tile.desc8);
}

export function kpiPicture(name: string | null | undefined): string {
  const found = PICTURES.find(([words]) => words.some((word) => (name ?? '').includes(word)));
  return `assets/svg/kpi/${found?.[1]}.svg`;
}
