/*
 * Checks which trigger an answer starts, when a changed answer starts one again, and how the flag
 * for reactivating a cluster is worked out. The triggers come from a table of "option=trigger"
 * pairs that is matched with the chosen options. The flag is written into the questions
 * themselves, so the last test reads it back from the same objects.
 */
import { describe, expect, it } from 'vitest';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { calcAllFlagShowReactivate, getTriggerId, newTriggerOf } from './answer-triggers';
import { aChoice, aGroup } from './questions.fixture';

describe('triggers of an answer', () => {
  // A trigger of 0 counts as none, and an answer of null must not be read as option 0. Reading
  // stops at the first pair without "=", so 1=45 after 'broken' is lost. For the options 2 and 0
  // the order of the table decides, which gives 12.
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

  // Clearing box 0 changes the first trigger from 7 to 9, yet nothing starts because no box was
  // newly ticked. A new `tempDate` starts 7 again although option and temperature are the same.
  it.each<[string, number, QuestionLog, QuestionLog, number | null]>([
    ['another trigger', 3, { selectedValueInt: 0 }, { selectedValueInt: 2 }, 9],
    ['an option with the same trigger', 3, { selectedValueInt: 0 }, { selectedValueInt: 1 }, null],
    [
      'a new reading',
      2,
      { selectedValueInt: 0, temperature: 50, tempDate: '1' },
      { selectedValueInt: 0, temperature: 50, tempDate: '2' },
      7,
    ],
    ['a tick', 4, { selectedValueArray: [] }, { selectedValueArray: [0] }, 7],
    ['one more tick', 4, { selectedValueArray: [0] }, { selectedValueArray: [0, 1] }, null],
    ['a box that is cleared', 4, { selectedValueArray: [0, 2] }, { selectedValueArray: [2] }, null],
  ])('are set off by %s only if they are new', (_, format, before, after, expected) => {
    const withTable = (answer: QuestionLog) =>
      aChoice(format, { immediateTriggerIds: '0=7|1=7|2=9', ...answer });
    // The rows list the earlier answer first, but the function takes the new one first.
    expect(newTriggerOf(withTable(after), withTable(before))).toBe(expected);
  });

  // The flag counts by being present, even when it is false. The second question lacks it and so
  // gets false, despite the same answer and triggers.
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
