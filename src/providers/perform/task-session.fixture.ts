import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { aGroup, aQuestion } from '@app/domain/perform/questions.fixture';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import type { ParametersOf } from '@app/providers/navigation/page-contracts';
import { Pages } from '@app/providers/navigation/pages';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { type SaveResult, TaskRepository } from '@app/providers/tasks/task-repository';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentUploads } from './attachment-uploads';
import { OpenTask } from './open-task';
import { TaskActions } from './task-actions';
import { TaskChain } from './task-chain';
import { TaskSaver } from './task-saver';
import { provideTaskSession, TaskSession } from './task-session';

@Component({ selector: 'app-session-page', template: '', providers: [provideTaskSession()] })
class SessionPage {
  readonly actions = inject(TaskActions);
  readonly chain = inject(TaskChain);
  readonly open = inject(OpenTask);
  readonly saver = inject(TaskSaver);
  readonly session = inject(TaskSession);
}

/** A task with one typed question, which can raise a task. */
export function aTask(
  nodeDetailId: number | null,
  more: TaskData = {},
  question: QuestionLog = {},
): TaskData {
  return {
    nodeId: nodeDetailId && nodeDetailId + 100,
    nodeDetailId,
    nodeStatus: 2,
    taskName: `Task ${nodeDetailId}`,
    buttonView: { showSave: true, showSubmit: true },
    rootQuestionLog: aGroup([
      aQuestion(Format.INPUT, { questionId: 1, triggeredTaskList: [], ...question }),
    ]),
    ...more,
  };
}

export function questionOf(task: TaskData | undefined): QuestionLog {
  return task?.rootQuestionLog?.subQuestionLogList?.[0] ?? {};
}

export function setOffline(isOffline: boolean): void {
  UiTool.connected = UiTool.isWIFI = !isOffline;
}

/** Lets everything run that waits for no timer. The tests fake the clock. */
export async function settle(ms = 0): Promise<void> {
  await vi.advanceTimersByTimeAsync(ms);
}

/** A task page without its view, between a portal that agrees to everything and a device that stores everything. */
export async function openSession(
  parameters: ParametersOf<'task-question-list-v30'>,
  {
    configuration = {},
    waiting,
  }: { configuration?: Record<string, string>; waiting?: TaskData } = {},
) {
  const saving = {
    findKept: vi.fn(async () => waiting && { entry: { nodeDetailId: 1 }, task: waiting, text: '' }),
    save: vi.fn(async (task: TaskData): Promise<SaveResult> => {
      if (!UiTool.isWIFI) return { outcome: 'kept' };
      return {
        outcome: 'saved',
        task: { ...structuredClone(task), nodeStatus: task.doneFlag ? 1 : 2 },
      };
    }),
    isOutdated: vi.fn(() => false),
    keep: vi.fn(async (_task: TaskData) => true),
    keepDraft: vi.fn(async (_task: TaskData) => true),
    rememberPortalAnswers: vi.fn(),
    rememberSentAnswers: vi.fn(),
    findWaiting: vi.fn(async () => waiting),
    drop: vi.fn(),
  };
  const portal = {
    findTask: vi.fn(async ({ paramLong2 }: { paramLong2: number }) => aTask(paramLong2)),
    triggerTask: vi.fn(),
    enterNumericAndCalculate: vi.fn(),
    claimTask: vi.fn(() => new Promise<TaskData>(() => undefined)),
    abandonTask: vi.fn(async () => ({})),
    releaseTask: vi.fn(async () => ({})),
    getTimeToNodeExpired: vi.fn(async (): Promise<unknown> => 24 * 3_600_000),
  };
  const ui = {
    toast: vi.fn(),
    showToast: vi.fn(),
    warn: vi.fn(),
    showError: vi.fn(),
    showAlert: vi.fn(),
    showLoading: vi.fn(),
    hideLoadingOf: vi.fn(),
    menu: vi.fn(),
    hasOpenOverlay: vi.fn(() => false),
    confirm: vi.fn(async () => true),
    /** The user takes the first answer. */
    ask: vi.fn(async ({ answers }: { answers: object; signal?: AbortSignal }) =>
      Object.keys(answers).at(0),
    ),
  };
  const upload = vi.fn(async () => true);
  const close = vi.fn(async () => undefined);
  const queryData = { associateId: 1, focusId: 1 };
  const pages = {
    pageOf: () => ({ parameters: { queryData, ...parameters }, close }),
    open: vi.fn(),
    leave: async () => {
      if (await TestBed.inject(Unsaved).confirmDiscard()) await close();
    },
    loadAndOpen: vi.fn(async (): Promise<unknown> => undefined),
    loadFor: (_: string, request: () => Promise<unknown>) => TestBed.inject(Portal).call(request),
  };
  const appData = {
    get: (key: string, whenAbsent?: string) => configuration[key] ?? whenAbsent,
    getBoolean: (key: string, whenAbsent = false) =>
      key in configuration ? configuration[key] === 'true' : whenAbsent,
    getNumber: (key: string, whenAbsent: number) => Number(configuration[key] ?? whenAbsent),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: ActivatedRoute, useValue: { snapshot: { paramMap: convertToParamMap({}) } } },
      { provide: AppDataService, useValue: appData },
      { provide: AttachmentUploads, useValue: { upload } },
      { provide: AttachmentViewer, useValue: {} },
      { provide: LogService, useValue: { logToLocal: vi.fn() } },
      { provide: Pages, useValue: pages },
      { provide: TaskRepository, useValue: saving },
      { provide: TaskService, useValue: portal },
      { provide: UiTool, useValue: ui },
    ],
  });
  const fixture = TestBed.createComponent(SessionPage);
  const { actions, chain, open, saver, session } = fixture.componentInstance;
  session.start();
  document.body.dispatchEvent(new Event('ionViewWillEnter'));
  await settle();

  return {
    actions,
    chain,
    close,
    open,
    pages,
    portal,
    saver,
    saving,
    session,
    ui,
    upload,
    /** What was handed over for saving, as the task, its answer and whether it was complete. */
    saves: () =>
      saving.save.mock.calls.map(([task]) => [
        task.nodeDetailId,
        questionOf(task).logValue,
        task.doneFlag,
      ]),
    answer(logValue: string): void {
      const question = questionOf(open.task());
      question.logValue = logValue;
      session.markChanged(question);
    },
    trigger(task: TaskData): Promise<void> {
      portal.triggerTask.mockResolvedValueOnce(task);
      return session.executeImmediateTrigger(questionOf(open.task()), 12);
    },
    async leave(): Promise<void> {
      fixture.destroy();
      await settle();
    },
  };
}
