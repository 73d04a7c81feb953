import { beforeEach, describe, expect, it } from 'vitest';
import type { PortalPath } from '@app/domain/portal/services';
import type { Groups } from '@app/domain/home/dashboard';
import { QuestionFormatType, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { Store } from '../../store';
import { askPortal, loggedIn } from '../../test-caller';
import { KINDS, MOVE_TRIGGER, type TaskKind } from './kinds';
import { everyQuestion } from './questions';
import { type StoreTask, storeTasks, taskSaves } from './records';
import { taskLists } from './replies';

let store: Store;

const ask = <Reply = TaskData>(login: string, path: PortalPath, request: unknown) =>
  askPortal<Reply>(store, login, path, request);

const own = (kind: TaskKind, more: Partial<StoreTask> = {}): StoreTask => {
  const found = store
    .records(storeTasks)
    .find((task) => task.kind === kind && task.owner === store.person('maya.ortiz')?.id);
  if (!found) throw new Error(`Maya has no ${kind.name}.`);
  return Object.assign(found, more);
};
const open = (task: StoreTask, login = 'maya.ortiz') =>
  ask(login, '/mobileTaskListServer/findTask', {
    paramLong1: task.nodeId,
    paramLong2: task.nodeDetailId,
  });
const save = (task: TaskData | null) => ask('maya.ortiz', '/mobileSupTaskServer/saveTask', task);

beforeEach(() => void (store = new Store()));

it('has a task with questions of every kind', () => {
  const { rootQuestionLog } = open(own(KINDS.bakery));
  const formats = everyQuestion(rootQuestionLog ?? {}).map(({ formatType }) => formatType);
  expect(formats).toEqual(expect.arrayContaining(Object.values(QuestionFormatType)));
});

it('lists what the user has to do, what the team has, and much for when there is time', () => {
  const lists = taskLists(loggedIn(store, 'maya.ortiz'));
  const cards = (groups: Groups | null | undefined) =>
    Object.values(groups ?? {}).flatMap((group) => (group ?? []) as TaskListItem[]);
  const assignees = (groups: Groups | null | undefined) =>
    new Set(cards(groups).map(({ assignTo }) => assignTo?.split(' / ')[1] ?? ''));
  expect(assignees(lists.regularTaskArray)).toEqual(new Set(['Ortiz, Maya', '']));
  expect(assignees(lists.regularTaskArrayTeam)).toContain('Herrera, Luis');
  expect(cards(lists.toDoTasksArray).length).toBeGreaterThan(400);
});

describe('a save', () => {
  it('keeps the answers and completes the task once', () => {
    const task = own(KINDS.recall);
    expect(save({ ...open(task), nodeComment: 'half done' })).toMatchObject({ message: '' });
    const opened = open(task);
    expect(opened).toMatchObject({ nodeComment: 'half done', nodeStatus: 2 });
    expect(save({ ...opened, doneFlag: true })).toMatchObject({ message: '', nodeStatus: 1 });
    expect(save({ ...opened, doneFlag: true }).message).toBe('Task has been completed');
    expect(store.records(taskSaves).map(({ done }) => done)).toEqual([false, true]);
  });

  it.each<[string, Partial<StoreTask>, string]>([
    ['an abandoned task', { state: 'abandoned' }, 'abandoned'],
    ['a task of another store', { store: 121 }, 'not in your store'],
    ['the completion of an expired task', { expires: new Date(0) }, 'expired'],
  ])('is refused for %s', (_, more, reason) => {
    const task = own(KINDS.recall);
    const opened = open(task);
    Object.assign(task, more);
    expect(save({ ...opened, doneFlag: true }).message).toContain(reason);
    expect(store.records(taskSaves)).toEqual([]);
  });

  it('waits for the task that an answer has started', () => {
    const opened = open(own(KINDS.cooler));
    const path = '/mobileSupTaskServer/triggerTask';
    const started = ask('maya.ortiz', path, { ...opened, triggerId: MOVE_TRIGGER });
    expect(save({ ...opened, doneFlag: true })).toMatchObject({
      message: expect.stringContaining('back-up cooler'),
      triggerTaskNodeDetailId: started.nodeDetailId,
    });
    save({ ...started, doneFlag: true });
    expect(save({ ...opened, doneFlag: true }).message).toBe('');
  });
});

it('gives a task that nobody has to the first who claims it', () => {
  const task = own(KINDS.recall, { owner: null });
  const opened = open(task);
  expect(opened.buttonView).toMatchObject({ showClaim: true });
  const claim = (login: string) => ask(login, '/mobileSupTaskServer/claimTask', opened);
  expect(claim('luis.herrera')).toMatchObject({ message: '', assignedTo: 'Herrera, Luis' });
  expect(claim('maya.ortiz').message).toContain('Herrera, Luis');
});

it('judges a typed number as the question says', () => {
  const questions = everyQuestion(open(own(KINDS.bakery)).rootQuestionLog ?? {});
  const humidity = questions.find((question) => 'numericAttachmentValue' in question);
  const type = (numericAttachmentValue: string) =>
    ask<QuestionLog>('maya.ortiz', '/mobileSupTaskServer/enterNumericAndCalculate', {
      ...humidity,
      numericAttachmentValue,
    });
  expect(type('75')).toMatchObject({ selectedValueInt: 0, compliance: true });
  expect(type('90')).toMatchObject({ selectedValueInt: 1, compliance: false });
  expect(type('wet')).toEqual({ message: 'Please type a number.' });
});
