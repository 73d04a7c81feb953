import { Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import type { Id, TicketListData } from '@app/domain/tickets/ticket';
import { withTypes } from '@app/domain/tickets/ticket-list';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const LIST = {
  lists: ['ticketList', 'statusList', 'filters', 'newCategoryList', 'ticketTypeList'],
} as const;
const PERFORM_REPLY = { lists: ['selectedTickets', 'actorNodetailIds'] } as const;
const CHOICES = { reply: 'list' } as const;

/** The client of the ticket server. */
@Injectable({ providedIn: 'root' })
export class TicketsService {
  private readonly service = new PortalService('/mobileTicketsServer', { server: 'tickets' });

  readonly getTicketsList = this.service.post('getTicketsList', LIST);
  readonly refreshTicketList = this.service.post('refreshTicketList', LIST);
  readonly getTicketTypesByNewCategoryId = this.service.post('getTicketTypesByNewCategoryId', LIST);
  readonly prepareDataForPerformTicket = this.service.post(
    'prepareDataForPerformTicket',
    PERFORM_REPLY,
  );
  readonly previewTickets = this.service.post('previewTickets', { lists: ['previewList'] });

  readonly viewTicketFilter = this.service.post('viewTicketFilter');
  readonly saveFilter = this.service.post('saveFilter', LIST);
  readonly removeFilter = this.service.post('removeFilter', LIST);

  readonly findTicketCategory = this.service.post('findTicketCategory', CHOICES);
  readonly findTicketTypeListByCategory = this.service.post(
    'findTicketTypeListByCategory',
    CHOICES,
  );
  readonly findCreatorQuestionTemplateInfoByTicketType = this.service.post(
    'findCreatorQuestionTemplateInfoByTicketType',
  );
  readonly saveNewTicket = this.service.post('saveNewTicket', RECEIPT);

  readonly findTicketCategoryForNew = this.service.post('findTicketCategoryForNew', CHOICES);
  readonly findWorkflowListByCategory = this.service.post('findWorkflowListByCategory', CHOICES);
  readonly findCreatorQuestionTemplateInfoByWorkflow = this.service.post(
    'findCreatorQuestionTemplateInfoByWorkflow',
  );
  readonly findWorkFlowByName = this.service.post('findWorkFlowByName', {
    lists: ['workFlowItemBeans'],
  });
  readonly saveWorkflow = this.service.post('saveWorkflow', RECEIPT);

  readonly performTicket = this.service.post('performTicket', PERFORM_REPLY);
  readonly initEscalateInfo = this.service.post('initEscalateInfo', {
    lists: ['positions', 'orgTypes', 'orgs', 'associateSelectionDisplay'],
  });
  readonly escalateTicket = this.service.post('escalateTicket', {
    ...RECEIPT,
    errorField: 'errorMessage',
  });

  readonly getDefaultTicketsDashboardData = this.service.post('getDefaultTicketsDashboardData');
  readonly getTicketsDashboardData = this.service.post('getTicketsDashboardData');
  readonly goToTicketListFromDashboardLink = this.service.post('goToTicketListFromDashboardLink');

  /** The tickets of the record's choices. */
  findTickets(data: TicketListData): Promise<TicketListData> {
    return this.refreshTicketList({ ...data, credential: requestCredential() });
  }

  /** The record with a new category, its types, and the first type and template chosen. */
  async withCategory(data: TicketListData, newSelectedCategoryId: Id): Promise<TicketListData> {
    if (isSameValue(newSelectedCategoryId, data.newSelectedCategoryId)) return data;
    const changed = { ...data, newSelectedCategoryId };
    const credential = requestCredential();
    const { ticketTypeList } = await this.getTicketTypesByNewCategoryId({ ...changed, credential });
    return withTypes(changed, ticketTypeList ?? []);
  }
}
