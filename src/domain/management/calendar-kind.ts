import { RequestTypeCode } from '@app/domain/requests/request-list';
import type { ShownType } from './request-detail';

/** What a request shows on a calendar, if anything. */
export type CalendarKind = 'availability' | 'timeOff' | 'paid' | 'none';

/** Companies can define request types of their own, which are recognized only by their names. */
export function calendarKind({ id, name }: ShownType): CalendarKind {
  if (id === RequestTypeCode.Availability || /availability/i.test(name)) return 'availability';
  if (id === RequestTypeCode.PTO || /vacation|pto/i.test(name)) return 'paid';
  return id === RequestTypeCode.TimeOff || /time off/i.test(name) ? 'timeOff' : 'none';
}
