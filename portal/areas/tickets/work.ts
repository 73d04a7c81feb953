/*
 * Handles work on tickets: opening them, previewing their pictures, answering them and handing
 * them to somebody else. One form serves a whole selection, shown from the first ticket and saved
 * into each. performTicket and escalate look the tickets up again, finish their checks and only
 * then change anything, so a refused request leaves the tickets as they were. Changes go straight
 * into the stored tickets, and workReply reads them back for the reply to performTicket.
 */
import { isBlank } from '@app/common/blank';
import { isSameValue } from '@app/common/records';
import { chosenValues } from '@app/domain/perform/options';
import { shownQuestions } from '@app/domain/perform/question-tree';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { ReassignOrgData, TicketEscalateRequest } from '@app/domain/tickets/escalation';
import type { TicketOperations } from '@app/domain/tickets/operations';
import type { TicketListData, TicketQuestionData } from '@app/domain/tickets/ticket';
import { TicketStatus } from '@app/domain/tickets/ticket-status';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../dates';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import {
  DEPARTMENT_LEAD,
  DEPARTMENT_LEVEL,
  DISTRICT_LEVEL,
  DISTRICT_MANAGER,
  type Person,
  STORE_LEVEL,
  STORE_MANAGER,
} from '../../store';
import { canWork, isOpen, storeAttachments, type StoreTicket, ticketsInReach } from './records';
import { actorTaskReply, creatorTaskReply, findTickets, pictures, ticketReply } from './replies';

const NONE = 'Please select at least one ticket.';

/**
 * The org level on which a position is held. Positions without an entry are left out of the
 * escalation choices.
 */
const LEVELS: Partial<Record<number, number>> = {
  [DEPARTMENT_LEAD]: DEPARTMENT_LEVEL,
  [STORE_MANAGER]: STORE_LEVEL,
  [DISTRICT_MANAGER]: DISTRICT_LEVEL,
};
/**
 * A department belongs to the first type that lists it. One that is in no list gets type 0 in
 * escalationChoices.
 */
const DEPARTMENT_TYPES = [
  { id: 1, name: 'Center store', departments: [1, 2] },
  { id: 2, name: 'Fresh', departments: [3, 4, 5] },
  { id: 3, name: 'Service', departments: [6] },
];

type Work = Pick<
  TicketOperations,
  | 'prepareDataForPerformTicket'
  | 'previewTickets'
  | 'performTicket'
  | 'initEscalateInfo'
  | 'escalateTicket'
>;

export const work: Operations<Work> = {
  prepareDataForPerformTicket: (data, context) => {
    const tickets = selected(data, context);
    if (!tickets.length) return refuse(NONE);
    // Kinds are compared as objects, so tickets must refer to the shared entries of KINDS and not
    // to copies. A single actor form is shown for the selection, hence the same kind for all.
    if (tickets.some(({ kind }) => kind !== tickets[0].kind))
      return refuse('Only tickets of one type can be performed together.');
    return workReply(tickets, context);
  },
  previewTickets: (data, context) => ({
    message: '',
    previewList: selected(data, context).flatMap((ticket) => pictures(ticket, context)),
  }),
  performTicket,
  initEscalateInfo: (_credential, context) => escalationChoices(context),
  // The reason for a failure travels in errorMessage here instead of through refuse.
  escalateTicket: (request, context) => ({ errorMessage: escalate(request, context) }),
};

/**
 * Only entries marked as selected count here, whereas performTicket takes whatever is in
 * selectedTickets.
 */
function selected({ ticketList }: TicketListData, context: LoggedInContext): StoreTicket[] {
  return findTickets(
    ticketList?.filter((ticket) => ticket.selected),
    context,
  );
}

function workReply(tickets: StoreTicket[], context: LoggedInContext): TicketQuestionData {
  const creatorTasks = tickets.map((ticket) => creatorTaskReply(ticket, context));
  // A single ticket that the visitor cannot work on makes the whole selection read-only and leaves
  // actorNodetailIds empty. The same happens right after finishing, as the tickets are closed by
  // then.
  const isWorkable = tickets.every((ticket) => canWork(ticket, context.session.person));
  return {
    message: '',
    selectedTickets: tickets.map((ticket) => ticketReply(ticket, context)),
    creatorTasks,
    creatorTask: creatorTasks[0],
    actorTask: { ...actorTaskReply(tickets[0], context), viewOnly: !isWorkable },
    actorNodetailIds: isWorkable ? tickets.map(({ actorTask }) => actorTask.nodeDetailId ?? 0) : [],
    reassignData: {
      enableReassign: true,
      defaultReassignPosition: DISTRICT_MANAGER,
      positonOverride: true,
      defaultReassignOrgTypes: [],
      orgTypesOverride: true,
      reassignOrgIds: context.store.org(tickets[0].store).parent,
      days: 1,
      hours: 0,
      mins: 0,
      addDurationOverride: true,
    },
  };
}

/** Why the caller cannot work on these tickets: somebody may have closed one of them meanwhile, or escalated it. */
function obstacleTo(tickets: StoreTicket[], context: LoggedInContext): string | undefined {
  // Only the first ticket in the way is named. canWork fails for two reasons, and isOpen tells
  // them apart for the message.
  const ticket = tickets.find((one) => !canWork(one, context.session.person));
  if (!ticket) return undefined;
  const { ticketName, assignedTo } = ticketReply(ticket, context);
  return isOpen(ticket)
    ? `${ticketName} is assigned to ${assignedTo}.`
    : `${ticketName} has been closed already.`;
}

/** Saves one set of answers for all selected tickets. */
function performTicket(
  data: TicketQuestionData,
  context: LoggedInContext,
): TicketQuestionData | PortalReply {
  const tickets = findTickets(data.selectedTickets, context);
  const { rootQuestionLog, taskGrids } = data.actorTask ?? {};
  if (!tickets.length) return refuse(NONE);
  const obstacle = obstacleTo(tickets, context);
  if (obstacle) return refuse(obstacle);
  // Any other value saves the answers as work in progress, and critical questions may then still
  // be blank.
  const isDone = data.credential?.paramString1 === 'DONE';
  // Questions that are not shown cannot hold up finishing. A critical one counts as answered if it
  // has a chosen option or a text.
  const blank = shownQuestions(rootQuestionLog).find(
    (one) => one.critical && !chosenValues(one).length && isBlank(one.logValue),
  );
  if (isDone && blank) return refuse(`Please answer ${blank.questionNo} ${blank.questionContent}`);

  for (const ticket of tickets) {
    // Each ticket needs its own clone: with a shared tree, changing the files or answers of one
    // ticket would show up in the others. The whole tree is replaced, which is also how the
    // technician's questions get into a ticket.
    Object.assign(ticket.actorTask, structuredClone({ rootQuestionLog, taskGrids }));
    // Has to follow the assignment, since it works on the files that have just come in.
    storeAttachments(ticket.actorTask, context);
    ticket.status = isDone ? TicketStatus.COMPLETED : TicketStatus.IN_PROGRESS;
  }
  return workReply(tickets, context);
}

function escalationChoices({ store, session }: LoggedInContext): ReassignOrgData {
  const { orgs, positions, departments } = store.company;
  // Departments are offered for the stores below the org in focus, under ids that escalate later
  // compares with those from orgOf.
  const ownDepartments = store.storesOf(session.focus.org).flatMap((org) =>
    departments.map(({ id, name }) => ({
      orgId: departmentOrg(org.id, id),
      orgName: `${org.name}, ${name}`,
      orgLevelId: DEPARTMENT_LEVEL,
      orgTypeId: DEPARTMENT_TYPES.find((type) => type.departments.includes(id))?.id ?? 0,
    })),
  );
  return {
    message: '',
    unitOrgLevel: STORE_LEVEL,
    positions: positions.flatMap(({ id, name }) => {
      const level = LEVELS[id];
      return level ? { id, name, level, orgLevel: level } : [];
    }),
    orgTypes: DEPARTMENT_TYPES.map(({ id, name }) => ({ id, name, orgLevel: DEPARTMENT_LEVEL })),
    orgs: [
      ...orgs.map(({ id, name, level }) => ({
        orgId: id,
        orgName: name,
        orgLevelId: level,
        orgTypeId: 0,
      })),
      ...ownDepartments,
    ],
  };
}

/** Assigns tickets to somebody else. Returns the reason if that fails, or else an empty text. */
function escalate(request: TicketEscalateRequest, context: LoggedInContext): string {
  const { nodeDetailIds, positions, orgIds, additionalDay, additionalHour, additionalMin } =
    request;
  // The ids are those of actor tasks, as workReply hands them out in actorNodetailIds. Ids that
  // match no ticket in reach are skipped.
  const tickets = ticketsInReach(context).filter(({ actorTask }) =>
    nodeDetailIds.some((id) => isSameValue(id, actorTask.nodeDetailId)),
  );
  if (!tickets.length) return NONE;
  const obstacle = obstacleTo(tickets, context);
  if (obstacle) return obstacle;
  if (!positions[0] || !orgIds[0]) return 'Please choose a position and an org.';
  // Only the first position and the first org of the request count, and the first person who
  // matches both becomes the assignee.
  const holder = context.store.company.people.find(
    (person) => isSameValue(person.position, positions[0]) && isSameValue(orgOf(person), orgIds[0]),
  );
  if (!holder) return 'Nobody holds this position there.';

  const extra =
    (additionalDay ?? 0) * DAY_MS +
    (additionalHour ?? 0) * HOUR_MS +
    (additionalMin ?? 0) * MINUTE_MS;
  for (const ticket of tickets) {
    ticket.assignee = holder.id;
    // The extension counts from the old due time, not from now: with one day added, a ticket that
    // is 30 hours overdue is still 6 hours late.
    ticket.due = new Date(ticket.due.getTime() + extra);
  }
  return '';
}

/**
 * Must give the same ids that escalationChoices offers: the department's for people in one, else
 * the store, and the org for those without a store.
 */
function orgOf({ store, org, department }: Person): number | undefined {
  return store && department ? departmentOrg(store, department) : (store ?? org);
}

/**
 * Store 118 and department 6 give 11806. Department numbers must stay below 100, as 101 in store
 * 118 would give 11901, the id of department 1 in store 119.
 */
function departmentOrg(store: number, department: number): number {
  return store * 100 + department;
}
