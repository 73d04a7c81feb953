import type { RotationWeek, ScheduleRequestData } from './request-form';

/** The weeks of the chosen cycle: the form's own entries, so a tick outlives a change of the length. */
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
