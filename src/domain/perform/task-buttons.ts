/*
 * Turns the permission flags in a task's `buttonView` into what its screen offers: footer buttons,
 * menu actions and documents. The actions and documents come from constant tables that are
 * filtered by flag, so their order on the screen is the order in the tables. The helpers about
 * answers build on `footerButtons`, which falls back to fixed permissions when a task has no
 * `buttonView`. The functions keep no state and leave the task unchanged; the one for offline
 * completion returns a new set of flags.
 */
import type { ButtonView, TaskAction, TaskData } from '@app/domain/tasks/task-data';
import { TaskRequestType } from '@app/domain/tasks/task-request';

export interface FooterButtons {
  /**
   * Depends on the task's `hasBarcodeScan`, not on a permission, so it says nothing about whether
   * answers can be saved.
   */
  scan: boolean;
  percentage: boolean;
  save: boolean;
  sign: boolean;
  complete: boolean;
  claim: boolean;
}

export interface ActionRow {
  flag: TaskAction;
  label: string;
  kind:
    | 'feedBack'
    | 'review'
    | 'reassign'
    | 'escalateAll'
    | 'request'
    | 'abandon'
    | 'abandonCode'
    | 'misassign'
    | 'release';
  /** Whether the action applies to all occurrences of the task. */
  all?: boolean;
  /** The title of the page that the action opens. */
  title?: string;
  /**
   * Set only for rows of kind `request`, which `request` builds.
   */
  requestType?: number;
}

export interface TaskDocument {
  label: string;
  url: string;
  isWebLink: boolean;
}

/** The buttons of a "light" task, for which the portal sends no permissions. */
const LIGHT_TASK: ButtonView = { showSave: true, showSubmit: true };

/**
 * Any one of these flags is enough for the complete button.
 */
const COMPLETING: readonly TaskAction[] = [
  'showSubmit',
  'showSubmit24',
  'showSubmitSingle',
  'showNext',
  'showNext24',
];

/** The actions that are no longer available once a task was completed offline. */
const CLEARED_OFFLINE: readonly TaskAction[] = [
  ...(['showClaim', 'showRelease', 'showSavePercentage', 'showSave24', 'showSave'] as const),
  ...(['showSubmitSign', 'showSubmit24', 'showSubmit', 'showSubmitSingle'] as const),
  ...(['showFeedback', 'showReview', 'showRequestEscalate', 'showEscalate'] as const),
  ...(['showAbandon', 'showAbandonCode', 'showRequestAbandon'] as const),
  ...(['showAbandonAll', 'showAbandonCodeAll', 'showRequestAbandonAll'] as const),
  ...(['showMisassign', 'showRequestMisassign', 'showQRImageButton'] as const),
];

/**
 * Several rows share these labels on purpose: `offeredActions` compares them to find rows that
 * would read the same. They must stand above `ACTIONS`, which reads them while the module loads.
 */
const REASSIGN = 'task.taskQuestionList.btnReassign';
const REASSIGN_ALL = 'task.taskQuestionList.btnReassignAll';
const ABANDON = 'task.taskQuestionList.btnAbandon';
const ABANDON_ALL = 'task.taskQuestionList.btnAbandonAll';
const MISASSIGN = 'task.taskQuestionList.btnMisassign';

/**
 * One flag can offer two rows: `showRequestEscalate` and `showRequestAbandon` each stand for a
 * request for one occurrence and one for all. Where rows with the same label can appear together,
 * at least one needs a `title` to be told apart.
 */
const ACTIONS: readonly ActionRow[] = [
  { flag: 'showFeedback', label: 'task.taskQuestionList.btnFeedback', kind: 'feedBack' },
  { flag: 'showReview', label: 'task.taskQuestionList.btnReview', kind: 'review' },
  { flag: 'showEscalate', label: REASSIGN, kind: 'reassign' },
  request(
    'showRequestEscalate',
    REASSIGN,
    'REASSIGN',
    'task.taskQuestionList.titleReassignRequest',
  ),
  request(
    'showRequestEscalate',
    REASSIGN_ALL,
    'REASSIGN_ALL',
    'task.taskQuestionList.titleReassignAllRequest',
  ),
  { flag: 'showEscalateAll', label: REASSIGN_ALL, kind: 'escalateAll' },
  { flag: 'showAbandon', label: ABANDON, kind: 'abandon' },
  {
    flag: 'showAbandonCode',
    label: ABANDON,
    kind: 'abandonCode',
    title: 'task.taskQuestionList.titleAbandon',
  },
  request('showRequestAbandon', ABANDON, 'ABANDON', 'task.taskQuestionList.titleAbandonRequest'),
  { flag: 'showAbandonAll', label: ABANDON_ALL, kind: 'abandon', all: true },
  {
    flag: 'showAbandonCodeAll',
    label: ABANDON_ALL,
    kind: 'abandonCode',
    all: true,
    title: 'task.taskQuestionList.titleAbandonAll',
  },
  request(
    'showRequestAbandon',
    ABANDON_ALL,
    'ABANDON_ALL',
    'task.taskQuestionList.titleAbandonAllRequest',
  ),
  { flag: 'showMisassign', label: MISASSIGN, kind: 'misassign' },
  request(
    'showRequestMisassign',
    MISASSIGN,
    'MISASSIGN',
    'task.taskQuestionList.titleMisassignRequest',
  ),
  { flag: 'showRelease', label: 'task.taskQuestionList.Release', kind: 'release' },
];

/**
 * Each entry holds the permission, the task field with the address, and the label. `as const`
 * keeps the names as literal types, so that they can index the task and its `buttonView`.
 */
const DOCUMENTS = [
  ['showDocument', 'documentation', 'task.taskQuestionList.Documentation'],
  ['showEhelp', 'eHelp', 'task.taskQuestionList.eHelp'],
  ['showVS', 'visualSheet', 'task.taskQuestionList.vSheet'],
  ['showWebLink', 'webLink', 'task.taskQuestionList.webLink'],
] as const;

export function footerButtons({ buttonView, hasBarcodeScan }: TaskData): FooterButtons {
  // Only a missing `buttonView` gets the defaults. An empty one is an answer too, and allows
  // nothing.
  const allowed = buttonView ?? LIGHT_TASK;
  return {
    scan: !!hasBarcodeScan,
    percentage: !!allowed.showSavePercentage,
    save: !!(allowed.showSave || allowed.showSave24),
    sign: !!allowed.showSubmitSign,
    complete: COMPLETING.some((flag) => allowed[flag]),
    claim: !!allowed.showClaim,
  };
}

/** Whether this user may save the answers. */
export function savesAnswers(task: TaskData): boolean {
  // Claiming and scanning are left out, since neither of them sends answers.
  const { percentage, save, sign, complete } = footerButtons(task);
  return percentage || save || sign || complete;
}

/** Whether the answers can reach the portal, either now or after the task is claimed. */
export function takesAnswers(task: TaskData): boolean {
  return savesAnswers(task) || footerButtons(task).claim;
}

export interface ButtonContext {
  viewOnly?: boolean;
  fromTemplate?: boolean;
  fromMme?: boolean;
  /** False on the history and the resources of a sensor. */
  showsQuestions: boolean;
}

/** Whether buttons and menus are shown. A task that can be released has them in more places. */
export function showsButtons(
  { buttonView, launchTask }: TaskData,
  context: ButtonContext,
): boolean {
  // These two hide everything, even for a task that can be released.
  if (context.viewOnly || context.fromTemplate) return false;
  // With `launchTask` set, only a release brings the buttons. Without it, showing the questions is
  // enough, also when `fromMme` rules out the release: `{ showRelease: true }` with `fromMme` and
  // questions still gives true.
  return (!context.fromMme && !!buttonView?.showRelease) || (!launchTask && context.showsQuestions);
}

/** The available actions. Two requests with the same label are shown with their titles instead. */
export function offeredActions({ buttonView }: TaskData): ActionRow[] {
  // The permission for all occurrences follows `showEscalate` unless it was sent itself. The
  // spread must come last, so that a `showEscalateAll: false` from the portal wins over the
  // default.
  const allowed = { showEscalateAll: buttonView?.showEscalate, ...buttonView };
  const rows = ACTIONS.filter(({ flag }) => allowed[flag]);
  return rows.map((row) => {
    // Looks only among the offered rows, with their original labels, so replacing one label does
    // not affect the check of the next. With `showMisassign` and `showRequestMisassign`, the first
    // row has no title and keeps `btnMisassign`, while the request becomes
    // `titleMisassignRequest`.
    const hasTwin = rows.some((other) => other !== row && other.label === row.label);
    // Copies the row, because the rows of `ACTIONS` are shared by all tasks.
    return hasTwin && row.title ? { ...row, label: row.title } : row;
  });
}

export function offeredDocuments(task: TaskData): TaskDocument[] {
  return DOCUMENTS.flatMap(([flag, field, label]) => {
    const url = task[field];
    // A document needs both its permission and an address; `flatMap` drops the entry when either
    // is missing.
    return task.buttonView?.[flag] && url ? [{ label, url, isWebLink: field === 'webLink' }] : [];
  });
}

export function buttonsAfterOfflineComplete({ buttonView }: TaskData): ButtonView {
  // Flags outside the list, such as those of the documents, keep their values. Since the result is
  // never undefined, a light task does not fall back to its default buttons afterwards.
  return { ...buttonView, ...Object.fromEntries(CLEARED_OFFLINE.map((flag) => [flag, false])) };
}

/**
 * A function declaration, since `ACTIONS` calls it further up while the module loads.
 */
function request(
  flag: TaskAction,
  label: string,
  type: keyof typeof TaskRequestType,
  title: string,
): ActionRow {
  return { flag, label, kind: 'request', title, requestType: TaskRequestType[type] };
}
