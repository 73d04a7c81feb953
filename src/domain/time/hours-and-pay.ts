/*
 * Turns the amounts of the portal's timesheet replies into the texts and figures that are
 * displayed. The formatters read their amounts through `readNumber`, which gives undefined for
 * what is not a number; `twoDecimals` makes that an empty text, on which `shortNumber` and
 * `dollars` build. `buildActualHoursSlice` combines them for one week. Nearly all fields of a
 * reply are optional, so a missing one has to end in a fallback and not in an error.
 */
import { textOf } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';

/** Amounts arrive as numbers or as text, some with a currency sign. */
type Amount = number | string | null;

export interface HoursAndPayData extends PortalReply {
  weeklyList?: PaidWeek[] | null;
  dataList?: unknown[];
  /**
   * Two spellings of one switch. `showsJobCodes` reads this one first.
   */
  jobCodeEnabled?: boolean | number | string;
  JobCodeEnabled?: boolean | number | string;
  /** Whether the user may see pay rates and amounts. */
  viewRatesAndDollars?: boolean;
}

export interface PaidWeek {
  start?: string;
  end?: string;
  scheduledHours?: Amount;
  punchedHours?: Amount;
  pay?: Amount;
  /** The pay for the scheduled hours. */
  schPay?: Amount;
  dailyList?: PaidDay[] | null;
}

export interface PaidDay {
  dayStr?: string;
  shifts?: HoursAndPayShift[] | null;
}

interface Punches {
  startPunchStr?: string | null;
  endPunchStr?: string | null;
}

export interface HoursAndPayShift extends Punches {
  schHours?: Amount;
  totalHours?: Amount;
  schStartStr?: string | null;
  schEndStr?: string | null;
  breaks?: (Punches & { breakTypeName?: string })[] | null;
  /** The shift's exceptions, one to a line. */
  violation?: string | null;
  orgJobCodeStr?: string;
  payTypeCode?: string;
  totalPay?: Amount;
}

export interface TimesheetQuery {
  credential: Credential;
  selectedAssociateId: Credential['associateId'];
  selectedWeekDayStr: string;
}

export type WeekToDate =
  | 'scheduled'
  | 'scheduledOT'
  | 'actual'
  | 'actualOT'
  | 'variance'
  | 'scheduledTotal'
  | 'projectedTotal';
export type BenefitFigure = 'earned' | 'taken' | 'available' | 'claimed' | 'pending' | 'remaining';
export type ProfileField = 'org' | 'employeeId' | 'rate' | 'jobCode' | 'contactNo' | 'employeeType';

export interface TimesheetInformation extends PortalReply {
  associateInfo?: Partial<Record<ProfileField, Amount>> | null;
  benefitsInfoList?: ({ code?: string } & Partial<Record<BenefitFigure, Amount>>)[] | null;
  totalHoursList?: PayTypeTotal[] | null;
  totalHoursInfo?: Partial<Record<WeekToDate, Amount>> | null;
  hideEarnedTaken?: boolean | null;
}

export interface PayTypeTotal {
  payTypeShowName?: string;
  hours?: Amount;
  adjustment?: Amount;
  dollars?: Amount;
}

export interface BreakFilter {
  showMeals: boolean;
  showBreaks: boolean;
}

/** Whether to show pay. Both the company's setting and the user's permission are needed. */
export function showsMoney(
  { viewRatesAndDollars }: HoursAndPayData,
  showDollars: boolean,
): boolean {
  // A missing permission counts as a refusal.
  return showDollars && !!viewRatesAndDollars;
}

export function showsJobCodes({ jobCodeEnabled, JobCodeEnabled }: HoursAndPayData): boolean {
  // Job codes are shown unless the switch is 0 or false, as a value or as text, so a missing
  // switch counts as on. With `||` in place of `??`, a 0 here would be skipped in favour of the
  // other spelling.
  return !['0', 'false'].includes(String(jobCodeEnabled ?? JobCodeEnabled));
}

export function visibleBreaks({ breaks }: HoursAndPayShift, filter: BreakFilter) {
  // A switch that is off puts `false` in the list, which equals no name. A break with another
  // name, or with none, is left out too.
  const names = [filter.showMeals && 'Meal', filter.showBreaks && 'Break'];
  return (breaks ?? []).filter(({ breakTypeName = '' }) => names.includes(breakTypeName));
}

export function violationText({ violation }: HoursAndPayShift): string {
  // Trimmed first, so that a line break at the end does not become a comma: "Late\nShort\n" gives
  // "Late, Short".
  return textOf(violation).trim().replace(/\r?\n/g, ', ');
}

/** The number with at most two decimals; empty if it is not a number. */
export function shortNumber(value: Amount | undefined): string {
  // Number() drops the zeros at the end, so "40.00" becomes "40". An empty text must not get that
  // far, since Number('') is 0; "0.00" is not empty, so a real 0 still reads "0".
  const fixed = twoDecimals(value);
  return fixed && String(Number(fixed));
}

export function twoDecimals(value: Amount | undefined): string {
  return readNumber(value)?.toFixed(2) ?? '';
}

export function dollars(value: Amount | undefined): string {
  // The sign goes before the first digit and so after a minus: "-12.50" becomes "-$12.50". In the
  // replacement, `$$` is a dollar sign and `$&` is the digit that was found.
  return twoDecimals(value).replace(/\d/, '$$$&');
}

/** The hours or days of a pay type, depending on its unit. */
export function payTypeTime(
  { payTypeShowName = '' }: PayTypeTotal,
  value: Amount | undefined,
): { days: number } | { sign: string; hours: number; minutes: number } | undefined {
  const amount = readNumber(value);
  // An amount of 0 is treated like a missing one.
  if (!amount) return undefined;
  if (/\((day|dia)\)/i.test(payTypeShowName)) return { days: amount };
  // Rounded before the split, so that the minutes stay below 60. The sign is returned separately
  // because -0.5 has 0 hours, which could not show a minus.
  const total = Math.round(Math.abs(amount) * 60);
  return { sign: amount < 0 ? '-' : '', hours: Math.floor(total / 60), minutes: total % 60 };
}

export interface ActualHoursSlice {
  ready: boolean;
  totalHours: string;
  totalCost: string;
  showCost: boolean;
}

/** The hours while they are unknown, which is not the same as 0. */
export const NO_HOURS: Omit<ActualHoursSlice, 'ready'> = {
  totalHours: '—',
  totalCost: '—',
  showCost: false,
};

export function buildActualHoursSlice(
  data: HoursAndPayData,
  showDollars: boolean,
): ActualHoursSlice {
  // Only the first week counts. Without one, the hours read "0" and the cost is a dash.
  const { punchedHours, pay } = data.weeklyList?.[0] ?? {};
  return {
    ready: true,
    totalHours: shortNumber(punchedHours) || '0',
    totalCost: dollars(pay) || NO_HOURS.totalCost,
    showCost: showsMoney(data, showDollars),
  };
}

export function readNumber(value: Amount | undefined): number | undefined {
  // parseFloat would stop at a comma and fail at a dollar sign, so both are removed: "$1,234.5"
  // gives 1234.5. Null becomes an empty text, then NaN, then undefined.
  const number = Number.parseFloat(String(value ?? '').replace(/[$,]/g, ''));
  return Number.isNaN(number) ? undefined : number;
}
