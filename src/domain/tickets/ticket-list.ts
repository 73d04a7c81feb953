import { getNameByIds } from '@app/common/choice-labels';
import { getItemsByIds, isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { Id, Ticket, TicketListData, TicketType } from './ticket';

/** What work on a ticket changes. All other fields tell it from others: portals name its id in a field of their own. */
const CHANGEABLE: ReadonlySet<string> = new Set<keyof Ticket>([
  ...(['status', 'execution', 'assignedTo', 'firstImgAttachUrl'] as const),
  ...(['selected', 'selectable'] as const),
]);

/** The tickets with one of these statuses. Without any, all statuses of the list count. */
export function ticketsOf(data: TicketListData, statuses: readonly Id[]): Ticket[] {
  const wanted = statuses.length ? statuses : (data.statusList ?? []).map(({ value }) => value);
  return (data.ticketList ?? []).filter(
    ({ status }) => !wanted.length || wanted.some((one) => isSameValue(one, status)),
  );
}

/** The chosen statuses, cut to fit a button; empty where they are all. */
export function statusSummary({ statusList }: TicketListData, statuses: readonly Id[]): string {
  const isAll = getItemsByIds(statusList, statuses).length === statusList?.length;
  return isAll ? '' : getNameByIds(statusList, statuses);
}

/** A copy to send, with only these tickets selected. */
export function withSelection(data: TicketListData, tickets: readonly Ticket[]): TicketListData {
  const ticketList = data.ticketList?.map((one) => ({ ...one, selected: tickets.includes(one) }));
  return { ...data, ticketList };
}

/** The entries of a newer list that are the same tickets as these. */
export function findAgain(tickets: Iterable<Ticket>, list: readonly Ticket[]): Ticket[] {
  const known = new Set([...tickets].map(identityOf));
  return list.filter((ticket) => known.has(identityOf(ticket)));
}

function identityOf(ticket: Ticket): string {
  return JSON.stringify(ticket, (key, value: unknown) => (CHANGEABLE.has(key) ? undefined : value));
}

export function typeOptions({ ticketTypeList }: TicketListData): Choice[] {
  return (ticketTypeList ?? []).map((type) => ({
    value: type.ticketTypeId,
    label: type.ticketTypeName,
  }));
}

export function templateOptions(data: TicketListData): Choice[] {
  const isChosen = (type: TicketType) => isSameValue(type.ticketTypeId, data.selectedTicketTypeId);
  return data.ticketTypeList?.find(isChosen)?.categoryQuestionOptionItems ?? [];
}

/** The list with the types of a new category. The first type is selected. */
export function withTypes(data: TicketListData, types: TicketType[]): TicketListData {
  const selectedTicketTypeId = types.at(0)?.ticketTypeId ?? null;
  return withFirstTemplate({ ...data, ticketTypeList: types, selectedTicketTypeId });
}

/** The list with another selected type. Its first template is selected. */
export function withType(data: TicketListData, selectedTicketTypeId: Id | null): TicketListData {
  if (isSameValue(selectedTicketTypeId, data.selectedTicketTypeId)) return data;
  return withFirstTemplate({ ...data, selectedTicketTypeId });
}

function withFirstTemplate(data: TicketListData): TicketListData {
  return { ...data, selectedCategory: templateOptions(data).at(0)?.value ?? null };
}
