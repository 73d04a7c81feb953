/*
 * Holds the table of further actions on a task and picks those that the task's flags allow. The
 * picked entries keep the order of the table, and each carries its page, its label and a function
 * that hands the shown task to TaskSidePages. Entries that send a request are built by asked, as
 * they differ only in flag, type and label.
 */
import type { ButtonView, TaskAction } from '@app/domain/tasks/task-data';
import { TaskRequestType } from '@app/domain/tasks/task-request';
import type { ShownTask, TaskSidePages } from '@app/providers/tasks/task-side-pages';

interface Action {
  /** The portal allows the action by this flag. */
  flag: TaskAction;
  /**
   * The perform page leaves the entry out if hasPage does not find this page in the router.
   */
  page: string;
  labelKey: string;
  run: (pages: TaskSidePages, shown: ShownTask) => Promise<void>;
}

/** What else can be done about a task than to perform it. */
const ACTIONS: readonly Action[] = [
  {
    flag: 'showFeedback',
    page: 'task-message',
    labelKey: 'task.taskQuestionList.btnFeedback',
    run: (pages, shown) => pages.feedBack(shown),
  },
  {
    flag: 'showReview',
    page: 'task-review',
    labelKey: 'task.taskQuestionList.btnReview',
    run: (pages, shown) => pages.reviewTask(shown),
  },
  {
    flag: 'showEscalate',
    page: 'task-escalate',
    labelKey: 'task.taskQuestionList.btnReassign',
    run: (pages, shown) => pages.initEscalate(shown, false),
  },
  {
    flag: 'showEscalateAll',
    page: 'task-escalate',
    labelKey: 'task.taskQuestionList.btnReassignAll',
    run: (pages, shown) => pages.initEscalate(shown, true),
  },
  {
    flag: 'showMisassign',
    page: 'misassign',
    labelKey: 'task.taskQuestionList.btnMisassign',
    run: (pages, shown) => pages.gotoMisassignPage(shown),
  },
  asked(
    'showRequestEscalate',
    TaskRequestType.REASSIGN,
    'task.taskQuestionList.titleReassignRequest',
  ),
  asked(
    'showRequestEscalate',
    TaskRequestType.REASSIGN_ALL,
    'task.taskQuestionList.titleReassignAllRequest',
  ),
  asked('showRequestAbandon', TaskRequestType.ABANDON, 'task.taskQuestionList.titleAbandonRequest'),
  asked(
    'showRequestAbandon',
    TaskRequestType.ABANDON_ALL,
    'task.taskQuestionList.titleAbandonAllRequest',
  ),
  asked(
    'showRequestMisassign',
    TaskRequestType.MISASSIGN,
    'task.taskQuestionList.titleMisassignRequest',
  ),
];

/**
 * Null or undefined flags give an empty list. One flag can offer two entries: showRequestAbandon
 * alone brings both the request to abandon and the one to abandon all.
 */
export function offeredActions(allowed: ButtonView | null | undefined): Action[] {
  return ACTIONS.filter(({ flag }) => allowed?.[flag]);
}

/** A request to somebody who may do it. */
function asked(flag: TaskAction, type: number, labelKey: string): Action {
  // This has to stay a function declaration: the table above calls it while the module loads, when
  // a const would not be set yet.
  return {
    flag,
    page: 'task-request',
    labelKey,
    run: (pages, shown) => pages.initTaskRequest(shown, type, labelKey),
  };
}
