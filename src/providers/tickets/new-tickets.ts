import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { serverLevel } from '@app/common/server-level';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { Id, QuestionAndLogData, WorkflowItem } from '@app/domain/tickets/ticket';
import { Pages } from '@app/providers/navigation/pages';
import { TicketsService } from './tickets.service';

/** The capability levels from which tickets are made from workflows, and from which those are found by name. */
const MIN_LEVEL_FOR_WORKFLOWS = 8;
const MIN_LEVEL_FOR_SEARCH = 10;

/** What a new ticket is about. The issue is a ticket type on older portals and a workflow on newer ones. */
export interface TicketSubject {
  category: Id | null;
  issue: Id | null;
}

/** The steps of raising a ticket, each by the operation that the portal's level calls for. */
@Injectable({ providedIn: 'root' })
export class NewTickets {
  private readonly pages = inject(Pages);
  private readonly tickets = inject(TicketsService);

  /** Resolves with true when a ticket was raised. */
  enterCreateNewTicket(): Promise<true | undefined> {
    const { findTicketCategory, findTicketCategoryForNew } = this.tickets;
    const find = usesWorkflows() ? findTicketCategoryForNew : findTicketCategory;
    return this.pages.loadAndOpen(
      'create-new-ticket',
      () => find(requestCredential()),
      (categorydata) => ({ categorydata }),
    );
  }

  canSearch(): boolean {
    return serverLevel() >= MIN_LEVEL_FOR_SEARCH;
  }

  async search(searchStr: string): Promise<WorkflowItem[]> {
    const credential = requestCredential();
    return (
      (await this.tickets.findWorkFlowByName({ credential, searchStr })).workFlowItemBeans ?? []
    );
  }

  findIssues(category: Id | null): Promise<Choice[]> {
    const { findTicketTypeListByCategory, findWorkflowListByCategory } = this.tickets;
    const find = usesWorkflows() ? findWorkflowListByCategory : findTicketTypeListByCategory;
    return find(credentialFor({ category, issue: null }));
  }

  /** An older portal is asked before an issue is chosen too: it may have questions for the category as a whole. */
  async findQuestions(subject: TicketSubject): Promise<QuestionAndLogData> {
    const credential = credentialFor(subject);
    if (!usesWorkflows())
      return this.tickets.findCreatorQuestionTemplateInfoByTicketType(credential);
    if (subject.issue === null) return {};
    return this.tickets.findCreatorQuestionTemplateInfoByWorkflow({ credential });
  }

  save(
    subject: TicketSubject,
    answers: QuestionAndLogData,
    transport: { sendingId: string },
  ): Promise<PortalReply> {
    const save = usesWorkflows() ? this.tickets.saveWorkflow : this.tickets.saveNewTicket;
    return save({ ...answers, credential: credentialFor(subject) }, transport);
  }
}

function usesWorkflows(): boolean {
  return serverLevel() >= MIN_LEVEL_FOR_WORKFLOWS;
}

function credentialFor({ category, issue }: TicketSubject): Credential {
  return requestCredential({ paramInt1: category, paramLong1: issue });
}
