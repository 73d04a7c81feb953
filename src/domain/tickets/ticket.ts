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
  /** The due time as display text. */
  due?: string | null;
  execution?: string | null;
  firstImgAttachUrl?: string | null;
  /** Whether the request applies to this ticket. */
  selected?: boolean;
  /** False if the user can't work on the ticket. */
  selectable?: boolean;
}

export interface TicketType {
  ticketTypeId: Id;
  ticketTypeName: string;
  /** The templates of this type. */
  categoryQuestionOptionItems?: Choice[] | null;
}

/** The ticket list with its filter. It is sent back whole, including unknown fields. */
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
  /** The selected template, in spite of the name. */
  selectedCategory?: Id | null;
}

/** A workflow in the results of a search. */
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

/** The tickets that the user is working on. */
export interface TicketQuestionData extends PortalReply {
  credential?: Credential | null;
  selectedTickets?: Ticket[] | null;
  /** One task for each ticket, in the order of `selectedTickets`. */
  creatorTasks?: (TaskData | null)[] | null;
  creatorTask?: TaskData | null;
  actorTask?: TaskData | null;
  reassignData?: TicketReassignData | null;
  /** The misspelt name is the portal's. */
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
  /** The tags, separated by "|". */
  tag?: string | null;
}

export interface TicketPreviewData extends PortalReply {
  previewList?: TicketPreviewItem[] | null;
}
