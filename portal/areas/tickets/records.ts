/*
 * Keeps the tickets that stores raise, with the rules for who sees them and who may work on them.
 * storeTickets builds the starting list, and addTicket puts a ticket together both for that list
 * and for new drafts. A ticket holds two tasks: the creator's questions, whose answers are passed
 * in when it is raised, and the actor's, which the assignee fills in. Readers go through
 * ticketsInReach, which narrows the stored list to the visitor, and then ask isOpen or canWork.
 */
import { allQuestions, rootsOf } from '@app/domain/perform/question-tree';
import type { QuestionAttachment, QuestionLog } from '@app/domain/tasks/question-log';
import { BaseQuestionType, type TaskData } from '@app/domain/tasks/task-data';
import { TicketStatus } from '@app/domain/tickets/ticket-status';
import { HOUR_MS } from '../../dates';
import type { LoggedInContext } from '../../operations';
import { DISTRICT_MANAGER, type Person, type Store, STORE_MANAGER } from '../../store';
import { keepUpload } from '../../uploads';
import { permissionsOf } from '../session/permissions';
import { questionTree } from '../tasks/questions';
import { KINDS, type TicketKind } from './kinds';

/** Higher than the ids of all store tasks: tickets share the operations for history and triggers with them. */
const FIRST_TASK_ID = 500_000;

export interface StoreTicket {
  id: number;
  kind: TicketKind;
  store: number;
  creator: number;
  /**
   * The one person who can work on the ticket. Escalating replaces this id.
   */
  assignee: number;
  raised: Date;
  due: Date;
  /** An open ticket past its due time is shown as delayed. */
  status: number;
  creatorTask: TaskData;
  actorTask: TaskData;
}

/** A stored attachment, with its uploader and upload time. */
export interface TicketAttachment extends QuestionAttachment {
  /**
   * Both fields stay unset on files that did not go through storeAttachments, such as the sample
   * picture. Readers then fall back to the ticket's creator and raised time.
   */
  uploadedBy?: number;
  uploadedAt?: number;
}

/**
 * Whatever a draft holds beyond these three fields overrides what addTicket would work out.
 */
type NewTicket = Pick<StoreTicket, 'kind' | 'store' | 'creator'> & Partial<StoreTicket>;

/** All tickets, oldest first. */
export function storeTickets(store: Store): StoreTicket[] {
  const list: StoreTicket[] = [];
  const add = (
    kind: TicketKind,
    login: string,
    hoursAgo: number,
    answers: QuestionLog[],
    more: Partial<StoreTicket> = {},
  ) => {
    const person = store.person(login);
    const raised = new Date(Date.now() - hoursAgo * HOUR_MS);
    const root = creatorQuestions(kind);
    // Answers are matched to questions by position, so they must follow the order of the kind's
    // questions. Where answers run out, Object.assign gets undefined and leaves the question
    // unanswered.
    allQuestions(root.subQuestionLogList).forEach((one, at) => Object.assign(one, answers[at]));
    const draft = { kind, store: person?.store ?? 118, creator: person?.id ?? 0, raised, ...more };
    return addTicket(list, store, draft, root);
  };
  const option = (selectedValueInt: number): QuestionLog => ({ selectedValueInt });
  const yes = { ...option(0), compliance: true, count: true };
  const failed = (logAddlInfo: string): QuestionLog => ({
    ...option(1),
    compliance: false,
    count: true,
    isShowAddInfo: true,
    logAddlInfo,
    attachmentList: [
      { id: 1, url: 'documents/cooler.jpg', attachmentFile: 'cooler.jpg', tags: 'Damage|Display' },
    ],
  });

  add(KINDS.lights, 'tom.wagner', 40 * 24, [option(1), { logValue: '2' }], {
    status: TicketStatus.EXPIRED,
  });
  const solved = add(KINDS.register, 'ana.ruiz', 50, [option(1), { logValue: '4' }, yes], {
    status: TicketStatus.COMPLETED,
  });
  // These are the question objects of the ticket already in the list, so the changes below reach
  // it. The actor's questions for a register must begin with a choice and then a text.
  const [how, what] = solved.actorTask.rootQuestionLog?.subQuestionLogList ?? [];
  Object.assign(how, option(0));
  what.logValue = 'The cable of the card reader was loose.';
  add(KINDS.coolerDoor, 'maya.ortiz', 30, [option(0), failed('Torn at the lower corner.')]);
  add(KINDS.lights, 'grace.lindt', 20, [option(2), { logValue: '6' }], {
    status: TicketStatus.IN_PROGRESS,
  });
  add(KINDS.coolerDoor, 'sam.okafor', 5, [option(1), yes]);
  add(KINDS.register, 'noor.haddad', 3, [option(0), { logValue: '2' }, yes]);
  add(KINDS.freezer, 'luis.herrera', 1, [
    option(1),
    { ...failed('Door 4 is fogged up.'), temperature: 18.5 },
    { selectedValueArray: [0, 2] },
  ]);
  return list;
}

/**
 * The base number is 1000 times the kind's id. The actor's questions use a base 500 higher and the
 * grid rows one 900 higher, so a kind with id 3 has 3000, 3500 and 3900.
 */
export function creatorQuestions(kind: TicketKind): QuestionLog {
  return questionTree(kind.id * 1000, kind.creator());
}

/** A new ticket goes to the manager of its store, or to the district's where the store has none. */
export function addTicket(
  list: StoreTicket[],
  { company: { people } }: Store,
  draft: NewTicket,
  answers: QuestionLog,
): StoreTicket {
  const { kind, raised = new Date() } = draft;
  // Ids follow from the length of the list: the seven samples get 2401 to 2407, the next ticket
  // 2408. Taking an entry out of the list would make a later ticket repeat an id.
  const id = 2401 + list.length;
  const manager =
    people.find(({ store, position }) => store === draft.store && position === STORE_MANAGER) ??
    people.find(({ position }) => position === DISTRICT_MANAGER);
  // Ticket 2401 gets node 502401 and the details 504802 and 504803. Doubling the id leaves room
  // for both tasks, so the next ticket starts at 504804.
  const task = (offset: number, rootQuestionLog: QuestionLog): TaskData => ({
    nodeId: FIRST_TASK_ID + id,
    nodeDetailId: FIRST_TASK_ID + id * 2 + offset,
    taskName: kind.name,
    temperatureUnit: 'F',
    rootQuestionLog,
  });
  // For a kind without a grid this stays falsy, and spreading it below adds nothing.
  const grid = kind.grid && {
    baseQuestionTypeId: BaseQuestionType.GRID,
    gridColumnHeaderList: kind.grid.columns,
    taskGrids: questionTree(kind.id * 1000 + 900, kind.grid.rows()).subQuestionLogList,
  };
  // The draft is spread last, so a status, due time or assignee in it replaces the default. A key
  // that is present but undefined would replace it too, so leave such keys out.
  const ticket: StoreTicket = {
    id,
    assignee: manager?.id ?? draft.creator,
    raised,
    due: new Date(raised.getTime() + kind.dueInHours * HOUR_MS),
    status: TicketStatus.PENDING,
    creatorTask: task(0, answers),
    actorTask: { ...task(1, questionTree(kind.id * 1000 + 500, kind.actor())), ...grid },
    ...draft,
  };
  list.push(ticket);
  return ticket;
}

/** Ticket managers see the tickets of all their stores, everybody else only their own. */
export function ticketsInReach({ store, session }: LoggedInContext): StoreTicket[] {
  const { person, focus } = session;
  // Managers get the stores below the org in focus, so their list follows that choice. For others
  // the list is empty, and only being creator or assignee counts.
  const stores = managesTickets(person) ? store.storesOf(focus.org).map(({ id }) => id) : [];
  return store
    .records(storeTickets)
    .filter((one) => stores.includes(one.store) || [one.creator, one.assignee].includes(person.id));
}

export function isOpen({ status }: StoreTicket): boolean {
  return status === TicketStatus.PENDING || status === TicketStatus.IN_PROGRESS;
}

/**
 * Seeing a ticket is not enough: its creator or a ticket manager can read it, but cannot answer it
 * unless they are also the assignee.
 */
export function canWork(ticket: StoreTicket, person: Person): boolean {
  return isOpen(ticket) && ticket.assignee === person.id;
}

/** Stores new files and sets their addresses, and removes deleted ones. */
export function storeAttachments(task: TaskData, { store, session }: LoggedInContext): void {
  const stored = (attachment: QuestionAttachment): TicketAttachment => {
    const { create, base64Image, attachmentFile } = attachment;
    if (!create || !base64Image) return attachment;
    const url = keepUpload(store, base64Image, attachmentFile ?? 'photo.jpeg');
    const note = { uploadedBy: session.person.id, uploadedAt: Date.now() };
    // Clearing both fields keeps the image data out of the stored task and stops the next save
    // from uploading the file again.
    return { ...attachment, ...note, url, base64Image: null, create: false };
  };
  for (const question of allQuestions(rootsOf(task))) {
    // Deleted entries are dropped first, so a file that is both new and deleted is not uploaded.
    question.attachmentList = question.attachmentList?.filter((one) => !one.delete).map(stored);
  }
}

function managesTickets(person: Person): boolean {
  return permissionsOf(person).includes('EEM_TICKET_TASK_MANAGE');
}
