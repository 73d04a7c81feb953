import { isNullOrEmpty } from '@app/common/records';
import { text } from '@app/common/text';
import {
  type QuestionFormat,
  QuestionFormatType as Format,
  type QuestionLog,
} from '@app/domain/tasks/question-log';
import { checkAddInfo } from './add-info';
import { missingAttachment } from './attachment-rules';
import { checkValidationForInput, nameOfQuestion } from './input-rules';
import { hasDropdownAnswer } from './options';
import { formatOf, shownQuestions } from './question-tree';
import { isDateQuestion, type RuleProfile, TASK_RULES } from './rule-profile';

/** A reason why a task can't be completed yet. */
export interface Finding {
  question: QuestionLog;
  /** HTML with the portal's markup in it. */
  message: string;
}

const hasText = ({ logValue }: QuestionLog): boolean => !isNullOrEmpty(logValue);

type AnswerTest = (question: QuestionLog, profile: RuleProfile) => boolean;

/**
 * Whether a question of this format has an answer. Null for formats without answers, such as groups and information.
 */
const HAS_ANSWER: Record<QuestionFormat, AnswerTest | null> = {
  [Format.GROUP]: null,
  [Format.BARCODE_GROUP]: null,
  [Format.INFORMATION]: null,
  [Format.DROPDOWN]: hasDropdownAnswer,
  [Format.RADIO]: hasDropdownAnswer,
  [Format.MULTIPLE_CHOICE]: ({ selectedValueArray }) => !!selectedValueArray?.length,
  [Format.SINGLE_CHOICE]: hasDropdownAnswer,
  [Format.INPUT]: (question, profile) =>
    isDateQuestion(question, profile) ? !!question.dateForInputType : hasText(question),
  [Format.VALUE]: hasText,
  [Format.LONG_TEXT]: hasText,
  [Format.UPC]: (question) => !!question.completed || hasDropdownAnswer(question),
  [Format.DROPDOWN_TEMPLATE]: hasDropdownAnswer,
};

const ATTACHMENT_TEXTS = {
  photo: 'task.taskQuestionList.photorequired',
  file: 'task.taskQuestionList.anyFilerequired',
};

/** False for groups and information lines. */
export function takesAnswer(question: QuestionLog): boolean {
  return !!answerTest(question);
}

export function isAnswered(question: QuestionLog, profile = TASK_RULES): boolean {
  return !!answerTest(question)?.(question, profile);
}

function answerTest(question: QuestionLog): AnswerTest | null | undefined {
  const format = formatOf(question);
  return format && HAS_ANSWER[format];
}

/** The first missing or invalid answer among the visible questions. */
export function checkRequired(
  root: QuestionLog | null | undefined,
  profile = TASK_RULES,
): Finding | undefined {
  for (const question of root ? [root, ...shownQuestions(root)] : []) {
    const message = findingOf(question, profile);
    if (message) return { question, message };
  }
  return undefined;
}

/** The error message for this question alone; empty if it is in order. */
function findingOf(question: QuestionLog, profile = TASK_RULES): string {
  return checkAddInfo(question) || checkAttachments(question) || checkAnswer(question, profile);
}

function checkAttachments(question: QuestionLog): string {
  const kind = missingAttachment(question);
  return kind ? text(ATTACHMENT_TEXTS[kind]) + nameOfQuestion(question) : '';
}

function checkAnswer(question: QuestionLog, profile: RuleProfile): string {
  if (!question.critical || !takesAnswer(question)) return '';
  if (isAnswered(question, profile)) return checkValidationForInput(question, profile);
  const lead = text('task.taskQuestionList.questionRequired');
  return `${lead}  <br/> ${question.questionNo ?? ''} ${question.questionContent ?? ''}`;
}
