import type { PortalReply } from '@app/domain/session/portal-reply';

/** A task as the portal gives it and takes it back. Members that the app does not know are kept. */
export interface TaskData extends PortalReply {
  /** This performance of the task. A task that was not started yet has none. */
  nodeDetailId?: number | null;
  nodeId?: number | null;
  /** The owner, and the owner's store. */
  associateId?: number | null;
  focusId?: number | null;
  /** 1 stands for completed. */
  nodeStatus?: number | null;
  taskName?: string | null;
  /** Start and due time in the user's display format. */
  startTime?: string | null;
  endTime?: string | null;
}
