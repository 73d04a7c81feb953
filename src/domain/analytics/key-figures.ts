import type { Choice } from '@app/domain/session/choice';
import { formatNumber } from './number-pattern';

/** A key figure of a store with its values in three periods. */
export interface KpiTile {
  /** Of yesterday, of the week to date and of last week. */
  desc?: string | null;
  desc2?: string | null;
  desc3?: string | null;
  /** Its name in the card, and in the strip above all cards. */
  desc4?: string | null;
  desc6?: string | null;
  /** How its values are written, such as "$#,##0". */
  desc8?: string | null;
}

export interface KeyFigures {
  /** "2" is the card's list, "3" that of the strip. */
  kpiArray?: Record<string, KpiTile[] | null> | null;
  /** The part of the store that the card shows, and the parts on offer. */
  subOrg?: Choice['value'] | null;
  subOrgList?: Choice[] | null;
}

export type KpiPeriod = 'Yesterday' | 'WeektoDate' | 'LastWeek';

const FIELDS = { Yesterday: 'desc', WeektoDate: 'desc2', LastWeek: 'desc3' } as const;

/** The first word that a name contains decides; the last line is for all others. */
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
