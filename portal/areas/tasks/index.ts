/*
 * Joins the three groups of task handlers into one table; for a shared name, newTasks would win
 * over sides, and sides over performing.
 */
import type { TaskOperations } from '@app/domain/tasks/operations';
import type { Operations } from '../../operations';
import { newTasks } from './new-tasks';
import { performing } from './perform';
import { sides } from './sides';

export { lightTasks } from './new-tasks';
export { finding } from './perform';
export { byState, taskLists } from './replies';

export const tasks: Operations<TaskOperations> = { ...performing, ...sides, ...newTasks };
