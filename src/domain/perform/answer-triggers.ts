import { isSameValue } from '@app/common/records';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { checkBoxChecked, chosenValues } from './options';
import { hasFormat } from './question-tree';
import { TASK_RULES } from './rule-profile';

const REACTIVATES_CLUSTER = 5;
/** The fields that each new reading changes. The same temperature can be measured twice. */
const READINGS = ['temperature', 'tempDate', 'numericAttachmentValue'] as const;

/** The trigger that the answer starts immediately, if any. Of several chosen options, the first in the table counts. */
export function getTriggerId(question: QuestionLog, profile = TASK_RULES): number | null {
  const [triggerId] = triggersOf(question, profile);
  return triggerId > 0 ? triggerId : null;
}

/** The triggers of all chosen options. `immediateTriggerIds` reads "option=trigger|option=trigger". */
export function triggersOf(question: QuestionLog, profile = TASK_RULES): number[] {
  if (!question.immediateTriggerIds || !hasFormat(question, ...profile.triggerFormats)) return [];
  const chosen = chosenValues(question).map(Number);
  const pairs = question.immediateTriggerIds.split('|');
  const unreadable = pairs.findIndex((pair) => !pair.includes('='));
  return pairs
    .slice(0, unreadable < 0 ? pairs.length : unreadable)
    .map((pair) => pair.split('=').map((part) => parseInt(part, 10)))
    .flatMap(([option, triggerId]) => (chosen.includes(option) ? [triggerId] : []));
}

/**
 * The trigger that a changed answer sets off: one that the question did not have before, or that of a new reading. In a
 * multiple choice only a tick sets one off. `before` is the question with its earlier answer.
 */
export function newTriggerOf(
  question: QuestionLog,
  before: QuestionLog,
  profile = TASK_RULES,
): number | null {
  const triggerId = getTriggerId(question, profile);
  if (hasFormat(question, Format.MULTIPLE_CHOICE)) {
    const isTicked = chosenValues(question).some((value) => !checkBoxChecked(before, value));
    if (!isTicked) return null;
  }
  const isRead = READINGS.some((field) => !isSameValue(question[field], before[field]));
  return isRead || triggerId !== getTriggerId(before, profile) ? triggerId : null;
}

/** Whether the answer can reactivate a cluster. That requires a question that has the portal's flag. */
export function calcFlagShowReactivateClusterDate(question: QuestionLog): boolean {
  if (!('flagShowReactivateClusterDate' in question)) return false;
  return chosenValues(question)
    .flatMap((value) => question.triggerList?.[Number(value)] ?? [])
    .some(({ triggerType }) => isSameValue(triggerType, REACTIVATES_CLUSTER));
}

/** A flag on the root question hands it down to the main questions and their children. */
export function calcAllFlagShowReactivate(root: QuestionLog): void {
  if (!('flagShowReactivateClusterDate' in root)) return;
  for (const main of root.subQuestionLogList ?? []) {
    for (const question of [main, ...(main.subQuestionLogList ?? [])]) {
      question.flagShowReactivateClusterDate = calcFlagShowReactivateClusterDate(question);
    }
  }
}
