import { getNameByIds } from '@app/common/choice-labels';
import { getItemsByIds, isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { Id, Ticket, TicketListData, TicketType } from './ticket';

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
