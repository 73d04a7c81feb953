/*
 * Turns one time-off request into labelled rows. The place and the days are each joined into one
 * string first, then the rows are built in a fixed order, and those without lines are dropped at
 * the end.
 */
import { formatDateWithFormat } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { monthDayPattern } from '@app/common/locale-formats';
import { text } from '@app/common/text';
import { type RequestRow, row } from './request-rows';
import type { TimeOffRequest } from './time-off';

/** All that the calendar knows of a request for time off. */
export function timeOffRows(request: TimeOffRequest): RequestRow[] {
  const { associateName, orgName, positionName, requestTimeStr } = request;
  // Filtering before the join avoids a stray slash: with only an orgName of "Bakery", the place is
  // just "Bakery".
  const place = [orgName, positionName].filter(Boolean).join(' / ');
  const days = (request.requestDayList ?? []).map(({ dayDateStr, dayHours }) => {
    const day = dayDateStr && formatDateWithFormat(parseDate(dayDateStr), monthDayPattern());
    // Either half may be missing: hours of 8 without a date give "(8)". With neither, the result
    // is an empty string, which is filtered out before the days are joined.
    return [day, dayHours && `(${dayHours})`].filter(Boolean).join(' ');
  });
  return [
    row('supervisor.supRequestList.RequestType', request.requestTypeDesc),
    row('ManageTor.BenefitBalance', request.benefitBlanance),
    row('ManageTor.RequestID', request.requestId),
    row('ManageTor.RequestDays', days.filter(Boolean).join(', ')),
    row('ManageTor.RequestOrgPosition', place),
    row('supervisor.supRequestList.RequestTime', [
      [`${text('ManageTor.By')} ${associateName ?? ''}`, place].filter(Boolean).join(' / '),
      requestTimeStr,
    ]),
    row('supervisor.supRequestView.Actionbydate', request.actionByDateStr),
    row('supervisor.supRequestView.Reasoncode', request.reasonCodeDesc),
    row('message.message.title', request.torRequestMsg),
  ].filter(({ lines }) => lines.length);
}
