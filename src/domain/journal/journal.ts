import { isBlank } from '@app/common/blank';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { JournalDetailNode } from './detail-tree';

export type ViewId = Choice['value'];

/** What the list's record and the filter's have in common. */
export interface JournalViews extends PortalReply {
  credential?: Credential;
  /** The user's saved views. */
  journalViewList?: Choice[] | null;
  /** Null or empty if the rows don't belong to a saved view. */
  selectedLogJournalViewId?: ViewId | null;
}

/** The rows of one view of the journal. */
export interface JournalData extends JournalViews {
  mobileJournalItemList?: JournalItem[] | null;
  /** The row that a request is about, and its comment. */
  selectedJournalItemForReviewManyRowsLogId?: number | null;
  inputValueForReviewJournalItem?: string | null;
  /** The same row in the reply, with its detail. */
  selectedMobileJournalItem?: JournalItem | null;
}

/** The review state of a row, which the portal decides. */
export interface ReviewState {
  reviewed?: boolean;
  showReviewButton?: boolean;
  showReviewInput?: boolean;
  inputValueForReviewJournalItem?: string | null;
  isShowReviewButton?: boolean;
}

/** One logged run of a task. */
export interface JournalItem extends ReviewState {
  detailId: number;
  name?: string | null;
  subType?: string | null;
  orgName?: string | null;
  startTime?: string | null;
  onDemandFlag?: boolean;
  curCountForOnDemand?: number | string | null;
  isExpanded?: boolean;

  /** Whether the entries show their activity. */
  flagDisplayActivity?: boolean;
  flagDisplayUPC?: boolean;
  flagDisplayItemName?: boolean;
  flagDisplayData?: boolean;
  flagDisplayTemp?: boolean;
  flagDisplayEmployee?: boolean;
  flagDisplayTime?: boolean;
  eemQuestionListLogList?: JournalQuestionLogEntry[] | null;

  /** Sent only for the selected row. */
  journalDetailName?: string | null;
  journalDetailReviewInfo?: string | null;
  journalDetailNote?: string | null;
  journalDetailDataList?: JournalDetailNode[] | null;
}

export interface JournalQuestionLogEntry {
  /** The entry is a violation. */
  isExclamation?: boolean;
  /** Still pending. */
  isHourglass?: boolean;
  activity?: string | null;
  upc?: string | null;
  itemName?: string | null;
  result?: string | null;
  temp?: string | null;
  employee?: string | null;
  time?: string | null;
}

const CELLS = [
  ['flagDisplayActivity', 'activity', 'supervisor.journal.Activity'],
  ['flagDisplayUPC', 'upc', 'supervisor.journal.UPC'],
  ['flagDisplayItemName', 'itemName', 'supervisor.journal.ItemName'],
  ['flagDisplayData', 'result', 'supervisor.journal.Result'],
  ['flagDisplayTemp', 'temp', 'supervisor.journal.Temp'],
  ['flagDisplayEmployee', 'employee', 'supervisor.journal.Employee'],
  ['flagDisplayTime', 'time', 'supervisor.journal.Time'],
] as const;

/** The values that each entry of this row shows, with the keys of their labels. */
export function shownCells(item: JournalItem) {
  return CELLS.filter(([flag]) => item[flag]).map(([, field, label]) => ({ field, label }));
}

/** "120", or "120 -3" for the third run on demand. */
export function displayId({ detailId, onDemandFlag, curCountForOnDemand }: JournalItem): string {
  return onDemandFlag ? `${detailId} -${curCountForOnDemand ?? ''}` : String(detailId);
}

export function reviewStateOf(item: JournalItem): ReviewState {
  return {
    reviewed: item.reviewed,
    showReviewButton: item.showReviewButton,
    showReviewInput: item.showReviewInput,
    inputValueForReviewJournalItem: item.inputValueForReviewJournalItem,
    isShowReviewButton: item.isShowReviewButton,
  };
}

/** The user has written a comment and not submitted it. */
export function hasUnsentReview(item: JournalItem): boolean {
  return !!item.showReviewInput && !isBlank(item.inputValueForReviewJournalItem);
}

export const CANCELLED_REVIEW: ReviewState = {
  inputValueForReviewJournalItem: '',
  showReviewInput: false,
  showReviewButton: true,
};

/** The record as a request about one row, with that row's own comment. */
export function aboutRow(data: JournalData, item: JournalItem): JournalData {
  return {
    ...data,
    selectedJournalItemForReviewManyRowsLogId: item.detailId,
    inputValueForReviewJournalItem: item.inputValueForReviewJournalItem ?? '',
  };
}
