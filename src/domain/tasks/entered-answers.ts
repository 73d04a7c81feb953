import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import type { QuestionLog } from './question-log';
import type { TaskData } from './task-data';

/** Everything that users have entered into a task, by question id. Derived values such as scores are left out. */
export function enteredAnswers(task: TaskData): Map<string, string> {
  const answers = allQuestions(rootsOf(task)).map(
    (question) => [String(question.questionId), enteredText(question)] as const,
  );
  const percentage = Number(task.completePercentage) || '';
  return new Map([...answers, ['percentage', String(percentage)] as const].filter(([, it]) => it));
}

/**
 * A digest that is equal for equal answers. It is stored unencrypted on the device, so it is too short to reveal the
 * answers.
 */
export function answersDigest(task: TaskData): string {
  let digest = 0x811c9dc5;
  for (const character of JSON.stringify([...enteredAnswers(task)]))
    digest = Math.imul(digest ^ character.charCodeAt(0), 0x01000193);
  return (digest >>> 0).toString(36);
}

/**
 * The answer to a question as text. This evens out differences between portal and app: numbers can be texts, and there
 * are several ways to store "no answer".
 */
export function enteredText(question: QuestionLog): string {
  const { selectedValueInt, selectedValueArray, attachmentList } = question;
  // The address and the id of a file change on their way.
  const files = (attachmentList ?? []).filter((file) => file && !file.delete);
  const parts = [
    Number(selectedValueInt) === -1 ? '' : selectedValueInt,
    ...[question.logValue, question.dateForInputType, question.temperature],
    ...[question.numericAttachmentValue, question.logAddlInfo],
    selectedValueArray?.map(String).sort().join(),
    files
      .map(({ attachmentFile }) => attachmentFile)
      .sort()
      .join(),
  ].map((part) => String(part ?? '').trim());
  return parts.some(Boolean) ? parts.join('|') : '';
}
