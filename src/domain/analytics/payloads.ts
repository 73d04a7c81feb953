import type { PortalReply } from '@app/domain/portal/portal-reply';

export interface AnalyticsOption {
  id: string;
  label: string;
}

/** The choices that the figures of a dashboard are for, and those on offer. Dates are display texts. */
export interface AnalyticsReply extends PortalReply {
  periodIds?: string[] | null;
  orgOptions?: AnalyticsOption[] | null;
  /** The departments on offer. */
  orgTypeOptions?: AnalyticsOption[] | null;
  showOrgSelector?: boolean | null;
  showOrgTypeSelector?: boolean | null;
  selectedPeriodId?: string | null;
  selectedOrgCode?: string | null;
  selectedOrgType?: string | null;
  orgTypeLabel?: string | null;
  dateRangeStart?: string | null;
  dateRangeEnd?: string | null;
}

export interface KpiCard {
  id: string;
  label?: string | null;
  scenario1Value?: number | string | null;
  scenario2Value?: number | string | null;
}

export interface KpiMetricChart {
  /** Days, or the hours of one day. */
  categories?: string[] | null;
  /** The values of each compare series, one for each category. */
  series?: Partial<Record<string, (number | null)[] | null>> | null;
}

export interface KpiPayload extends AnalyticsReply {
  kpiCards?: KpiCard[] | null;
  metricCharts?: Partial<Record<string, KpiMetricChart | null>> | null;
  compareSeriesIds?: string[] | null;
  selectedCompareLeftId?: string | null;
  selectedCompareRightId?: string | null;
  selectedChartMetricId?: string | null;
  orgLabel?: string | null;
}

export interface PulseBar {
  year: number;
  value: number;
  valueLabel?: string | null;
}

export interface Trend {
  percent: number;
  /** "up", "down" or "flat". */
  direction: string;
}

export interface PulseMetricChart {
  bars?: PulseBar[] | null;
  /** "percent", "number", or anything else for money. */
  valueFormat?: string | null;
  trend?: Trend | null;
}

export interface PulsePayload extends AnalyticsReply {
  metricIds?: string[] | null;
  metricCharts?: Partial<Record<string, PulseMetricChart | null>> | null;
  storeLevelOptions?: AnalyticsOption[] | null;
  subOrgTypeOptions?: AnalyticsOption[] | null;
  showStoreLevelSelector?: boolean | null;
  showSubOrgTypeSelector?: boolean | null;
  selectedStoreLevel?: string | null;
  selectedSubOrgType?: string | null;
  notificationCount?: number | null;
}
