/*
 * Answers the alert request with the shared DONE reply.
 */
import type { TaOperations } from '@app/common/portal-paths';
import { DONE, type Operations } from '../operations';

export const timeAndAttendance: Operations<TaOperations> = {
  alertInfo: () => DONE,
};
