import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** Weeks from the one that was asked for, each with its seven days from the user's first weekday on. */
export type Weeks<Entry> = (Entry[] | null)[][];

/** One segment of a shift. The segments of a shift stand next to each other in their day. */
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
  /** Paid leave. */
  isBenefit?: boolean;
  /** From a colleague who shares their schedule. */
  isShared?: boolean;
  associateId?: number;
  associateName?: string;
  canSwapMasterBySelf?: boolean;
  canReplaceMasterBySelf?: boolean;
  canSurrenderMasterSelf?: boolean;
  /** "$" and a decimal amount. */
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
  /** The same open shifts by the text of their day; it counts where it has any. */
  allEasBbBidPostList?: Record<string, BidPost[] | null> | null;
  /** Colleagues whose schedules the associate can see, those of them on offer, and those chosen. */
  sharedItems?: Choice[];
  sharedHrIds?: (number | string)[];
  selectedSharedHrIds?: (number | string)[] | '' | null;
  /** Colleagues who see the associate's schedule. */
  sharedToItems?: Choice[];
  deleteSharedHrId?: number | string;
}

/** One week alone, as the classic home shows it. */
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
