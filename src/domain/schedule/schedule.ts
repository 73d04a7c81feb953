import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** Weeks from the requested one on, each with seven days that begin on the user's first weekday. */
export type Weeks<Entry> = (Entry[] | null)[][];

/** A segment of a shift. All segments of a shift are next to each other in their day. */
export interface ScheduleItem {
  /** The shift that the segment belongs to; entries without one cannot be opened. */
  masterScheduleGroupId?: number | string | null;
  /** 1 work, 2 a break or meal. */
  modelType?: number | string;
  /** Net minutes of work. */
  schDurationMins?: number | null;
  /** Times of day such as "9:00 AM". */
  startTime: string;
  endTime: string;
  /** Whether the segment is paid leave. */
  isBenefit?: boolean;
  /** Whether the segment belongs to a colleague who shares their schedule. */
  isShared?: boolean;
  associateId?: number;
  associateName?: string;
  canSwapMasterBySelf?: boolean;
  canReplaceMasterBySelf?: boolean;
  canSurrenderMasterSelf?: boolean;
  /** An amount with "$". */
  costDollarStr?: string;
  orgName?: string;
  storeName?: string;
  storeNameOnly?: string;
  orgTypeName?: string;
  easJobCodeName?: string;
  payTypeShowName?: string;
}

/** An open shift that associates may bid on. */
export interface BidPost {
  bidPostId: number;
  /** "9:00 AM - 5:30 PM" */
  schTimeStr: string;
  /** The net length as the portal writes it. */
  schDurationStr?: string;
  isShowNewBidRequest?: boolean;
  orgName?: string;
  storeName?: string;
  storeNameOnly?: string;
  orgTypeName?: string;
  costDollarStr?: string;
  payTypeShowName?: string;
  isPremiumPay?: boolean;
  distanceShowStr?: string;
  distanceStr?: string;
  storeDistanceStr?: string;
  mileageStr?: string;
}

/** The associate's own schedule, with the open shifts of the same weeks. */
export interface EssScheduleData extends PortalReply {
  credential?: Credential;
  multiWeeklyIntegratedList?: Weeks<ScheduleItem> | null;
  multiWeeklyEasBbBidPost?: Weeks<BidPost> | null;
  /** The open shifts by day. If there are any, they are used instead of `multiWeeklyEasBbBidPost`. */
  allEasBbBidPostList?: Record<string, BidPost[] | null> | null;
  /** The colleagues who share their schedule, those who can be selected, and the selected ones. */
  sharedItems?: Choice[];
  sharedHrIds?: (number | string)[];
  selectedSharedHrIds?: (number | string)[] | '' | null;
  /** Colleagues who see the associate's schedule. */
  sharedToItems?: Choice[];
  deleteSharedHrId?: number | string;
}

/** A single week for the classic home page. */
export interface WeekScheduleData extends PortalReply {
  selectWeekFirstDayStr?: string;
  weeklyScheduleInfo?: Weeks<ScheduleItem>[number] | null;
  weeklyEasBbBidPost?: Weeks<BidPost>[number] | null;
}

/** Asks a colleague to share their schedule. */
export interface ShareRequestData extends PortalReply {
  credential?: Credential;
  /** The colleagues who can be asked. */
  associateItems?: Choice[] | null;
  selectedHrId?: Choice['value'];
}
