import type { ModuleRows } from '@app/providers/navigation/module-row';

export const ticketModules: ModuleRows = {
  Tickets: {
    access: ({ may, has }) =>
      (may('EEM_TICKET_CREATE') || may('EEM_TICKET_TASK_MANAGE')) && has('task'),
  },
  'create-new-ticket': { access: ({ may }) => may('EEM_TICKET_CREATE') },
};
