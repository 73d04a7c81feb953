import { computed, effect, inject, type Signal, signal, untracked } from '@angular/core';
import { NO_MARKS, withMarks } from '@app/domain/clipboard/device-marks';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { DeviceMarksService } from '@app/providers/clipboard/device-marks.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { Load } from '@app/providers/portal/portal';
import { ClipboardLists } from './clipboard-lists';

/**
 * Adds offline copies and processing markers to the cards. The device's data is read again for new cards, after every
 * reload and on return from a task. Call it in a field initializer.
 */
export function markedTasks(tasks: Signal<readonly TaskListItem[]>): Signal<TaskListItem[]> {
  const device = inject(DeviceMarksService);
  const lists = inject(ClipboardLists);
  const marks = signal(NO_MARKS);
  const passes = new Load();

  const readMarks = async (): Promise<void> => {
    const cards = tasks();
    const isNewest = passes.begin();
    const found = await untracked(() => device.marksOf(cards));
    if (isNewest()) marks.set(found);
  };
  effect(() => {
    if (lists.scheduledLoad.state() !== 'loading') void readMarks();
  });
  onReturn(readMarks);

  return computed(() => {
    const found = marks();
    const { taskStatusMap } = lists.data();
    return tasks().map((task) => withMarks(task, found, taskStatusMap));
  });
}
