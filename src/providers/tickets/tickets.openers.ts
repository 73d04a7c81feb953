/*
 * Opens the ticket pages. Raising a ticket is left to NewTickets, while the list needs two
 * requests in a row before its page is given the data.
 */
import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { Pages } from '@app/providers/navigation/pages';
import { NewTickets } from './new-tickets';
import { TicketsService } from './tickets.service';

export const openNewTicket = () => inject(NewTickets).enterCreateNewTicket();

/** The first reply brings the choices, the second their tickets. */
export function openTickets(): Promise<unknown> {
  // Taken before the loader runs: after an await, inject() has no context.
  const tickets = inject(TicketsService);
  return inject(Pages).loadAndOpen(
    'tickets-list',
    async () =>
      tickets.findTickets(await tickets.getTicketsList(requestCredential({ paramLong1: null }))),
    (ticketsListData) => ({ ticketsListData }),
  );
}
