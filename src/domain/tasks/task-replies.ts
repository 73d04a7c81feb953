import type { ReplyRules } from '@app/domain/portal/reply-check';
import type { TaskData } from './task-data';

/** The rules for a reply that is a task. */
export const TASK = {
  lists: [
    'auditItems',
    'gridColumnHeaderList',
    'taskGrids',
    'actionEvents',
    'uncompletedTriggerTasks',
  ],
} as const satisfies ReplyRules<TaskData>;

/** The same rules for operations that return null if there is no such task. */
export const TASK_OR_NONE = { ...TASK, reply: 'optional' } as const;
