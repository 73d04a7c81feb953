import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { PostedShift } from '@app/domain/schedule/bid';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import type { Credential } from '@app/domain/session/credential';

/** An open shift as the supervisors' lists have it. */
export interface PostWithBids extends PostedShift {
  id?: number;
  bidNum?: number;
  isActive?: boolean;
  /** "Sat 05/18 09:00 AM - 05:30 PM" */
  scheduleStartEndTimeStr?: string;
  scheduleStartFullDateStr?: string;
}

export interface Bidder {
  bidSubmitId?: number;
  hrName?: string;
  selectable?: boolean;
  /** 7 and 8 mark the bidders who get a badge with this text. */
  indivType?: number | string;
  flagByIndivType?: string;
  /** Until when the bidder would work. */
  bidSubmitEndOffsetStr?: string;
  violationList?: ScheduleViolation[] | null;
}

/** An open shift with its bids. It is sent back whole with the decision. */
export interface BidRequestDetail extends PortalReply {
  credential?: Credential;
  mEasBbBidPost?: PostWithBids | null;
  associateSelectorList?: Bidder[] | null;
  /** The id of the chosen bid, as text. */
  selectedBidSubmitId?: string | null;
  /** A system process has locked the schedules. */
  showLockMsg?: boolean;
  showApproveAndDeny?: boolean;
  canApprove?: boolean;
  canDeny?: boolean;
}
