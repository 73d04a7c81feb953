/*
 * Draws the questions of one task as a list, plus a grid for tasks of the grid type, and acts as
 * the `QuestionHost` for the question components below it. These read their rules and settings
 * from the host and report changes and triggers to it. It sends no requests for triggers, but
 * passes them to the parent as outputs. The parent can also read `changes` to learn whether
 * answers were edited.
 */
import {
  Component,
  computed,
  forwardRef,
  inject,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { isSameValue } from '@app/common/records';
import { provideAnswering } from '@app/components/perform/answering/answering';
import { QuestionGrid } from '@app/components/perform/questions/question-grid';
import { QuestionList } from '@app/components/perform/questions/question-list';
import { rootsOf } from '@app/domain/perform/question-tree';
import type { RuleProfile } from '@app/domain/perform/rule-profile';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { BaseQuestionType, isCompleted, type TaskData } from '@app/domain/tasks/task-data';
import { unansweredQuestions } from '@app/domain/tickets/question-rules';
import { QuestionHost, type QuestionSettings } from '@app/providers/perform/question-host';
import { AppDataService } from '@app/providers/storage/app-data.service';

/**
 * Names a trigger together with the question whose answer caused it. Both fields are spread into
 * the task request under these names, so renaming one changes what is sent.
 */
export interface Trigger {
  triggerId: number;
  triggerQuestionId: QuestionLog['questionId'];
}

/**
 * The questions of one of a ticket's tasks. Each instance provides its own `QuestionHost`, since a page can show
 * several.
 */
@Component({
  selector: 'app-ticket-questions',
  imports: [QuestionGrid, QuestionList],
  providers: [
    provideAnswering(),
    { provide: QuestionHost, useExisting: forwardRef(() => TicketQuestions) },
  ],
  host: { class: 'rows' },
  template: `
    @if (task().rootQuestionLog; as root) {
      <app-question-list [root]="root" [folded]="folded()" (history)="history.emit($event)" />
    }
    @if (isGrid()) {
      <app-question-grid [task]="task()" />
    }
  `,
})
export class TicketQuestions implements QuestionHost {
  private readonly appData = inject(AppDataService);
  /**
   * Undefined while the task has no root question, since the list is then not drawn.
   */
  private readonly list = viewChild(QuestionList);

  readonly task = input.required<TaskData>();
  readonly rules = input.required<RuleProfile>();
  readonly ownSettings = input<Partial<QuestionSettings>>();
  readonly folded = input(false);
  readonly history = output<QuestionLog>();
  readonly triggered = output<Trigger>();
  /** Emits a trigger when the user taps the answer that caused it again. */
  readonly retried = output<Trigger>();

  protected readonly isGrid = computed(() =>
    isSameValue(this.task().baseQuestionTypeId, BaseQuestionType.GRID),
  );
  readonly readOnly = computed(() => !!this.task().viewOnly);
  readonly roots = computed(() => rootsOf(this.task()));
  /**
   * The parent's settings come last and override the defaults: `{ collapseTemp: false }` changes
   * just that one. A key that is present but undefined overrides its default too.
   */
  readonly settings = computed((): QuestionSettings => {
    const task = this.task();
    return {
      complianceNoShow: false,
      showFormulaInPerform: this.appData.getBoolean('SHOW_FORMULA_IN_PERFORM', true),
      collapseTemp: true,
      canDeleteUpcQuestion: false,
      baseUrl: '',
      isCompleted: isCompleted(task),
      taskName: task.taskName,
      temperatureUnit: task.temperatureUnit,
      maxLength: task.maxLength,
      ...this.ownSettings(),
    };
  });

  /**
   * A getter, because a required input has no value yet while the fields are being initialized.
   */
  get profile(): RuleProfile {
    return this.rules();
  }

  /** How often an answer has changed since the task was loaded. */
  readonly changes = linkedSignal({ source: this.task, computation: () => 0 });
  // A ticket is only saved on request, and keeps no trail of events.
  readonly markChanged = (): void => this.changes.update((count) => count + 1);
  readonly recordQuestionEvent = (): void => undefined;
  readonly recordTemperatureEvent = (): void => undefined;

  /**
   * The promise resolves right after the event is emitted and does not wait for the portal's
   * reply.
   */
  async executeImmediateTrigger({ questionId }: QuestionLog, triggerId: number): Promise<void> {
    this.triggered.emit({ triggerId, triggerQuestionId: questionId });
  }

  async retryTrigger({ questionId }: QuestionLog, triggerId: number): Promise<void> {
    this.retried.emit({ triggerId, triggerQuestionId: questionId });
  }

  async reveal(question: QuestionLog): Promise<void> {
    await this.list()?.reveal(question);
  }

  /** Expands all groups with unanswered required questions, and scrolls to the first of these questions. */
  async revealUnanswered(): Promise<void> {
    // Revealed from last to first, one after the other, so that the scrolling ends at the first
    // one. If questions 2, 5 and 9 lack an answer, the order is 9, 5, 2.
    const missing = unansweredQuestions(this.task().rootQuestionLog);
    for (const question of missing.reverse()) await this.reveal(question);
  }
}
