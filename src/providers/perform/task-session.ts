/*
 * Sets up the services for one visit to a task page and joins them behind the host that the
 * question controls talk to. The services share the state held by `OpenTask`: the task on show,
 * its path, the closed flag and the offline queues. The page calls `start`, which prepares the
 * task and shows it; the `shown` notification then leads to `afterShowing`, which restarts the
 * timers and runs the opening prompts. Calls from question controls pass through the session to
 * the trigger, number and event code, and leaving the page unloads the task chain.
 */
import {
  computed,
  DestroyRef,
  inject,
  Injectable,
  InjectionToken,
  type Provider,
} from '@angular/core';
import { markAnswered } from '@app/domain/perform/answer';
import { keyOfQuestion } from '@app/domain/perform/follow-ups';
import { clearAnswers } from '@app/domain/perform/loaded-answers';
import { rootsOf } from '@app/domain/perform/question-tree';
import { type RuleProfile, TASK_RULES } from '@app/domain/perform/rule-profile';
import { questionEvent } from '@app/domain/perform/task-events';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { isCompleted } from '@app/domain/tasks/task-data';
import { beforeSessionEnd } from '@app/providers/session/session-end';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { FollowUpTasks } from './follow-up-tasks';
import { OpenTask, type ShowReason } from './open-task';
import { QuestionHost, type QuestionSettings } from './question-host';
import { TaskActions } from './task-actions';
import { TaskChain } from './task-chain';
import { TaskSaver } from './task-saver';
import { OpenTaskSender } from './open-task-sender';
import { TaskTimers } from './task-timers';
import { TaskTriggers } from './task-triggers';
import { TypedNumbers } from './typed-numbers';

/**
 * A token is needed because `RuleProfile` is only a type and does not exist at run time. It is not
 * exported, so pages choose their rules through the argument of `provideTaskSession`.
 */
const PROFILE = new InjectionToken<RuleProfile>('rules of the task page');

/** For the `providers` of a page on which a task is performed. The page then calls `TaskSession.start`. */
export function provideTaskSession(profile = TASK_RULES): Provider[] {
  // `useExisting` makes `QuestionHost` an alias of the same `TaskSession` instance. With
  // `useClass`, controls would get a second session, with its own `shown` subscription and unload
  // handlers.
  return [
    ...[
      OpenTask,
      FollowUpTasks,
      TaskActions,
      TaskChain,
      TaskSaver,
      OpenTaskSender,
      TaskTimers,
      TaskTriggers,
      TypedNumbers,
      TaskSession,
    ],
    { provide: PROFILE, useValue: profile },
    { provide: QuestionHost, useExisting: TaskSession },
  ];
}

/** One visit of a task page, from its opening until it is left. To the question controls it is their host. */
@Injectable()
export class TaskSession extends QuestionHost {
  private readonly actions = inject(TaskActions);
  private readonly appData = inject(AppDataService);
  private readonly numbers = inject(TypedNumbers);
  private readonly open = inject(OpenTask);
  private readonly saver = inject(TaskSaver);
  private readonly timers = inject(TaskTimers);
  private readonly triggers = inject(TaskTriggers);

  override readonly profile = inject(PROFILE);
  override readonly followUps = inject(FollowUpTasks);
  /**
   * Field initialisers run from top to bottom, so `open` has to stay declared above this line.
   */
  readonly readOnly = this.open.readOnly;
  readonly roots = computed(() => rootsOf(this.open.task()));
  /**
   * `complianceNoShow` becomes true only when the setting reads exactly 'false'; any other value,
   * including a missing one, leaves it false.
   */
  readonly settings = computed((): QuestionSettings => {
    const task = this.open.task();
    return {
      complianceNoShow: this.appData.get('ENABLE_COMPLIANCE_COLOR_INDICATORS') === 'false',
      showFormulaInPerform: this.appData.getBoolean('SHOW_FORMULA_IN_PERFORM', true),
      collapseTemp: this.appData.getBoolean('COLLAPSE_TEMP_CHECK_QUESTIONS'),
      canDeleteUpcQuestion: this.appData.getBoolean('ALLOW_REMOVE_SCANNED_ITEM'),
      baseUrl: this.appData.get('BASE_URL', ''),
      isCompleted: isCompleted(task),
      taskName: task.taskName,
      temperatureUnit: task.temperatureUnit,
      maxLength: task.maxLength,
      lookupCredential: this.open.credentialOf(task),
    };
  });

  constructor() {
    super();
    const chain = inject(TaskChain);
    // The closed flag is set before unloading starts, so code run by `unload` already sees it.
    // Destroy callbacks are synchronous, hence the promise is not awaited.
    inject(DestroyRef).onDestroy(() => {
      this.open.isClosed = true;
      void chain.unload();
    });
    // Here the promise is returned to the caller, and the visit is not marked as closed.
    beforeSessionEnd(() => chain.unload());
    // Subscribing in the constructor comes before any call of `start`, so the first 'loaded'
    // showing is not missed.
    this.open.shown.subscribe((reason) => void this.afterShowing(reason));
  }

  /**
   * Answers are cleared and offline work is registered before `show`, so whatever reacts to the
   * showing finds both done. For example, an offline task with `synced` false and `doneFlag` true
   * enters both `waiting` and `queuedCompletions`; with `doneFlag` false it enters `waiting` only,
   * and with `synced` true neither.
   */
  start(): void {
    const { taskData, fromTemplate, offlineTask } = this.open.parameters;
    if (fromTemplate) clearAnswers(rootsOf(taskData));
    if (offlineTask && !offlineTask.synced) {
      this.open.waiting.add(taskData);
      // The key is the live task object, while the value is a deep copy that later answers cannot
      // change. The task must stay plain data, since `structuredClone` throws on functions.
      if (taskData.doneFlag) this.open.queuedCompletions.set(taskData, structuredClone(taskData));
    }
    this.open.show(taskData, 'loaded');
  }

  markChanged(question: QuestionLog): void {
    markAnswered(this.open.task(), question);
    this.open.markChanged();
  }

  /**
   * Unlike `recordTemperatureEvent`, this does not mark the question as answered. The parameter
   * name doubles as the property key passed to `questionEvent`, so renaming it changes that
   * object.
   */
  recordQuestionEvent(eventType: string, question: QuestionLog, eventDetials?: string): void {
    this.open.record(questionEvent(eventType, question, { eventDetials }), question);
  }

  /**
   * The event takes the temperature from the question itself, so the reading must be stored there
   * before this call.
   */
  recordTemperatureEvent(eventType: string, question: QuestionLog): void {
    markAnswered(this.open.task(), question);
    this.open.record(
      questionEvent(eventType, question, { temperature: question.temperature }),
      question,
    );
  }

  async executeImmediateTrigger(question: QuestionLog, triggerId: number): Promise<void> {
    await this.triggers.execute(question, triggerId);
  }

  override retryTrigger(question: QuestionLog, triggerId: number): Promise<void> {
    return this.triggers.retry(question, triggerId);
  }

  /**
   * The path is read at call time, so the key is built from the path open at that moment.
   */
  override nameOf(root: QuestionLog): string {
    return keyOfQuestion({ question: root, path: this.open.path() });
  }

  override refusalOf(question: QuestionLog): string | undefined {
    return this.numbers.refusalOf(question);
  }

  /**
   * Timers restart on every showing, but the prompts follow only a 'loaded' one. They are awaited
   * in turn so that each begins after the previous one has finished; if one rejects, the later
   * ones do not run.
   */
  private async afterShowing(reason: ShowReason): Promise<void> {
    this.timers.restart();
    if (reason !== 'loaded') return;
    await this.saver.checkOfflineTaskPopUp();
    await this.actions.showClaim();
    await this.triggers.offerWaiting();
  }
}
