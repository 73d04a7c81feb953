import type { RotationWeek, ScheduleRequestData } from './request-form';

/**
 * The weeks of the selected cycle. They are the form's own records, so a selected week stays selected when the length
 * changes.
 */
export function cycleWeeks({ rotationList, rotationNum }: ScheduleRequestData): RotationWeek[] {
  return (rotationList ?? []).slice(0, Number(rotationNum ?? 0));
}

export function withRotation(form: ScheduleRequestData): ScheduleRequestData {
  const cycle = cycleWeeks(form);
  return {
    ...form,
    rotationList: form.rotationList?.map((week) => ({
      ...week,
      isEffective: cycle.includes(week),
    })),
    rotationDescriptionStr: cycle.map(({ isApply }) => (isApply ? 'Y' : 'N')).join('-'),
  };
}
