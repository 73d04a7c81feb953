/*
 * Turns filter conditions, which are codes and ids, into the texts that the clipboard shows.
 * Choices pair each value with a translated label, and `selectionSummary` shortens a selection of
 * them to one line. `appliedFilterChips` builds on the same labels and pairs each one with a copy
 * of the filter that lacks just that condition, so removing a chip means adopting its `without`.
 * The filter passed in is not changed.
 */
import { getItemsByIds, isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import type { Choice } from '@app/domain/session/choice';
import { taskState, TaskStatusIdV20 } from '@app/domain/tasks/task-status';
import { type ClipboardFilterConditions, type FilterLists, TODAY_GROUP } from './filter';
import { Scope } from './scopes';

const { FUTURE, COMPLETE, OVERDUE, OPEN, EXPIRED, ENDING } = TaskStatusIdV20;

/** The statuses that a filter offers, in the order of each clipboard. */
export const STATUSES = [OPEN, ENDING, OVERDUE, COMPLETE, EXPIRED, FUTURE];
const CLASSIC_STATUSES = [FUTURE, COMPLETE, OVERDUE, OPEN, EXPIRED, ENDING];

/** Status labels of the current clipboard that differ from those of the other lists. */
const STATUS_LABELS: Partial<Record<number, string>> = {
  [COMPLETE]: 'sollant.clipboard30.completed',
  [OVERDUE]: 'sollant.clipboard30.overdue',
  [OPEN]: 'sollant.clipboard30.open',
  [ENDING]: 'sollant.clipboard30.dueSoon',
};

const SCOPE_LABELS: Record<Scope, string> = {
  [Scope.MINE]: 'sollant.clipboard30.myTask',
  [Scope.UNASSIGNED]: 'sollant.clipboard30.unassigned',
  [Scope.TEAM]: 'sollant.clipboard30.teamTasks',
};
const CLASSIC_SCOPE_LABELS = { ...SCOPE_LABELS, [Scope.UNASSIGNED]: 'clipboard.unassignedTasks' };

/** One condition in force, and the filter without it. */
export interface AppliedFilterChip {
  label: string;
  without: ClipboardFilterConditions;
}

/**
 * A code without a label of its own here falls back to the common one.
 */
export function getV30StatusLabel(code: number, count?: number): string {
  return text(STATUS_LABELS[code] ?? commonLabelKey(code), { count });
}

export function classicStatusChoices(): Choice[] {
  return CLASSIC_STATUSES.map((value) => ({ value, label: text(commonLabelKey(value)) }));
}

export function scopeChoices(scopes: readonly Scope[]) {
  return scopes.map((value) => ({ value, label: text(SCOPE_LABELS[value]) }));
}

export function classicScopeChoices(scopes: readonly Scope[]) {
  return scopes.map((value) => ({ value, label: text(CLASSIC_SCOPE_LABELS[value]) }));
}

/**
 * The label of a single choice, or else the number of choices. With a text for `all`, that text stands for a full
 * selection.
 */
export function selectionSummary(
  choices: readonly Choice[],
  selection: readonly Choice['value'][],
  { word, none, all }: { word: string; none: string; all?: string },
): string {
  // Ids that match no choice drop out here, so a selection of only unknown ids reads as `none`.
  const chosen = getItemsByIds(choices, selection);
  if (!chosen.length) return none;
  // This comes before the single label: with one choice in all, and that one chosen, the result is
  // `all`.
  if (all && chosen.length === choices.length) return all;
  return chosen.length === 1 ? chosen[0].label : `${chosen.length} ${word}`;
}

/** One chip for each active condition, except the range of dates. */
export function appliedFilterChips(
  filter: ClipboardFilterConditions,
  { questionListTypes, orgTypeList, employeeList }: FilterLists,
): AppliedFilterChip[] {
  // Ids are compared by `isSameValue`, so the choice 1 also removes '1': from ['1', 2, 99] it
  // leaves [2, 99]. Each of these fields must hold an array, even an empty one.
  const chips = (
    field: 'viewTypeIds' | 'statusId' | 'orgTypeIds' | 'employeeIds',
    choices: readonly Choice[],
  ) =>
    choices.map(({ value, label }) => ({
      label,
      without: { ...filter, [field]: filter[field].filter((id) => !isSameValue(id, value)) },
    }));
  const statuses = filter.statusId.map((value) => ({ value, label: getV30StatusLabel(value) }));
  // The type 0 means no condition: `Number` gives 0, or NaN for unreadable input, and the empty
  // list then yields no chip.
  const types = getItemsByIds(questionListTypes, Number(filter.questionTypeId) || []);
  const isToday = isSameValue(filter.taskSortId, TODAY_GROUP);
  // The order here is the order of the chips. The filter at the end drops conditions without a
  // label, such as an unknown status; they get no chip but remain in every `without` of the
  // others.
  return [
    ...(isToday ? [{ label: text('common.today'), without: { ...filter, taskSortId: 0 } }] : []),
    ...chips('viewTypeIds', scopeChoices(filter.viewTypeIds)),
    ...types.map(({ label }) => ({ label, without: { ...filter, questionTypeId: 0 } })),
    ...chips('statusId', statuses),
    ...chips('orgTypeIds', getItemsByIds(orgTypeList, filter.orgTypeIds)),
    ...chips('employeeIds', getItemsByIds(employeeList, filter.employeeIds)),
  ].filter(({ label }) => label);
}

/**
 * `taskState` takes a task, so the code is wrapped in one. An unknown code gives an empty key.
 */
function commonLabelKey(code: number): string {
  return taskState({ newTaskStatusIdV20: code })?.labelKey ?? '';
}
