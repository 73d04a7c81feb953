import { digestOf } from '@app/common/digest';
import { isSameValue } from '@app/common/records';
import { allQuestions, isShown, rootsOf } from '@app/domain/perform/question-tree';
import { type Answer, ANSWER_FIELDS, type QuestionLog } from './question-log';
import type { TaskData } from './task-data';

type Answers = ReadonlyMap<string, string>;

const ENTERED = (Object.keys(ANSWER_FIELDS) as (keyof Answer)[]).filter(
  (field) => ANSWER_FIELDS[field] === 'entered',
);

/** Everything that users have entered into a task, but not into the follow-ups that exist only inside it. */
export function ownAnswers(task: TaskData): Answers {
  return answersBy(task, keyOf);
}

/** Everything that users have entered into a task and its follow-ups. Derived values such as scores are left out. */
export function enteredAnswers(task: TaskData): Answers {
  const inFollowUps = allQuestions(rootsOf(task)).flatMap((question) =>
    (question.triggeredTaskList ?? []).flatMap((followUp, index) =>
      [...enteredAnswers(followUp)].map(
        ([key, answer]) => [[keyOf(question), index, key].join(' '), answer] as const,
      ),
    ),
  );
  return new Map([...ownAnswers(task), ...inFollowUps]);
}

/**
 * A digest that is equal for equal answers. It is stored unencrypted on the device, so it is too short to reveal the
 * answers.
 */
export function answersDigest(task: TaskData): string {
  return digestOf(JSON.stringify([...enteredAnswers(task)]));
}

/** Whether one of the digests is that of the task's answers. Earlier versions knew questions by their id alone. */
export function hasDigestIn(task: TaskData, digests: readonly string[]): boolean {
  const byId = answersBy(task, ({ questionId }) => String(questionId));
  return (
    digests.includes(answersDigest(task)) || digests.includes(digestOf(JSON.stringify([...byId])))
  );
}

/**
 * The answer to a question as text, which is empty if there is none. This evens out differences between portal and app:
 * numbers can be texts, and there are several ways to store "no answer".
 */
export function enteredText(question: QuestionLog): string {
  const isNoOption = isSameValue(question.selectedValueInt, -1);
  // The address and the id of a file change on their way.
  const files = (question.attachmentList ?? []).filter((file) => file && !file.delete);
  const parts = [
    ...ENTERED.map((field) => (field === 'selectedValueInt' && isNoOption ? '' : question[field])),
    files.map(({ attachmentFile }) => attachmentFile ?? ''),
  ].map((part) => String((Array.isArray(part) ? part.map(String).sort() : part) ?? '').trim());
  return parts.some(Boolean) ? parts.join('|') : '';
}

/** A scanned item is work too, even before its question is answered. */
function scannedText(question: QuestionLog): string {
  return question.upc && isShown(question) ? 'scanned' : '';
}

/** Questions from one template can share their id, but not their number. */
function keyOf({ questionId, questionNo }: QuestionLog): string {
  return `${questionId} ${questionNo ?? ''}`;
}

function answersBy(task: TaskData, key: (question: QuestionLog) => string): Answers {
  const answers = allQuestions(rootsOf(task)).map(
    (question) => [key(question), enteredText(question) || scannedText(question)] as const,
  );
  const percentage = Number(task.completePercentage) || '';
  return new Map([...answers, ['percentage', String(percentage)] as const].filter(([, it]) => it));
}
