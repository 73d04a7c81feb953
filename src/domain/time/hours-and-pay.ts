import type { PortalReply } from '@app/domain/portal/portal-reply';

/** One week of the associate's own hours. The days and totals by pay type are for the hours-and-pay screens. */
export interface PaidWeek {
  start?: string;
  end?: string;
  scheduledHours?: number | string | null;
  punchedHours?: number | string | null;
  pay?: number | string | null;
  dailyList?: unknown[];
}

export interface HoursAndPayData extends PortalReply {
  weeklyList?: PaidWeek[] | null;
  dataList?: unknown[];
  jobCodeEnabled?: boolean | number | string;
  JobCodeEnabled?: boolean | number | string;
}

export interface ActualHoursSlice {
  ready: boolean;
  totalHours: string;
  totalCost: string;
  showCost: boolean;
}

export const NO_HOURS: Omit<ActualHoursSlice, 'ready'> = {
  totalHours: '0',
  totalCost: '—',
  showCost: false,
};

export function buildActualHoursSlice(
  { weeklyList }: HoursAndPayData,
  showCost: boolean,
): ActualHoursSlice {
  const { punchedHours, pay } = weeklyList?.[0] ?? {};
  return {
    ready: true,
    totalHours:
      readNumber(punchedHours)
        ?.toFixed(2)
        .replace(/\.?0+$/, '') ?? NO_HOURS.totalHours,
    totalCost: readNumber(pay)?.toFixed(2).replace(/^/, '$') ?? NO_HOURS.totalCost,
    showCost,
  };
}

/** Amounts arrive as numbers or as text, some with a currency sign. */
function readNumber(value: number | string | null | undefined): number | undefined {
  const number = Number.parseFloat(String(value ?? '').replace(/[$,]/g, ''));
  return Number.isNaN(number) ? undefined : number;
}
