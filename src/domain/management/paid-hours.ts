import { isNullOrEmpty, textOf } from '@app/common/records';
import type { RequestedDay } from './request-detail';

/** "7h 30m"; an empty text where the day says nothing about its hours. */
export function paidHoursText({ ptoHours, dayHours, transientDurationStr }: RequestedDay): string {
  const minutes = isNullOrEmpty(ptoHours) ? NaN : Math.round(Number(ptoHours) * 60);
  if (!Number.isNaN(minutes)) {
    const rest = minutes % 60;
    return `${Math.floor(minutes / 60)}h${rest ? ` ${rest}m` : ''}`;
  }
  const duration = textOf(transientDurationStr).trim();
  return textOf(dayHours).trim() || (/^0 hrs$/i.test(duration) ? '' : duration);
}
