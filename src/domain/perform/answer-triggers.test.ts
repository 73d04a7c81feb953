import { describe, expect, it } from 'vitest';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { calcAllFlagShowReactivate, getTriggerId } from './answer-triggers';
import { aChoice, aGroup } from './questions.fixture';

describe('triggers of an answer', () => {
  it.each<[number, string, QuestionLog, number | null]>([
    [2, '0=12|1=45', { selectedValueInt: '1' }, 45],
    [3, '0=0|1=45', { selectedValueInt: 0 }, null],
    [3, '0=12', { selectedValueInt: null }, null],
    [5, 'broken|1=45', { selectedValueInt: 1 }, null],
    [4, '0=12|2=45', { selectedValueArray: [2, 0] }, 12],
    [6, '0=12', { selectedValueInt: 0 }, null],
  ])('format %i with %s and %j', (format, immediateTriggerIds, answer, expected) => {
    expect(getTriggerId(aChoice(format, { immediateTriggerIds, ...answer }))).toBe(expected);
  });

  it('reactivate a cluster only where the portal has sent the flag', () => {
    const answer = { selectedValueInt: 1, triggerList: [null, [{ triggerType: '5' }]] };
    const flag = { flagShowReactivateClusterDate: false };
    const questions = [aChoice(3, { ...answer, ...flag }), aChoice(3, answer)];
    calcAllFlagShowReactivate(aGroup([aGroup(questions)], flag));
    expect(questions.map((question) => question.flagShowReactivateClusterDate)).toEqual([
      true,
      false,
    ]);
  });
});
