import { isNullOrEmpty, textOf } from '@app/common/records';
import type { RequestedDay } from './request-detail';

/** The paid hours of a day as "7h 30m", or an empty text if none are given. */
export function paidHoursText({ ptoHours, dayHours, transientDurationStr }: RequestedDay): string {
  const minutes = isNullOrEmpty(ptoHours) ? NaN : Math.round(Number(ptoHours) * 60);
  if (!Number.isNaN(minutes)) {
    const rest = minutes % 60;
    return `${Math.floor(minutes / 60)}h${rest ? ` ${rest}m` : ''}`;
  }
  const duration = textOf(transientDurationStr).trim();
  return textOf(dayHours).trim() || (/^0 hrs$/i.test(duration) ? '' : duration);
}
