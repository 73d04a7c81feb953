import { getItemsByIds, isNullOrEmpty, isSameValue } from '@app/common/records';
import type { Choice } from '@app/domain/session/choice';
import type { ChoiceValue, ScheduleRequestData } from './request-form';
import type { FormRow, RequestKind } from './request-kinds';

/** What decides which rows and buttons a form has. */
export interface FormState {
  kind: RequestKind;
  form: ScheduleRequestData;
  isNew: boolean;
}

export interface RowSettings {
  showsReasons: boolean;
  showsAllDay: boolean;
  isAllDay: boolean;
}

/** Flags of the form come as true, "true" or 1. */
export function isOn(flag: unknown): boolean {
  return ['true', '1'].includes(String(flag));
}

/** The chosen values that a new list still has. */
export function stillOffered(
  items: readonly Choice[] | null | undefined,
  chosen: readonly (ChoiceValue | undefined)[] | null | undefined,
): ChoiceValue[] {
  return getItemsByIds(items, chosen ?? []).map(({ value }) => value);
}

export function isPending({ requestStatusCode }: ScheduleRequestData): boolean {
  return requestStatusCode === 'P';
}

/** Whether the form can be edited. New ones always can; the record of a new missing punch lacks the flag. */
export function isEditable({ form, isNew }: FormState): boolean {
  return isOn(form.canEdit ?? isNew);
}

export function shownRows({ kind, form, isNew }: FormState, settings: RowSettings): FormRow[] {
  const conditions: Partial<Record<FormRow, boolean>> = {
    allDay: settings.showsAllDay,
    ranges: !settings.isAllDay,
    reason: settings.showsReasons && !!form.reasonItems?.length,
    taReason: settings.showsReasons && isOn(form[kind.taReasonFlag ?? 'taReasonCodeRequired']),
    comment: isNew || isPending(form),
    removePrevious: isOn(form.showRemovePrevTimeOff) || !!form.clearData,
    actionDate: !!form.actionDate,
    hours: !form.clearData,
  };
  return kind.rows.filter((row) => conditions[row] ?? true);
}

export function allowedActions({ kind, form, isNew }: FormState) {
  return {
    save: isNew || isPending(form),
    delete: !isNew && isPending(form),
    cancel: !isNew && !!kind.cancel && isOn(form.canCancel),
  };
}

export function isReasonOptional({ isReasonCodeRequired }: ScheduleRequestData): boolean {
  return isSameValue(isReasonCodeRequired, false);
}

/** Prepares a form from the portal for editing. */
export function openedForm({ kind, form, isNew }: FormState): ScheduleRequestData {
  if (isNew) return isReasonOptional(form) ? { ...form, reasonId: null } : form;
  if (!kind.rows.includes('additionalWork')) return form;
  const positions = (form.selectedDayIndexArray ?? []).map(Number);
  const selectableDayList = form.selectableDayList?.map((day, position) =>
    positions.includes(position) ? { ...day, noSelectionOption: true } : day,
  );
  return { ...form, selectableDayList };
}

/** A copy with the fields that the portal needs for saving. For availability, the grid adds the days. */
export function forSaving({ rows }: RequestKind, form: ScheduleRequestData): ScheduleRequestData {
  if (rows.includes('availability') || rows.includes('punches')) return form;
  const ticked = (form.selectableDayList ?? []).filter((day) => day.noSelectionOption);
  const saved = { ...form, selectedDayIndexArray: ticked.map(({ value }) => value) };
  if (!rows.includes('gig') || form.selectedDeptIdList?.length) return saved;
  const { orgIdToAddRole } = form;
  return { ...saved, selectedDeptIdList: isNullOrEmpty(orgIdToAddRole) ? [] : [orgIdToAddRole] };
}
