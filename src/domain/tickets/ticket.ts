import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { TicketReassignData } from './escalation';

export type Id = number | string;

export interface Ticket {
  ticketName?: string | null;
  /** A `TicketStatus`, as a number or as text. */
  status?: Id | null;
  assignedBy?: string | null;
  assignedTo?: string | null;
  /** Shown as it is sent. */
  due?: string | null;
  execution?: string | null;
  firstImgAttachUrl?: string | null;
  /** The request is about this ticket. */
  selected?: boolean;
  /** False where the user cannot perform it. */
  selectable?: boolean;
}

export interface TicketType {
  ticketTypeId: Id;
  ticketTypeName: string;
  /** The templates of this type. */
  categoryQuestionOptionItems?: Choice[] | null;
}

/** The list with its choices. It is posted whole, members that the app does not know included. */
export interface TicketListData extends PortalReply {
  credential?: Credential | null;
  ticketList?: Ticket[] | null;
  assignedToMeTicketList?: Ticket[] | null;
  statusList?: Choice[] | null;
  /** The saved views. */
  filters?: Choice[] | null;
  filterId?: Id | null;
  newCategoryList?: Choice[] | null;
  newSelectedCategoryId?: Id | null;
  ticketTypeList?: TicketType[] | null;
  selectedTicketTypeId?: Id | null;
  /** Despite its name, the chosen template. */
  selectedCategory?: Id | null;
}

/** A workflow that was found by its name. */
export interface WorkflowItem {
  ticketName: string;
  categoryName: string;
  workflowId: Id;
  categoryId: Id;
}

/** The creator's questions of a new ticket, or the result of a search for workflows. */
export interface QuestionAndLogData extends PortalReply {
  credential?: Credential | null;
  questionLog?: QuestionLog | null;
  temperatureUnit?: string | null;
  maxLength?: number | null;
  workFlowItemBeans?: WorkflowItem[] | null;
}

/** The tickets that are being worked. */
export interface TicketQuestionData extends PortalReply {
  credential?: Credential | null;
  selectedTickets?: Ticket[] | null;
  /** In the order of `selectedTickets`. */
  creatorTasks?: (TaskData | null)[] | null;
  creatorTask?: TaskData | null;
  actorTask?: TaskData | null;
  reassignData?: TicketReassignData | null;
  /** The portal spells it so. */
  actorNodetailIds?: Id[] | null;
}

/** A picture from the answers of a ticket. */
export interface TicketPreviewItem {
  attachment?: string | null;
  ticketName?: string | null;
  question?: string | null;
  questionId?: Id | null;
  actor?: string | null;
  uploadDate?: string | null;
  /** Joined by "|". */
  tag?: string | null;
}

export interface TicketPreviewData extends PortalReply {
  previewList?: TicketPreviewItem[] | null;
}
