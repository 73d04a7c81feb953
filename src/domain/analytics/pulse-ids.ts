/** Week, period, quarter and year to date. */
export const PULSE_PERIOD_IDS = ['wtd', 'ptd', 'qtd', 'ytd'];

/**
 * pulseChoices offers these, in this order, when the reply brings no levels; defaultPulseFilter
 * starts on the last one.
 */
export const PULSE_STORE_LEVELS = ['chain', 'banner', 'division', 'store'];

export const PULSE_METRIC_IDS = [
  ...['sales_actual', 'items', 'customer_count', 'labor_pct', 'ahr', 'avg_items_per_basket'],
  ...['avg_basket_size', 'oe_performance', 'aiv', 'hours', 'ot_hrs', 'ot_pct', 'ebt_sales'],
];
