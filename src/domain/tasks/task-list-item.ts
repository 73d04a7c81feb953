import type { OfflineTaskEntry } from './offline-list';

/** A task as a card of the lists, the clipboard and the home page. */
export interface TaskListItem {
  id?: number | null;
  /** The task's store; above 0 it takes the place of the user's own when the task is opened. */
  focusId?: number | null;
  name?: string | null;
  assignTo?: string | null;
  /** When the task is due and when it starts, as display texts that can end in asterisks. */
  desc?: string | null;
  desc4?: string | null;
  /** The same times in milliseconds. */
  sortDate?: number | null;
  startDateForSort?: number | null;

  /** 0 future, 1 complete, 2 overdue, 3 open, 4 expired, 5 ending, 6 abandoned. */
  newTaskStatusIdV20?: number | string | null;
  newTaskStatusV20?: string | null;
  /** Older portals have their own codes; 2 is a task in progress. */
  newTaskStatusIdV15?: number | string | null;
  newTaskStatusV15?: string | null;
  status?: number | string | null;
  statusLabel?: string | null;

  /** The icon of the task's type without the prefix "v15-", and its color without "#". */
  questionTypeIcon?: string | null;
  questionTypeIconColor?: string | null;
  /** 1 shows a bell on the card. */
  notifiedFlag?: number | string | null;
  /** The estimated time in minutes. */
  actorDuration?: number | string | null;
  lastModifiedBy?: string | null;
  lastModifiedDate?: string | null;

  /** On the clipboard a code for whether the task can be opened; for a report its kind. */
  desc2?: string | null;
  desc3?: string | null;
  desc7?: string | null;
  /** The kind of the task's question list. */
  desc12?: number | string | null;

  viewOnly?: boolean;
  isStar?: boolean;
  isFeedback?: boolean;
  offlineable?: boolean;
  /** The offline copy on this device, which opens instead of the portal's task. */
  offlineTask?: OfflineTaskEntry | null;
}
