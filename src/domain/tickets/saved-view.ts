import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Choice } from '@app/domain/session/choice';
import type { Credential } from '@app/domain/session/credential';
import type { Id } from './ticket';

/** A saved view of the list: a name and a window of time. Members that the app does not know are kept. */
export interface TicketFilter extends PortalReply {
  credential?: Credential | null;
  filterName?: string | null;
  orgTypes?: string | string[] | null;
  /** They arrive in the user's date format and go back as "2024-03-05". */
  schStartDate?: string | null;
  schEndDate?: string | null;
  /** Minutes and hours are offered as units. */
  showDateTimes?: boolean;
  endTimeMode?: Id | null;
  /** So many units of `endTimeType` are added to the end. */
  endTimeValue?: number | null;
  endTimeType?: Id | null;
  saveAsNew?: boolean;
}

export const EndTimeMode = { DATE: '0', NOW: '1' } as const;
export const EndTimeType = { NONE: '', MINUTES: '1', HOURS: '2', DAYS: '3', WEEKS: '4' } as const;

/** From this capability level on, saving and removing views needs a permission. */
const GUARDS_VIEWS = 3;

export function canSaveViews(level: number, may: (permission: string) => boolean): boolean {
  return level < GUARDS_VIEWS || may('SAVE_AND_REMOVE_TICKET_TASK_VIEWS');
}

/** The labels are text keys. */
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
