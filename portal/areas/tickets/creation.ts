import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';
import type { TicketOperations } from '@app/domain/tickets/operations';
import type { QuestionAndLogData } from '@app/domain/tickets/ticket';
import { choices } from '../../choices';
import { DONE, type LoggedInContext, type Operations, refuse } from '../../operations';
import { permissionsOf } from '../session/permissions';
import { ALL_KINDS, CATEGORIES, type TicketKind } from './kinds';
import { addTicket, creatorQuestions, storeAttachments, storeTickets } from './records';

const NO_KIND = 'This kind of ticket does not exist.';

type Creation = Pick<
  TicketOperations,
  | 'findTicketCategory'
  | 'findTicketTypeListByCategory'
  | 'findCreatorQuestionTemplateInfoByTicketType'
  | 'saveNewTicket'
  | 'findTicketCategoryForNew'
  | 'findWorkflowListByCategory'
  | 'findCreatorQuestionTemplateInfoByWorkflow'
  | 'findWorkFlowByName'
  | 'saveWorkflow'
>;

export const creation: Operations<Creation> = {
  findTicketCategory: () => choices(CATEGORIES),
  findTicketTypeListByCategory: kindsOf,
  findCreatorQuestionTemplateInfoByTicketType: (credential) =>
    credential.paramLong1 ? questionsOf(credential) : DONE,
  saveNewTicket: save,

  findTicketCategoryForNew: () => choices(CATEGORIES),
  findWorkflowListByCategory: kindsOf,
  findCreatorQuestionTemplateInfoByWorkflow: ({ credential }) => questionsOf(credential),
  findWorkFlowByName: ({ searchStr }) => ({
    message: '',
    workFlowItemBeans: ALL_KINDS.filter(({ name }) =>
      name.toLowerCase().includes(searchStr.toLowerCase()),
    ).map(({ id, name, category }) => ({
      workflowId: id,
      ticketName: name,
      categoryId: category,
      categoryName: CATEGORIES.find((one) => one.id === category)?.name ?? '',
    })),
  }),
  saveWorkflow: save,
};

function kindsOf({ paramInt1 }: Credential) {
  return choices(ALL_KINDS.filter(({ category }) => isSameValue(category, paramInt1)));
}

function questionsOf(credential: Credential): QuestionAndLogData {
  const kind = kindOf(credential);
  if (!kind) return refuse(NO_KIND);
  return { message: '', questionLog: creatorQuestions(kind), temperatureUnit: 'F', maxLength: 500 };
}

function save(
  { credential, questionLog }: QuestionAndLogData,
  context: LoggedInContext,
): PortalReply {
  const { store, session } = context;
  const kind = kindOf(credential);
  if (!permissionsOf(session.person).includes('EEM_TICKET_CREATE'))
    return refuse('You may not raise tickets.');
  if (!kind || !questionLog || !isSameValue(kind.category, credential?.paramInt1))
    return refuse(NO_KIND);
  const [{ id }] = store.storesOf(session.focus.org);
  const draft = { kind, store: id, creator: session.person.id };
  const ticket = addTicket(store.records(storeTickets), store, draft, structuredClone(questionLog));
  storeAttachments(ticket.creatorTask, context);
  return DONE;
}

function kindOf(credential: Credential | null | undefined): TicketKind | undefined {
  return ALL_KINDS.find(({ id }) => isSameValue(id, credential?.paramLong1));
}
