import type { Attachment } from '@app/domain/attachments/attachment';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/session/portal-reply';

/** A task that a supervisor makes for colleagues, from the form that the portal has prepared to its save. */
export interface StoreTaskData extends PortalReply {
  credential?: Credential;
  subject?: string | null;
  easyDescription?: string | null;
  taskMessage?: string | null;
  /** In the user's display format. */
  startDate?: string | null;
  endDate?: string | null;
  /** The estimated time in minutes. */
  actorDuration?: number | null;
  attachment?: Attachment | null;
  questionList?: StoreTaskQuestion[] | null;
  responseTemplateList?: Choice[] | null;
  /** How colleagues are chosen: "ta" those who are clocked in, "all" everybody. */
  employeeOptionList?: (Choice & { disabled?: boolean })[] | null;
  /** The portal spells it so. */
  slectedEmployeeOption?: string | null;
  /** Who can get the task; the selected ones do. */
  associateSelection?: StoreTaskRecipient[] | null;
  recipientList?: unknown[] | null;
  dto?: { searchingItems?: unknown[] | null } | null;
}

export interface StoreTaskQuestion {
  /** From 1; the question that the configuration names has 0. */
  questionNum: number;
  questionText: string;
  responseTemplate?: number | string | null;
}

export interface StoreTaskRecipient {
  associateId: number;
  distributionId?: number | null;
  displayName: string;
  selected?: boolean;
}
