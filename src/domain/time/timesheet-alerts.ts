import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The employees of a store, grouped by the problem with their punches. */
export interface TaAlertData extends PortalReply {
  rootItems?: { displayName: string; subItems?: AlertedEmployee[] | null }[] | null;
}

export interface AlertedEmployee {
  associateId: number;
  displayName: string;
}

/** Two lists as text, in which ";" follows each entry. */
export interface TaChartData {
  dataType?: string | null;
  data?: string | null;
}

export function hoursByPayType(
  chart: TaChartData | null | undefined,
): { name: string; hours: number }[] {
  const entries = (list?: string | null) => (list ? list.replace(/;$/, '').split(';') : []);
  const hours = entries(chart?.data);
  return entries(chart?.dataType).map((name, index) => ({
    name,
    hours: Number(hours[index]) || 0,
  }));
}
