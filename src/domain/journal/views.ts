import { getItemsByIds, isNullOrEmpty, isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { JournalViews } from './journal';

export const DateType = { TODAY: 3, LAST_WEEK: 4, CUSTOM: 5 } as const;
export const SortBy = { TIME: 1, NAME: 2 } as const;
export const ANY_SUBTYPE = -1;

/** One view of the journal, to be read or edited. */
export interface JournalFilterData extends JournalViews {
  mobileJournalFilter?: JournalViewFilter | null;
}

export interface JournalViewFilter {
  nameForNewView?: string | null;
  selectedDateTypeForNewView?: number | string | null;
  /** The first and the last day of a custom range, as ISO texts in UTC. */
  startDateForNewView?: string | null;
  endDateForNewView?: string | null;
  selectedSortByForNewView?: number | string | null;
  /** A text that the name of the task must contain. */
  searchTextForNewView?: string | null;

  allSubTypeList?: Choice[] | null;
  selectedSubTypeForNewView?: Choice['value'] | null;
  allDeptListForCurrStore?: Choice[] | null;
  selectedDeptListForNewView?: Choice['value'][] | null;
  /** The associates of the chosen departments. */
  allAssociateList?: Choice[] | null;
  selectedAssociateListForNewView?: Choice['value'][] | null;
}

export function namesView({ selectedLogJournalViewId }: JournalViews): boolean {
  return !isNullOrEmpty(selectedLogJournalViewId);
}

export function hasCustomRange({ selectedDateTypeForNewView }: JournalViewFilter): boolean {
  return isSameValue(selectedDateTypeForNewView, DateType.CUSTOM);
}

/** The first and the last day of the view's custom range; today where it has none. */
export function storedRange(form: JournalViewFilter): [Date, Date] {
  const read = (stored: string | null | undefined) => {
    const date = new Date(stored ?? NaN);
    return Number.isNaN(date.getTime()) ? new Date() : date;
  };
  return [read(form.startDateForNewView), read(form.endDateForNewView)];
}

/** The form as it is sent: only a custom range takes its days from the screen. */
export function withRange(
  form: JournalViewFilter,
  [start, end]: readonly Date[],
): JournalViewFilter {
  if (!hasCustomRange(form)) return form;
  return {
    ...form,
    startDateForNewView: start.toISOString(),
    endDateForNewView: end.toISOString(),
  };
}

/** The form with a new list of associates. Chosen ones that the list lacks are dropped. */
export function withAssociates(
  form: JournalViewFilter,
  allAssociateList: Choice[],
): JournalViewFilter {
  const kept = getItemsByIds(allAssociateList, form.selectedAssociateListForNewView ?? []);
  return {
    ...form,
    allAssociateList,
    selectedAssociateListForNewView: kept.map(({ value }) => value),
  };
}

/** "Bakery; Produce;" */
export function chosenNames(options: readonly Choice[] | null | undefined, ids: unknown): string {
  return getItemsByIds(options, ids ?? [])
    .map(({ label }) => `${label};`)
    .join(' ');
}
