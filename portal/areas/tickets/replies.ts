/*
 * Turns stored tickets and their tasks into the data the app shows, with names, times and file
 * addresses filled in for the visitor. ticketReply gives the list entry, creatorTaskReply and
 * actorTaskReply give the two question forms, and pictures collects the images of both.
 * findTickets goes the other way: it leads from entries the app sends back to the stored tickets,
 * which callers may then change. The replies leave the stored data as it is.
 */
import { isAttachmentImage } from '@app/domain/perform/attachment-rules';
import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import { COMPLETED, type TaskData } from '@app/domain/tasks/task-data';
import type { Ticket, TicketListData, TicketPreviewItem } from '@app/domain/tickets/ticket';
import { statusLabel, TicketStatus } from '@app/domain/tickets/ticket-status';
import { dateTimeText, toZonedTime } from '../../dates';
import type { LoggedInContext } from '../../operations';
import {
  canWork,
  isOpen,
  type StoreTicket,
  type TicketAttachment,
  ticketsInReach,
} from './records';

export const DELAYED = 3;

/** The id is this portal's own field, which the app sends back with the others. */
interface ListedTicket extends Ticket {
  ticketId?: number;
}

export function ticketReply(ticket: StoreTicket, context: LoggedInContext): ListedTicket {
  // Delay is worked out on reading and not stored. A pending ticket that was due an hour ago shows
  // as 3, while one in progress keeps its own status however late it is.
  const isLate = ticket.status === TicketStatus.PENDING && ticket.due.getTime() < Date.now();
  const status = isLate ? DELAYED : ticket.status;
  return {
    ticketId: ticket.id,
    ticketName: nameOf(ticket),
    status,
    execution: statusLabel(status),
    assignedBy: personName(ticket.creator, context),
    assignedTo: personName(ticket.assignee, context),
    due: timeText(ticket.due, ticket, context),
    firstImgAttachUrl: pictures(ticket, context).at(0)?.attachment ?? '',
    selected: false,
    selectable: canWork(ticket, context.session.person),
  };
}

export function creatorTaskReply(ticket: StoreTicket, context: LoggedInContext): TaskData {
  return { ...addressed(ticket.creatorTask, context), viewOnly: true, nodeStatus: COMPLETED };
}

/**
 * An open ticket reports 0 here, whether pending or in progress, and a closed one passes its
 * status on. Lateness does not show in this form.
 */
export function actorTaskReply(ticket: StoreTicket, context: LoggedInContext): TaskData {
  return {
    ...addressed(ticket.actorTask, context),
    message: '',
    viewOnly: !canWork(ticket, context.session.person),
    nodeStatus: isOpen(ticket) ? 0 : ticket.status,
    doneFlag: false,
  };
}

/**
 * The creator's pictures come before the actor's, so the list entry prefers one of the creator's.
 * Files without upload details are credited to the ticket's creator at the time it was raised.
 */
export function pictures(ticket: StoreTicket, context: LoggedInContext): TicketPreviewItem[] {
  const roots = [ticket.creatorTask, ticket.actorTask].flatMap(rootsOf);
  return allQuestions(roots).flatMap(({ attachmentList, questionContent, questionId }) =>
    (attachmentList ?? []).filter(isAttachmentImage).map((picture: TicketAttachment) => ({
      attachment: new URL(picture.url ?? '', context.address).href,
      ticketName: nameOf(ticket),
      question: questionContent,
      questionId,
      actor: personName(picture.uploadedBy ?? ticket.creator, context),
      uploadDate: timeText(new Date(picture.uploadedAt ?? ticket.raised), ticket, context),
      tag: picture.tags ?? '',
    })),
  );
}

/** The stored tickets behind these entries, as far as the visitor may see them. */
export function findTickets(
  entries: TicketListData['ticketList'],
  context: LoggedInContext,
): StoreTicket[] {
  // Only tickets in the visitor's reach are searched. Other ids drop out silently, as flatMap
  // removes the empty array. The result follows the order of the entries, and an id listed twice
  // yields its ticket twice.
  const inReach = ticketsInReach(context);
  return (entries ?? []).flatMap(
    ({ ticketId }: ListedTicket) => inReach.find(({ id }) => id === ticketId) ?? [],
  );
}

function nameOf({ id, kind }: StoreTicket): string {
  return `${kind.name} #${id}`;
}

function personName(id: number, { store }: LoggedInContext): string {
  return store.company.people.find((person) => person.id === id)?.name ?? '';
}

/**
 * The clock is that of the ticket's store, wherever the reader is. The reader matters only for the
 * formatting.
 */
function timeText(time: Date, ticket: StoreTicket, { store, session }: LoggedInContext): string {
  return dateTimeText(toZonedTime(store.org(ticket.store).timeZone, time), session.person);
}

/**
 * Completes the addresses of files. They are stored as paths, since callers can reach the portal at different
 * addresses.
 */
function addressed(task: TaskData, { address }: LoggedInContext): TaskData {
  // Writing full addresses into the stored task would tie it to the address of one caller, hence
  // the copy.
  const copy = structuredClone(task);
  for (const file of allQuestions(rootsOf(copy)).flatMap((one) => one.attachmentList ?? [])) {
    // Files without an address are skipped. One that is already absolute keeps its target, since
    // URL ignores the base then.
    file.url &&= new URL(file.url, address).href;
  }
  return copy;
}
