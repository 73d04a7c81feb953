/*
 * Ties the ticket list and the new-ticket page to access rules and to openers imported on demand;
 * only the list also needs has('task').
 */
import { lazy, ModuleRows } from '@app/providers/navigation/module-row';

const openers = () => import('./tickets.openers');

export const ticketModules: ModuleRows = {
  Tickets: {
    access: ({ may, has }) =>
      (may('EEM_TICKET_CREATE') || may('EEM_TICKET_TASK_MANAGE')) && has('task'),
    open: lazy(openers, 'openTickets'),
  },
  'create-new-ticket': {
    access: ({ may }) => may('EEM_TICKET_CREATE'),
    open: lazy(openers, 'openNewTicket'),
  },
};
