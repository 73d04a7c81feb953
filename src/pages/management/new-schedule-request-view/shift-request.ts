/*
 * Turns a request and its detail into labelled rows, taking each value from the first source that
 * has one and dropping rows without lines.
 */
import type { EasRequest, RequestDetail } from '@app/domain/management/request-detail';
import { type RequestRow, row } from '@app/domain/management/request-rows';
import { timePart } from '@app/domain/schedule/bid';
import { timeRange } from '@app/domain/schedule/shift-lines';

/** What the shifts themselves do not tell: which hours are given up, why, and until when it can be decided. */
export function shiftRequestRows(request: EasRequest, detail: RequestDetail): RequestRow[] {
  // Either part can be absent, hence the optional chaining below.
  const { mEasReplaceShiftRequest: exchange, mSurrenderRequest: surrender } = detail;
  const start = surrender?.surrenderStartTimeStr;
  const end = surrender?.surrenderEndTimeStr;
  const reasons = [surrender?.taReasonCodeName, surrender?.reasonDesc];
  // The surrender's reasons come before the request's own; empty texts are skipped.
  const reason = [...reasons, request.reasonDesc, request.reasonCodeDesc].find(Boolean);
  const lastMessage = request.transientRequestLogList?.at(-1);
  // Once the log has an entry, its last one counts even if empty; `request.message` serves an
  // absent or empty log.
  const message = lastMessage ? lastMessage.content : request.message;
  const actionBy = request.actionByDateStr || exchange?.mEasReqeust?.actionByDateStr;
  return [
    row('supervisor.supRequestView.StartEnd', timeRange(timePart(start), timePart(end))),
    row('schedule.newSurrenderRequest.Reason', reason),
    row('schedule.Message', surrender?.postMessage || message),
    row('supervisor.supRequestView.Actionbydate', actionBy, 'datetimewithweek'),
  ].filter(({ lines }) => lines.length);
}
