/*
 * Checks the summary card of a task against stubbed providers: who may reassign the task, which
 * status is shown while a completion waits on the device, and when the card folds. The tests
 * render through `show`, which also returns the writable task signal, so a test can change the
 * task after the first rendering and wait for the fixture to settle.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { OpenTask } from '@app/providers/perform/open-task';
import { QuestionHost } from '@app/providers/perform/question-host';
import { TaskActions } from '@app/providers/perform/task-actions';
import { WaitingTasks } from '@app/providers/tasks/waiting-tasks';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { TaskSummary } from './task-summary';

async function show(task: TaskData, mayReassign: boolean) {
  const reassign = vi.fn();
  // The given task is spread last, so a case can override the defaults. The id 7 is the one that
  // the waiting entries below have to match.
  const shown = signal<TaskData>({ nodeDetailId: 7, assignedTo: 'Ortiz, Maya', ...task });
  TestBed.configureTestingModule({
    providers: [
      provideTexts(),
      { provide: AttachmentViewer, useValue: {} },
      { provide: OpenTask, useValue: { parameters: {}, task: shown } },
      { provide: QuestionHost, useValue: { settings: signal({}) } },
      { provide: TaskActions, useValue: { canReassign: signal(mayReassign), reassign } },
    ],
  });
  const fixture = TestBed.createComponent(TaskSummary);
  fixture.componentRef.setInput('item', {});
  await fixture.whenStable();
  return { element: fixture.nativeElement as HTMLElement, fixture, reassign, shown };
}

it.each([
  ['a task of a lead', {}, true, 1],
  ['a task that is only monitored', { viewOnly: true }, false, 1],
  ['any other task', {}, false, 0],
])('lets %s be reassigned: %o', async (_, task, mayReassign, times) => {
  const { element, reassign } = await show(task, mayReassign);
  // The last case may have no button at all: then nothing is clicked and 0 calls are right. The
  // monitored task has `mayReassign` false, so its one call is owed to `viewOnly` alone.
  element.querySelector<HTMLElement>('app-task-assignee button')?.click();
  expect(reassign).toHaveBeenCalledTimes(times);
});

it('tells of a completion that waits on the device in place of the status', async () => {
  const { element, fixture } = await show({}, false);
  const item = { newTaskStatusIdV20: 3, newTaskStatusV15: 'In Progress' };
  // The label of the status and the portal's own text 'In Progress' stand in the same span, with
  // nothing between them.
  const open = 'additionalTranslation.OpenIn Progress';
  fixture.componentRef.setInput('item', item);
  const status = async (entry: Partial<OfflineTaskEntry>) => {
    // The id of the entry wins over 7, so the last call below reports a completion of task 8,
    // which must not change the status of task 7.
    TestBed.inject(WaitingTasks).show([{ nodeDetailId: 7, ...entry }]);
    await fixture.whenStable();
    return element.querySelector('.row > span')?.textContent;
  };
  expect(await status({ done: true })).toBe('task.waiting.completed');
  expect(await status({})).toBe(open);
  expect(await status({ done: true, nodeDetailId: 8 })).toBe(open);
});

it('starts open, and stays folded through a save', async () => {
  const { element, fixture, shown } = await show({}, false);
  const isOpen = async () => {
    await fixture.whenStable();
    return !!element.querySelector('.card');
  };
  expect(await isOpen()).toBe(true);
  element.querySelector<HTMLElement>('.head')?.click();
  // Stands for a save: the object is new but its id is still 7, so the computed id does not change
  // and the folded controller is kept. The id 8 below creates a new one, which is open.
  shown.update((task) => ({ ...task }));
  expect(await isOpen()).toBe(false);
  shown.set({ nodeDetailId: 8 });
  expect(await isOpen()).toBe(true);
});
