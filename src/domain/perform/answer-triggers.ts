import { isSameValue } from '@app/common/records';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { chosenValues } from './options';
import { hasFormat } from './question-tree';
import { TASK_RULES } from './rule-profile';

const REACTIVATES_CLUSTER = 5;

/**
 * The trigger that the answer starts immediately, if any. `immediateTriggerIds` reads "option=trigger|option=trigger".
 */
export function getTriggerId(question: QuestionLog, profile = TASK_RULES): number | null {
  if (!question.immediateTriggerIds || !hasFormat(question, ...profile.triggerFormats)) return null;
  const chosen = chosenValues(question).map(Number);
  for (const pair of question.immediateTriggerIds.split('|')) {
    if (!pair.includes('=')) return null;
    const [option, triggerId] = pair.split('=').map((part) => parseInt(part, 10));
    if (chosen.includes(option)) return triggerId > 0 ? triggerId : null;
  }
  return null;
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
