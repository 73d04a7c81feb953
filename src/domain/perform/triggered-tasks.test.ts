/*
 * Checks that `relinkUncompleted` puts the object from the question back into the parent's list,
 * not a copy.
 */
import { aGroup } from './questions.fixture';
import { relinkUncompleted } from './triggered-tasks';

it('finds an uncompleted task again among its namesakes after a reload', () => {
  const triggeredTaskList = [{ taskName: 'Tray' }, { taskName: 'Tray', doneFlag: true }];
  const parent = {
    rootQuestionLog: aGroup([], { triggeredTaskList }),
    uncompletedTriggerTasks: [{ taskName: 'Tray' }],
  };
  relinkUncompleted(parent);
  // Identity matters here, so `toBe`. Going by name alone would pick the last "Tray", which is
  // already done.
  expect(parent.uncompletedTriggerTasks[0]).toBe(triggeredTaskList[0]);
});
