import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { TaskReceiver } from './feedback';

/** A review of a performed task, new or one of the earlier ones. */
export interface TaskReviewData extends PortalReply {
  credential?: Credential;
  title?: string | null;
  dueInHours?: number | string | null;
  receiverList?: TaskReceiver[] | null;
  items?: TaskReviewItem[] | null;
  totalReview?: number | null;
  /** Which of the earlier reviews this is, from 0. */
  index?: number | null;
  pageTitle?: string | null;
}

export interface TaskReviewItem {
  /** The displayed label. */
  idString: string;
  name: string;
  /** The answer, in an earlier review. */
  description?: string | null;
}
