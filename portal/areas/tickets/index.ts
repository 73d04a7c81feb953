import type { TicketOperations } from '@app/domain/tickets/operations';
import type { Operations } from '../../operations';
import { creation } from './creation';
import { listing } from './list';
import { work } from './work';

export { ticketTasks } from './ticket-tasks';

export const tickets: Partial<Operations<TicketOperations>> = { ...creation, ...listing, ...work };
