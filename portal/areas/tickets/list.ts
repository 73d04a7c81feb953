import { isSameValue } from '@app/common/records';
import { offeredOptions } from '@app/domain/perform/options';
import type { TicketOperations } from '@app/domain/tickets/operations';
import {
  canSaveViews,
  EndTimeMode,
  EndTimeType,
  type TicketFilter,
} from '@app/domain/tickets/saved-view';
import type { TicketListData, TicketType } from '@app/domain/tickets/ticket';
import { statusLabel, TicketStatus } from '@app/domain/tickets/ticket-status';
import { choices } from '../../choices';
import { dateText, DAY_MS, HOUR_MS, MINUTE_MS } from '../../dates';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import { permissionsOf } from '../session/permissions';
import { ALL_KINDS, CATEGORIES } from './kinds';
import { type StoreTicket, ticketsInReach } from './records';
import { DELAYED, ticketReply } from './replies';

/** A saved range of due times, with dates such as "2024-03-05". */
interface SavedView extends TicketFilter {
  filterId?: number;
}

const ALL = 0;
const { PENDING, IN_PROGRESS, COMPLETED, EXPIRED } = TicketStatus;
const STATUSES = [PENDING, IN_PROGRESS, DELAYED, COMPLETED, EXPIRED];
const UNIT_MS: Partial<Record<string, number>> = {
  [EndTimeType.MINUTES]: MINUTE_MS,
  [EndTimeType.HOURS]: HOUR_MS,
  [EndTimeType.DAYS]: DAY_MS,
  [EndTimeType.WEEKS]: 7 * DAY_MS,
};
const NO_VIEW = 'This view does not exist any more.';
const NO_RIGHT = 'You may not change saved views.';

/** The saved views, by the id of the person. */
const savedViews = () => new Map<number, SavedView[]>();

type Listing = Pick<
  TicketOperations,
  | 'getTicketsList'
  | 'refreshTicketList'
  | 'getTicketTypesByNewCategoryId'
  | 'viewTicketFilter'
  | 'saveFilter'
  | 'removeFilter'
>;

export const listing: Operations<Listing> = {
  getTicketsList: (_credential, context) => ({ ...listReply({}, context), ticketList: [] }),
  refreshTicketList: listReply,
  getTicketTypesByNewCategoryId: (data) => ({ message: '', ticketTypeList: typesOf(data) }),

  viewTicketFilter: (data, context) => {
    const view = viewsOf(context).find(({ filterId }) => isSameValue(filterId, data.filterId));
    if (!view) return refuse(NO_VIEW);
    const shown = (day?: string | null) =>
      day ? dateText(midnight(day), context.session.person) : '';
    const [schStartDate, schEndDate] = [view.schStartDate, view.schEndDate].map(shown);
    return { ...view, message: '', schStartDate, schEndDate };
  },

  saveFilter: ({ credential: _credential, saveAsNew, ...view }: SavedView, context) => {
    if (!mayChangeViews(context)) return refuse(NO_RIGHT);
    const views = viewsOf(context);
    const old = saveAsNew ? undefined : views.find(({ filterId }) => filterId === view.filterId);
    if (!saveAsNew && !old) return refuse(NO_VIEW);
    if (views.some((other) => other !== old && other.filterName === view.filterName))
      return refuse('A view of this name exists already.');
    const filterId = old?.filterId ?? Math.max(...views.map((one) => one.filterId ?? 0)) + 1;
    if (old) Object.assign(old, view);
    else views.push({ ...view, filterId });
    return listReply({ filterId }, context);
  },

  removeFilter: (view: SavedView, context) => {
    if (!mayChangeViews(context)) return refuse(NO_RIGHT);
    const views = viewsOf(context);
    const index = views.findIndex(({ filterId }) => filterId === view.filterId);
    if (index < 0) return refuse(NO_VIEW);
    if (views.length === 1) return refuse('The last view cannot be removed.');
    views.splice(index, 1);
    return listReply({}, context);
  },
};

function listReply(data: TicketListData, context: LoggedInContext): TicketListData {
  const views = viewsOf(context);
  const view = views.find(({ filterId }) => isSameValue(filterId, data.filterId)) ?? views[0];
  const found = ticketsInReach(context)
    .filter((ticket) => isInView(ticket, view) && isChosen(ticket, data))
    .reverse();
  const replies = (tickets: StoreTicket[]) => tickets.map((one) => ticketReply(one, context));
  return {
    message: '',
    ticketList: replies(found),
    assignedToMeTicketList: replies(
      found.filter((one) => one.assignee === context.session.person.id),
    ),
    statusList: STATUSES.map((value) => ({ value, label: statusLabel(value) })),
    filters: views.map((one) => ({ value: one.filterId ?? 0, label: one.filterName ?? '' })),
    filterId: view.filterId,
    newCategoryList: choices([{ id: ALL, name: 'All types' }, ...CATEGORIES]),
    newSelectedCategoryId: data.newSelectedCategoryId ?? ALL,
    ticketTypeList: typesOf(data),
    selectedTicketTypeId: data.selectedTicketTypeId ?? null,
    selectedCategory: data.selectedCategory ?? null,
  };
}

/** A template is an answer to the type's first question. */
function typesOf({ newSelectedCategoryId }: TicketListData): TicketType[] {
  const types = ALL_KINDS.filter(({ category }) =>
    isSameValue(category, newSelectedCategoryId),
  ).map(({ id, name, creator }) => ({
    ticketTypeId: id,
    ticketTypeName: name,
    categoryQuestionOptionItems: [
      { value: '', label: 'All' },
      ...offeredOptions(creator()[0]).map(({ value, label }) => ({
        value: `${value}`,
        label: `${label}`,
      })),
    ],
  }));
  return types.length ? [{ ticketTypeId: ALL, ticketTypeName: 'All' }, ...types] : [];
}

function isChosen({ kind, creatorTask }: StoreTicket, data: TicketListData): boolean {
  const template = creatorTask.rootQuestionLog?.subQuestionLogList?.at(0)?.selectedValueInt;
  const fits = (wanted: unknown, own: unknown) => !wanted || isSameValue(wanted, own);
  return (
    fits(data.newSelectedCategoryId, kind.category) &&
    fits(data.selectedTicketTypeId, kind.id) &&
    fits(data.selectedCategory, template)
  );
}

function isInView({ due }: StoreTicket, view: SavedView): boolean {
  const { schStartDate, schEndDate, endTimeMode, endTimeValue, endTimeType } = view;
  const lastDay = schEndDate ? midnight(schEndDate).getTime() + DAY_MS : Infinity;
  const end = isSameValue(endTimeMode, EndTimeMode.NOW) ? Date.now() : lastDay;
  const added = (endTimeValue ?? 0) * (UNIT_MS[String(endTimeType)] ?? 0);
  return (!schStartDate || due >= midnight(schStartDate)) && due.getTime() <= end + added;
}

function viewsOf({ store, session: { person } }: LoggedInContext): SavedView[] {
  const all = store.records(savedViews);
  const views = all.get(person.id) ?? firstViews(store.day(-14));
  all.set(person.id, views);
  return views;
}

function firstViews(since: Date): SavedView[] {
  const open = {
    orgTypes: 'Store',
    endTimeMode: EndTimeMode.DATE,
    endTimeValue: 0,
    endTimeType: '',
  };
  const recent = { ...open, schStartDate: since.toLocaleDateString('en-CA') };
  const soon = { endTimeMode: EndTimeMode.NOW, endTimeValue: 8, endTimeType: EndTimeType.HOURS };
  return [
    { ...recent, filterId: 1, filterName: 'Recent' },
    { ...recent, ...soon, filterId: 2, filterName: 'Due this shift', showDateTimes: true },
    { ...open, filterId: 3, filterName: 'All time' },
  ];
}

function mayChangeViews({ configuration, session }: LoggedInContext): boolean {
  const level = Number(configuration['NEED_SEVER_CODE_VERSION']);
  return canSaveViews(level, (code) => permissionsOf(session.person).includes(code));
}

function midnight(day: string): Date {
  return new Date(`${day}T00:00`);
}
