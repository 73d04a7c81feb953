export type ValueKind = 'percent' | 'currency' | 'plain';

/** What the app decides about the KPI screens where the portal says nothing. */
export const KPI_SETTINGS = {
  periodIds: ['today', 'yesterday', 'wtd', 'lastWeek', 'mtd', 'custom'],
  compareSeriesIds: ['actual', 'forecast', 'budget', 'lastYear'],
  /** Indicators in percent whose name may not say so. */
  percentIds: ['labor_pct', 'ot_pct', 'oe_performance'],
  currencyIds: ['ahr', 'aiv', 'avg_basket_size', 'contribution', 'labor_cost', 'shrink'],
  /** Indicators whose rise is bad news. */
  costIds: ['labor_cost', 'labor_pct', 'ot_hrs', 'ot_pct', 'shrink'],
  /** Other keys under which the chart of a card may come. */
  chartAliases: {
    sales: ['sales_actual'],
    sales_actual: ['sales'],
    customers: ['customer_count'],
    customer_count: ['customers'],
    hours: ['labor_hours'],
    labor_hours: ['hours'],
  } as Partial<Record<string, string[]>>,
  /** The most decimals of a value below 1,000. */
  decimals: 2,
  /** Significant digits of a value from 1,000 on: 1.25K, 55.9K, 297K. */
  scaledDigits: 3,
  /** Labels on the value axis. */
  tickCount: 6,
  /** The number of points that an hourly chart shows at first. */
  hoursInView: 24,
  hoursPerLabel: 4,
  emptyChart: {
    categories: ['6a', '9a', '12p', '3p', '6p', '9p'],
    scale: { min: 0, max: 50_000, interval: 10_000 },
  },
};
