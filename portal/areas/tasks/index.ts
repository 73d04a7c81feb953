import type { TaskOperations } from '@app/common/portal-paths';
import type { Operations } from '../../operations';

/** Files of tasks that could not be saved, by name. */
export const taskFiles = () => new Map<string, string>();

export const tasks: Operations<TaskOperations> = {
  uploadTaskFiles: ({ fileName, file }, { store }) => {
    store.records(taskFiles).set(fileName, file);
    return { responseCode: 200, response: '' };
  },
};
