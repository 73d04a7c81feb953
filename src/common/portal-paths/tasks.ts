/*
 * Types the upload of a TaskFile under '/mobileSupTaskServer', answered by an UploadReply.
 */
import type { TaskFile, UploadReply } from '@app/domain/tasks/offline-list';
import type { Call } from '../portal-paths';

export interface TaskOperations {
  uploadTaskFiles: Call<TaskFile, UploadReply>;
}
