/*
 * Turns a ticket status into its label and color, with a fallback for statuses that the tables
 * don't know.
 */
import type { Ticket } from './ticket';

export const TicketStatus = { PENDING: 0, COMPLETED: 1, IN_PROGRESS: 2, EXPIRED: 7 } as const;

/** The portal's own names for the statuses, which are not translated. */
const LABELS: Partial<Record<string, string>> = {
  0: 'Pending',
  1: 'Completed',
  2: 'In Progress',
  3: 'Delayed',
  4: 'Uncomplete-Unstart',
  5: 'Uncomplete-In Progress',
  6: 'Abandoned',
  7: 'Expired',
  8: 'Planned Event',
  9: 'Misassigned',
  10: 'dummy',
  19: 'Completed Late',
};

/**
 * Statuses without an entry, such as 3, "Delayed", are shown in grey.
 */
const COLORS: Partial<Record<string, string>> = {
  [TicketStatus.PENDING]: 'var(--orange)',
  [TicketStatus.COMPLETED]: 'var(--green)',
  [TicketStatus.IN_PROGRESS]: 'var(--teal)',
  [TicketStatus.EXPIRED]: 'var(--red)',
};

/**
 * Converting to a string lets 2 and '2' find the same label. Null or an unknown status gives an
 * empty one.
 */
export function statusLabel(status: Ticket['status']): string {
  return LABELS[String(status)] ?? '';
}

export function statusColor(status: Ticket['status']): string {
  return COLORS[String(status)] ?? 'var(--grey)';
}
