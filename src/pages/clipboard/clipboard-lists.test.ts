/*
 * Checks that a reply without any list empties the list that was reloaded and leaves the other one
 * alone. Both lists start with the same task, and the stubbed service answers each request with an
 * empty object.
 */
import { TestBed } from '@angular/core/testing';
import type { Sow2Data } from '@app/domain/home/dashboard';
import { TaskListsService } from '@app/providers/clipboard/task-lists.service';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { ClipboardLists } from './clipboard-lists';

it('is empty after the last task, although the portal leaves out an empty list', async () => {
  const tasks = { 5: [{ id: 1 }] };
  const data: Sow2Data = { regularTaskArray: tasks, toDoTasksArray: tasks };
  const reply = async (): Promise<Sow2Data> => ({});
  // The parameters include a landing, so neither reload asks the service for one and the stub
  // needs no `findLanding`.
  TestBed.configureTestingModule({
    providers: [
      ClipboardLists,
      provideCurrentPage({ data, dashboardData: { landing: {} } }),
      { provide: TaskListsService, useValue: { findScheduled: reply, findOnDemand: reply } },
    ],
  });
  const lists = TestBed.inject(ClipboardLists);
  await lists.reload('own');
  expect(lists.data()).toMatchObject({ regularTaskArray: {}, toDoTasksArray: tasks });
  await lists.reloadOnDemand();
  expect(lists.data()).toMatchObject({ toDoTasksArray: {} });
});
