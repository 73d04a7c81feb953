import type { Attachment } from '@app/domain/attachments/attachment';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** A task that a supervisor makes for colleagues, from the form that the portal has prepared to its save. */
export interface StoreTaskData extends PortalReply {
  credential?: Credential;
  subject?: string | null;
  easyDescription?: string | null;
  taskMessage?: string | null;
  /** In the user's display format. */
  startDate?: string | null;
  endDate?: string | null;
  /** The estimated time in minutes. */
  actorDuration?: number | null;
  attachment?: Attachment | null;
  questionList?: StoreTaskQuestion[] | null;
  responseTemplateList?: Choice[] | null;
  /** How colleagues are chosen: "ta" those who are clocked in, "all" everybody. */
  employeeOptionList?: (Choice & { disabled?: boolean })[] | null;
  /** The misspelt name is the portal's. */
  slectedEmployeeOption?: string | null;
  /** All possible recipients; only the selected ones get the task. */
  associateSelection?: StoreTaskRecipient[] | null;
  recipientList?: unknown[] | null;
  dto?: { searchingItems?: unknown[] | null } | null;
}

export interface StoreTaskQuestion {
  /** Counted from 1. The default question from the configuration has 0. */
  questionNum: number;
  questionText: string;
  responseTemplate?: number | string | null;
}

export interface StoreTaskRecipient {
  associateId: number;
  distributionId?: number | null;
  displayName: string;
  selected?: boolean;
}

/** The values of `employeeOptionList`. */
const CLOCKED_IN = 'ta';
const EVERYBODY = 'all';

/** The options, without "clocked in" if the task starts later: nobody knows who will be clocked in then. */
export function employeeOptions(
  { employeeOptionList }: StoreTaskData,
  startsNow: boolean,
): NonNullable<StoreTaskData['employeeOptionList']> {
  return (employeeOptionList ?? []).map((option) =>
    option.value === CLOCKED_IN ? { ...option, disabled: !startsNow } : option,
  );
}

export function startLater(task: StoreTaskData): StoreTaskData {
  return { ...task, slectedEmployeeOption: EVERYBODY };
}

export function recipientsOf({ associateSelection }: StoreTaskData): StoreTaskRecipient[] {
  return (associateSelection ?? []).filter(({ selected }) => selected);
}

/** Selects exactly these recipients. */
export function chooseRecipients(task: StoreTaskData, ids: readonly number[]): StoreTaskData {
  const associateSelection = task.associateSelection?.map((recipient) => ({
    ...recipient,
    selected: ids.includes(recipient.associateId),
  }));
  return { ...task, associateSelection };
}

export function addQuestion(questions: readonly StoreTaskQuestion[]): StoreTaskQuestion[] {
  return numbered([...questions, { questionNum: 0, questionText: '' }]);
}

export function removeQuestion(
  questions: readonly StoreTaskQuestion[],
  question: StoreTaskQuestion,
): StoreTaskQuestion[] {
  return numbered(questions.filter((one) => one !== question));
}

/** Whether the user still has to choose how the question is answered. */
export function lacksTemplate({ responseTemplate }: StoreTaskQuestion): boolean {
  return ['', '0'].includes(String(responseTemplate ?? ''));
}

/** The question for tasks without any, if the configuration defines it completely. */
export function defaultQuestions(questionText: string, template: string): StoreTaskQuestion[] {
  const responseTemplate = Number(template);
  return questionText && responseTemplate
    ? [{ questionNum: 0, questionText, responseTemplate }]
    : [];
}

function numbered(questions: readonly StoreTaskQuestion[]): StoreTaskQuestion[] {
  return questions.map((question, index) => ({ ...question, questionNum: index + 1 }));
}
