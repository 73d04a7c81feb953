/*
 * Declares what each ticket page is opened with and what it answers, and maps the same page names
 * to the modules that hold the pages. The contracts are types and vanish at run time; the route
 * table is what remains. Code that opens a page by name, such as the ticket list, relies on both.
 */
import type { Choice } from '@app/domain/session/choice';
import type { ReassignOrgData, TicketReassignData } from '@app/domain/tickets/escalation';
import type { TicketFilter } from '@app/domain/tickets/saved-view';
import type {
  Id,
  TicketListData,
  TicketPreviewData,
  TicketQuestionData,
} from '@app/domain/tickets/ticket';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

/**
 * Merges these entries into the existing interface, so that the contracts of a feature stand
 * beside its routes. The first type argument holds the parameters and the second the answer:
 * `tickets-list-filter` takes a list and answers with a new one, while `ticket-preview` declares
 * no answer.
 */
declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    'create-new-ticket': Contract<{ categorydata: Choice[] }, true>;
    'tickets-list': Contract<{ ticketsListData: TicketListData }>;
    'tickets-list-filter': Contract<{ ticketsListData: TicketListData }, TicketListData>;
    'filter-view': Contract<{ filter: TicketFilter }, TicketListData>;
    'ticket-preview': Contract<{ previewList: TicketPreviewData }>;
    /** `request` has loaded the data. Answers when the tickets were completed or escalated. */
    'ticket-view': Contract<
      { ticketQuestionData: TicketQuestionData; request: TicketListData },
      true
    >;
    'ticket-escalate': Contract<
      {
        reassignOrgdata: ReassignOrgData;
        ticketReassignData: TicketReassignData;
        nodeDetailIds: Id[];
      },
      true
    >;
  }
}

/**
 * Each import sits in a function, so the code of a page is requested when that function is called
 * and not when this table is built. Rename a page here and in its contract together.
 */
export const ticketRoutes = pageRoutes({
  'create-new-ticket': () => import('./create-new-ticket/create-new-ticket.page'),
  'tickets-list': () => import('./tickets-list/tickets-list.page'),
  'tickets-list-filter': () => import('./tickets-list-filter/tickets-list-filter.page'),
  'filter-view': () => import('./filter-view/filter-view.page'),
  'ticket-preview': () => import('./ticket-preview/ticket-preview.page'),
  'ticket-view': () => import('./ticket-view/ticket-view.page'),
  'ticket-escalate': () => import('./ticket-escalate/ticket-escalate.page'),
});
