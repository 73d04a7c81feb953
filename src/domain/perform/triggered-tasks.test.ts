import type { TaskData } from '@app/domain/tasks/task-data';
import { aGroup, aProbeQuestion } from './questions.fixture';
import { leaveUncompleted, relinkUncompleted } from './triggered-tasks';

it.each([
  [0, 0],
  [1, 1],
])('takes back the reading that chose option %i', (selectedValueInt, disabled) => {
  const child = {};
  const triggerQuestion = aProbeQuestion({
    selectedValueInt,
    temperature: 50,
    logAddlInfo: 'The door was open.',
    triggeredTaskList: [child],
  });
  const parent: TaskData = { triggerQuestion };
  leaveUncompleted(parent, child);
  expect(triggerQuestion).toMatchObject({
    temperature: null,
    selectedValueInt: null,
    logAddlInfo: '',
    triggeredTaskList: [],
  });
  expect(triggerQuestion.optionList?.filter((option) => option.disabled)).toHaveLength(disabled);
  expect(parent.uncompletedTriggerTasks).toBeUndefined();
});

it('changes nothing on the way back from a task that is listed already', () => {
  const child = {};
  const parent = {
    triggerQuestion: aProbeQuestion({ temperature: 50 }),
    uncompletedTriggerTasks: [child],
  };
  leaveUncompleted(parent, child);
  expect([parent.triggerQuestion.temperature, parent.uncompletedTriggerTasks.length]).toEqual([
    50, 1,
  ]);
});

it('finds an uncompleted task again among its namesakes after a reload', () => {
  const triggeredTaskList = [{ taskName: 'Tray' }, { taskName: 'Tray', doneFlag: true }];
  const parent = {
    rootQuestionLog: aGroup([], { triggeredTaskList }),
    uncompletedTriggerTasks: [{ taskName: 'Tray' }],
  };
  relinkUncompleted(parent);
  expect(parent.uncompletedTriggerTasks[0]).toBe(triggeredTaskList[0]);
});
