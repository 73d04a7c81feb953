import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { Id } from './ticket';

/** A saved view of the ticket list, which has a name and a time range. Unknown fields are kept. */
export interface TicketFilter extends PortalReply {
  credential?: Credential | null;
  filterName?: string | null;
  orgTypes?: string | string[] | null;
  /** Received in the user's date format, but sent as "2024-03-05". */
  schStartDate?: string | null;
  schEndDate?: string | null;
  /** Whether minutes and hours are available as units. */
  showDateTimes?: boolean;
  endTimeMode?: Id | null;
  /** Added to the end, in the unit of `endTimeType`. */
  endTimeValue?: number | null;
  endTimeType?: Id | null;
  saveAsNew?: boolean;
}

export const EndTimeMode = { DATE: '0', NOW: '1' } as const;
export const EndTimeType = { NONE: '', MINUTES: '1', HOURS: '2', DAYS: '3', WEEKS: '4' } as const;

/** The first capability level at which saving and deleting views needs a permission. */
const GUARDS_VIEWS = 3;

export function canSaveViews(level: number, may: (permission: string) => boolean): boolean {
  return level < GUARDS_VIEWS || may('SAVE_AND_REMOVE_TICKET_TASK_VIEWS');
}

/** The units for the end time. Labels are text keys. */
export function endTimeUnits({ showDateTimes }: TicketFilter): Choice[] {
  const short = [
    { value: EndTimeType.MINUTES, label: 'tickets.ticketfilter.minutes' },
    { value: EndTimeType.HOURS, label: 'tickets.ticketfilter.hours' },
  ];
  return [
    { value: EndTimeType.NONE, label: 'tickets.ticketfilter.noUnit' },
    ...(showDateTimes ? short : []),
    { value: EndTimeType.DAYS, label: 'tickets.ticketfilter.days' },
    { value: EndTimeType.WEEKS, label: 'tickets.ticketfilter.weeks' },
  ];
}
