/*
 * Binds the ticket server's operations to fields that one PortalService builds as reads, sets or
 * changes, with options that name the lists in a reply. Two methods build on these fields: one
 * sends a whole list record back to get its tickets, the other fetches the types of a newly chosen
 * category and merges them into a copy. The ticket record itself is not kept here; callers pass it
 * in and take the result.
 */
import { Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import type { Id, TicketListData } from '@app/domain/tickets/ticket';
import { withTypes } from '@app/domain/tickets/ticket-list';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/**
 * Shared by the reads and the filter operations that answer with a ticket list record.
 */
const LIST = {
  lists: ['ticketList', 'statusList', 'filters', 'newCategoryList', 'ticketTypeList'],
} as const;
const PERFORM_REPLY = { lists: ['selectedTickets', 'actorNodetailIds'] } as const;
/**
 * For replies that are themselves a list of choices, not a record with lists in it.
 */
const CHOICES = { reply: 'list' } as const;

/** The client of the ticket server. */
@Injectable({ providedIn: 'root' })
export class TicketsService {
  /**
   * Must stay above the other fields: initialisers run in order, and the operations below are
   * built from it.
   */
  private readonly service = new PortalService('/mobileTicketsServer', { server: 'tickets' });

  readonly getTicketsList = this.service.read('getTicketsList', LIST);
  readonly refreshTicketList = this.service.read('refreshTicketList', LIST);
  readonly getTicketTypesByNewCategoryId = this.service.read('getTicketTypesByNewCategoryId', LIST);
  readonly prepareDataForPerformTicket = this.service.read(
    'prepareDataForPerformTicket',
    PERFORM_REPLY,
  );
  readonly previewTickets = this.service.read('previewTickets', { lists: ['previewList'] });

  readonly viewTicketFilter = this.service.read('viewTicketFilter');
  readonly saveFilter = this.service.set('saveFilter', LIST);
  readonly removeFilter = this.service.set('removeFilter', LIST);

  /**
   * NewTickets takes operations such as this one off the service and calls them detached, so they
   * must work without `this`.
   */
  readonly findTicketCategory = this.service.read('findTicketCategory', CHOICES);
  readonly findTicketTypeListByCategory = this.service.read(
    'findTicketTypeListByCategory',
    CHOICES,
  );
  readonly findCreatorQuestionTemplateInfoByTicketType = this.service.read(
    'findCreatorQuestionTemplateInfoByTicketType',
  );
  /**
   * Used below level 8; from there on, NewTickets saves through saveWorkflow.
   */
  readonly saveNewTicket = this.service.change('saveNewTicket', RECEIPT);

  readonly findTicketCategoryForNew = this.service.read('findTicketCategoryForNew', CHOICES);
  readonly findWorkflowListByCategory = this.service.read('findWorkflowListByCategory', CHOICES);
  readonly findCreatorQuestionTemplateInfoByWorkflow = this.service.read(
    'findCreatorQuestionTemplateInfoByWorkflow',
  );
  readonly findWorkFlowByName = this.service.read('findWorkFlowByName', {
    lists: ['workFlowItemBeans'],
  });
  readonly saveWorkflow = this.service.change('saveWorkflow', RECEIPT);

  /** Saves all answers as they stand, and can close the ticket. */
  readonly performTicket = this.service.set('performTicket', PERFORM_REPLY);
  readonly initEscalateInfo = this.service.read('initEscalateInfo', {
    lists: ['positions', 'orgTypes', 'orgs', 'associateSelectionDisplay'],
  });
  /**
   * The spread comes first, so the errorField given here wins over one in RECEIPT.
   */
  readonly escalateTicket = this.service.change('escalateTicket', {
    ...RECEIPT,
    errorField: 'errorMessage',
  });

  readonly getDefaultTicketsDashboardData = this.service.read('getDefaultTicketsDashboardData');
  readonly getTicketsDashboardData = this.service.read('getTicketsDashboardData');
  readonly goToTicketListFromDashboardLink = this.service.read('goToTicketListFromDashboardLink');

  /** The tickets of the record's choices. */
  findTickets(data: TicketListData): Promise<TicketListData> {
    // The credential comes last, so a fresh one replaces any that the record still carries from an
    // earlier reply.
    return this.refreshTicketList({ ...data, credential: requestCredential() });
  }

  /** The record with a new category, its types, and the first type and template chosen. */
  async withCategory(data: TicketListData, newSelectedCategoryId: Id): Promise<TicketListData> {
    // Choosing the same category again returns the very same object and sends no request.
    if (isSameValue(newSelectedCategoryId, data.newSelectedCategoryId)) return data;
    const changed = { ...data, newSelectedCategoryId };
    const credential = requestCredential();
    // The credential goes only into the request; `changed` stays without it, and `data` is
    // untouched if the request fails.
    const { ticketTypeList } = await this.getTicketTypesByNewCategoryId({ ...changed, credential });
    return withTypes(changed, ticketTypeList ?? []);
  }
}
