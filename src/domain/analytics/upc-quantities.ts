import type { EChartsOption } from 'echarts';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { numberIn, piecesOf } from './sales-ranking';

/** How much of one item was sold, by source and date. */
export interface UpcQuantities extends PortalReply {
  upcDesc?: string | null;
  /** Each source is followed by ";". So is each date below, whose parts are joined by "_". */
  upcQtySourceStr?: string | null;
  upcQtyDateStr?: string | null;
  /** "Store_12_24_2025=7" */
  upcQtyArray?: string[] | null;
}

export interface QuantitySeries {
  source: string;
  color: string;
  values: number[];
}

const COLORS = ['var(--accent)', 'var(--green)', 'var(--orange)', 'var(--red)', 'var(--grey)'];

/** One series for each source. Days without sales count 0. */
export function quantitySeries(reply: UpcQuantities): QuantitySeries[] {
  const quantities = new Map(
    (reply.upcQtyArray ?? []).map((entry) => {
      const end = entry.lastIndexOf('=');
      return [entry.slice(0, end).trim(), numberIn(entry.slice(end + 1))];
    }),
  );
  const dates = datesOf(reply);
  return piecesOf(reply.upcQtySourceStr).map((source, index) => ({
    source,
    color: COLORS[index % COLORS.length],
    values: dates.map((date) => quantities.get(`${source}_${date}`) ?? 0),
  }));
}

export function quantityDates(reply: UpcQuantities): string[] {
  return datesOf(reply).map((date) => date.replaceAll('_', '/'));
}

/** In text order, but by year first: where the year comes last, January would precede the December before it. */
function datesOf({ upcQtyDateStr }: UpcQuantities): string[] {
  const yearOf = (date: string) => Number(/_(\d{4})$/.exec(date)?.[1] ?? 0);
  return piecesOf(upcQtyDateStr).sort((one, other) => yearOf(one) - yearOf(other));
}

export function quantityOption(reply: UpcQuantities, type: 'line' | 'bar'): EChartsOption {
  return {
    grid: { top: 12, right: 8, bottom: 0, left: 0 },
    tooltip: { trigger: 'axis' },
    xAxis: { type: 'category', boundaryGap: type === 'bar', data: quantityDates(reply) },
    yAxis: { type: 'value' },
    series: quantitySeries(reply).map(({ source, color, values }) => ({
      type,
      name: source,
      color,
      data: values,
      barMaxWidth: 20,
      ...(type === 'line' && { areaStyle: { opacity: 0.2 } }),
    })),
  };
}
