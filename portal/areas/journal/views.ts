/*
 * Keeps each person's saved journal views and applies a view's settings to the runs. viewsOf owns
 * the list, and findView, viewList and saveView go through it, so a change is seen by the next
 * request. runsOfView narrows the runs in reach by day, text, department, associate and sub-type,
 * then sorts them. The settings of an unsaved view can be passed to it in the same way.
 */
import { isSameValue } from '@app/common/records';
import type { JournalViews } from '@app/domain/journal/journal';
import {
  ANY_SUBTYPE,
  DateType,
  hasCustomRange,
  type JournalFilterData,
  type JournalViewFilter,
  SortBy,
  storedRange,
} from '@app/domain/journal/views';
import type { Choice } from '@app/domain/session/choice';
import { choices } from '../../choices';
import { DAY_MS } from '../../dates';
import { type LoggedInContext, refuse } from '../../operations';
import { SUB_TYPES, subTypeOf } from './rows';
import { type Run, runsInReach } from './runs';

interface View {
  id: number;
  settings: JournalViewFilter;
}

/**
 * This object is shared as the starting point of new views, so it has to be copied or replaced,
 * never changed in place.
 */
export const NEW_VIEW: JournalViewFilter = {
  nameForNewView: '',
  selectedDateTypeForNewView: DateType.LAST_WEEK,
  selectedSortByForNewView: SortBy.TIME,
  selectedSubTypeForNewView: ANY_SUBTYPE,
  selectedDeptListForNewView: [],
  selectedAssociateListForNewView: [],
  searchTextForNewView: '',
};

/** The saved views, by the id of the person. */
const savedViews = () => new Map<number, View[]>();

export function viewsOf({ store, session: { person } }: LoggedInContext): View[] {
  const all = store.records(savedViews);
  const own = all.get(person.id) ?? [
    { id: 1, settings: { ...NEW_VIEW, nameForNewView: 'All tasks' } },
    {
      id: 2,
      settings: { ...NEW_VIEW, nameForNewView: 'Food safety', selectedSubTypeForNewView: 1 },
    },
  ];
  // Storing the list matters on first use: saveView pushes into the returned array, and without
  // this the new view would be lost with it.
  all.set(person.id, own);
  return own;
}

export function findView(id: unknown, context: LoggedInContext): View | undefined {
  return viewsOf(context).find((view) => isSameValue(view.id, id));
}

export function viewList(selected: number | null, context: LoggedInContext): JournalViews {
  return {
    message: '',
    selectedLogJournalViewId: selected,
    journalViewList: viewsOf(context).map(({ id, settings }) => ({
      value: id,
      label: settings.nameForNewView ?? '',
    })),
  };
}

export function associatesOf(settings: JournalViewFilter, context: LoggedInContext): Choice[] {
  const { store, session } = context;
  const stores = store.storesOf(session.focus.org).map(({ id }) => id);
  // Associates come from the stores in focus, narrowed by the chosen departments; with no
  // department chosen, the whole staff of those stores is offered.
  return choices(
    store.company.people.filter(
      (person) =>
        stores.includes(person.store ?? 0) &&
        isAmong(person.department, settings.selectedDeptListForNewView),
    ),
  );
}

/** A view with the lists that its choices come from. */
export function filterData(view: View, context: LoggedInContext): JournalFilterData {
  // The settings are spread first, so the fresh lists replace any old ones that were saved along
  // with a view.
  return {
    ...viewList(view.id, context),
    mobileJournalFilter: {
      ...view.settings,
      allSubTypeList: SUB_TYPES,
      allDeptListForCurrStore: choices(context.store.company.departments),
      allAssociateList: associatesOf(view.settings, context),
    },
  };
}

export function saveView(request: JournalFilterData, context: LoggedInContext): JournalFilterData {
  const name = request.mobileJournalFilter?.nameForNewView?.trim();
  if (!name) return refuse('Please give the view a name.');
  const views = viewsOf(context);
  const edited = findView(request.selectedLogJournalViewId, context);
  // Leaving out the edited view lets it be saved again under its own name. findView returns the
  // very object from this list, so comparing by identity works.
  if (views.some((view) => view !== edited && view.settings.nameForNewView === name))
    return refuse('You have a view of this name already.');
  // After the two starting views the first new one gets id 3. This holds while views are only
  // added: with one of three removed, the next would get 3 a second time.
  const view = edited ?? { id: views.length + 1, settings: NEW_VIEW };
  // The settings are replaced as a whole, which leaves the shared NEW_VIEW untouched. The trimmed
  // name goes last so that it wins over the one sent, and the duplicate check compares trimmed
  // names.
  view.settings = { ...request.mobileJournalFilter, nameForNewView: name };
  if (!edited) views.push(view);
  return filterData(view, context);
}

export function runsOfView(settings: JournalViewFilter, context: LoggedInContext): Run[] {
  const [first, last] = daysOf(settings, context).map((day) => day.getTime());
  const search = (settings.searchTextForNewView ?? '').trim().toLowerCase();
  const subType = Number(settings.selectedSubTypeForNewView ?? ANY_SUBTYPE);
  // last is the start of the final day, so adding DAY_MS takes in that whole day. The filters make
  // a new array, which means the sorting never reorders the stored runs. Empty search text matches
  // every name.
  const runs = runsInReach(context)
    .filter(({ start }) => start.getTime() >= first && start.getTime() < last + DAY_MS)
    .filter(({ name }) => name.toLowerCase().includes(search))
    .filter(({ kind }) => isAmong(kind.department, settings.selectedDeptListForNewView))
    .filter(({ completedBy }) => isAmong(completedBy, settings.selectedAssociateListForNewView))
    .filter((run) => subType === ANY_SUBTYPE || subTypeOf(run).value === subType)
    .sort((one, other) => other.start.getTime() - one.start.getTime());
  if (!isSameValue(settings.selectedSortByForNewView, SortBy.NAME)) return runs;
  // Sorting is stable, so runs of the same name stay in the order from above, newest first.
  return runs.sort((one, other) => one.name.localeCompare(other.name));
}

function daysOf(settings: JournalViewFilter, { store }: LoggedInContext): Date[] {
  // A custom range wins over the date type. Otherwise today is one day, and any other type means
  // seven, from day -6 through today.
  if (hasCustomRange(settings)) return storedRange(settings);
  const isToday = isSameValue(settings.selectedDateTypeForNewView, DateType.TODAY);
  return [store.day(isToday ? 0 : -6), store.day(0)];
}

/** An empty choice means all. */
function isAmong(id: unknown, chosen: readonly unknown[] | null | undefined): boolean {
  // Without a choice even a missing id passes, so a run with no known employee stays in an
  // unfiltered list.
  return !chosen?.length || chosen.some((one) => isSameValue(one, id));
}
