import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { ReassignOrgData, TicketEscalateRequest } from './escalation';
import type { TicketFilter } from './saved-view';
import type {
  QuestionAndLogData,
  TicketListData,
  TicketPreviewData,
  TicketQuestionData,
} from './ticket';

/** Its figures are the ticket server's own. */
type TicketsDashboard = PortalReply & Record<string, unknown>;

export interface TicketOperations {
  /** `paramLong1` null. */
  getTicketsList: Call<Credential, TicketListData>;
  refreshTicketList: Call<TicketListData, TicketListData>;
  /** Only `ticketTypeList` of the reply is used. */
  getTicketTypesByNewCategoryId: Call<TicketListData, TicketListData>;
  /** Loads the tickets with the flag `selected`. The preview works alike. */
  prepareDataForPerformTicket: Call<TicketListData, TicketQuestionData>;
  previewTickets: Call<TicketListData, TicketPreviewData>;

  /** Loads the view with the id in `filterId`. */
  viewTicketFilter: Call<TicketListData, TicketFilter>;
  saveFilter: Call<TicketFilter, TicketListData>;
  removeFilter: Call<TicketFilter, TicketListData>;

  /** Older portals make tickets from types. `paramInt1` category, `paramLong1` type. */
  findTicketCategory: Call<Credential, Choice[]>;
  findTicketTypeListByCategory: Call<Credential, Choice[]>;
  findCreatorQuestionTemplateInfoByTicketType: Call<Credential, QuestionAndLogData>;
  saveNewTicket: Call<QuestionAndLogData, PortalReply>;

  /** Newer portals make them from workflows. `paramInt1` category, `paramLong1` workflow. */
  findTicketCategoryForNew: Call<Credential, Choice[]>;
  findWorkflowListByCategory: Call<Credential, Choice[]>;
  findCreatorQuestionTemplateInfoByWorkflow: Call<{ credential: Credential }, QuestionAndLogData>;
  findWorkFlowByName: Call<{ credential: Credential; searchStr: string }, QuestionAndLogData>;
  saveWorkflow: Call<QuestionAndLogData, PortalReply>;

  /** `paramString1` "SAVE" or "DONE". */
  performTicket: Call<TicketQuestionData, TicketQuestionData>;
  initEscalateInfo: Call<Credential, ReassignOrgData>;
  /** Errors are in `errorMessage`. */
  escalateTicket: Call<TicketEscalateRequest, PortalReply>;

  getDefaultTicketsDashboardData: Call<Credential, TicketsDashboard>;
  getTicketsDashboardData: Call<{ credential: Credential }, TicketsDashboard>;
  goToTicketListFromDashboardLink: Call<{ credential: Credential }, TicketsDashboard>;
}
