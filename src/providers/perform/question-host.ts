import type { Signal } from '@angular/core';
import { RuleProfile, TASK_RULES } from '@app/domain/perform/rule-profile';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';

/** What the company's configuration and the open record say about how questions are asked. */
export interface QuestionSettings {
  /** Hides every compliance mark. */
  complianceNoShow: boolean;
  showFormulaInPerform: boolean;
  /** A measured question offers a retake in place of the capture button. */
  collapseTemp: boolean;
  canDeleteUpcQuestion: boolean;
  baseUrl: string;
  /** Scores show once the record is completed. */
  isCompleted: boolean;
  taskName?: string | null;
  /** "C" in either case stands for Celsius, anything else for Fahrenheit. */
  temperatureUnit?: string | null;
  maxLength?: number | null;
  /** Readings and attachments are somebody else's, and only shown. */
  locksEvidence?: boolean;
  /** Sub-questions are drawn below a question of any format, and not only below a heading. */
  showsAllSubQuestions?: boolean;
  /** The base of template lookups, where the record brings its own. */
  lookupCredential?: Credential | null;
}

/** The tasks that the answers of a question have raised, where the record keeps them. */
export interface FollowUps {
  /** Those that still take answers. */
  of(question: QuestionLog): readonly TaskData[];
  reopen(task: TaskData): Promise<void>;
  /** Asks before tasks with answers go. */
  mayDrop(tasks: readonly TaskData[]): Promise<boolean>;
  drop(tasks: readonly TaskData[]): void;
}

/** What a screen with questions provides, so that the question controls need not know a task from a ticket. */
export abstract class QuestionHost {
  readonly profile: RuleProfile = TASK_RULES;

  abstract readonly readOnly: Signal<boolean>;
  /** The root question, followed by the rows of a grid. A new list means that another record is shown. */
  abstract readonly roots: Signal<readonly QuestionLog[]>;
  abstract readonly settings: Signal<QuestionSettings>;

  /** The record has unsaved changes. Runs for each typed letter, so it must not walk the tree. */
  abstract markChanged(question: QuestionLog): void;
  abstract recordQuestionEvent(eventType: string, question: QuestionLog, details?: string): void;
  abstract recordTemperatureEvent(eventType: string, question: QuestionLog): void;
  abstract executeImmediateTrigger(question: QuestionLog, triggerId: number): Promise<void>;
  /** The same answer was tapped again: asks for its task where the portal could not be asked before. */
  retryTrigger?(question: QuestionLog, triggerId: number): Promise<void>;
  /** Missing in a ticket, where a trigger adds questions, which stay. */
  readonly followUps?: FollowUps;
  /** Names a root across reloads, where other records can have the same questions. */
  nameOf?(root: QuestionLog): string;
  /** Why the portal has refused the number that was typed for this question. */
  refusalOf?(question: QuestionLog): string | undefined;
}
