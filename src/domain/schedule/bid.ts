import { isValidDate, parseDateTime } from '@app/common/dates/reading';
import { textOf } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import { type OffsetTool, timesForSending } from './quarter-hours';
import type { BidPost } from './schedule';

/** An open shift, with the user's bid on it where there is one. */
export interface BidDetail extends PortalReply {
  credential?: Credential;
  mcurBidPost?: PostedShift | null;
  mrequest?: BidRequest | null;
  requestLogList?: { msgTime?: string; content?: string }[] | null;
  startOffsetTool?: OffsetTool | null;
  endOffsetTool?: OffsetTool | null;
  isRequireEmployeeAck?: boolean | string;
  employeeAckText?: string | null;
}

export interface PostedShift extends Partial<BidPost> {
  /** "Sat 05/18/2024 09:00 AM" */
  scheduleStartTimeStr?: string;
  scheduleEndTimeStr?: string;
  shiftDurationStr?: string;
  scheduleOrgName?: string;
  ejcName?: string;
  /** "Fri 05/17 09:00 AM", without a year. */
  postedTimeStr?: string;
  /** The deadline for bids. */
  endTimeStr?: string;
  isPartialString?: string;
  transientBidStartDateTimeStr?: string;
  transientBidEndDateTimeStr?: string;
}

type Step = 'cancelled' | 'process';
type StepField = 'DateStr' | 'AssociateName' | 'OrgName' | 'EjcName';

export interface BidRequest extends Partial<Record<`${Step}${StepField}`, string | null>> {
  requestId?: number | null;
  canDelete?: boolean;
  submitDateStr?: string | null;
  associateName?: string;
  orgName?: string;
  positionName?: string;
  /** "P" pending, "C" canceled, all else is decided. */
  requestStatusCode?: string;
  requestStatusDesc?: string;
  transientPendingTime?: string;
  reasonDesc?: string;
  actionDate?: string;
}

/** The date in a text such as "Sat 05/18/2024 09:00 AM". */
export function datePart(text?: string | null): string {
  if (!text) return '';
  return (text.length >= 5 && text.split(' ')[1]) || text;
}

/** The time in a text such as "Sat 05/18/2024 09:00 AM". */
export function timePart(text?: string | null): string {
  if (!text) return '';
  return text.split('/')[2]?.slice(5) || text;
}

/** The date on which a shift was posted. The text has no year, and a date in the future must be from last year. */
export function postingDate(postedTimeStr?: string | null, now = new Date()): Date | undefined {
  const [, day, ...time] = textOf(postedTimeStr).split(' ');
  const dates = [now.getFullYear(), now.getFullYear() - 1]
    .map((year) => parseDateTime(`${day}/${year} ${time.join(' ')}`))
    .filter(isValidDate);
  // The store's clock may be hours ahead of the device's.
  const tomorrow = now.getTime() + 86_400_000;
  return day ? dates.find((date) => date.getTime() <= tomorrow) : undefined;
}

/** Who canceled or decided the bid, and when. */
export function closingSteps(bid: BidRequest) {
  const status = bid.requestStatusCode;
  const steps: Step[] = status === 'C' ? ['cancelled', 'process'] : ['process'];
  return (status === 'P' ? [] : steps)
    .filter((step) => bid[`${step}DateStr`])
    .map((step) => ({
      date: bid[`${step}DateStr`],
      name: bid[`${step}AssociateName`],
      org: bid[`${step}OrgName`],
      job: bid[`${step}EjcName`],
    }));
}

export function bidForSending(detail: BidDetail, credential: Credential): BidDetail {
  return { ...timesForSending(detail), credential };
}
