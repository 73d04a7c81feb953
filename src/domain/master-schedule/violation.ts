/** A scheduling rule that a change breaks. The supervisor can allow it. */
export interface ScheduleViolation {
  constraintName: string;
  /** 4 breaks a law or a contract; 3 and below are less and less serious. */
  violationType: number;
  /** Whether this violation must be allowed before the change can be saved. */
  needAction?: boolean;
  allowed?: boolean;
  /** Whom it concerns, in lists of several candidates. */
  associateId?: number | string;
}

const FORBIDDEN = 4;
/** One color for each `violationType`. */
const SEVERITY_COLORS = [
  'var(--green)',
  'var(--green)',
  'var(--ion-text-color)',
  'var(--accent)',
  'var(--red)',
];

export function severityColor({ violationType }: ScheduleViolation): string {
  return SEVERITY_COLORS[Number(violationType)] ?? '';
}

/* Pages differ in which violations get a checkbox; the two functions below are their rules. */

export function needsAction({ needAction }: ScheduleViolation): boolean {
  return !!needAction;
}

export function canBeAllowed({ violationType }: ScheduleViolation): boolean {
  return Number(violationType) !== FORBIDDEN;
}

export function allAllowed(violations: readonly ScheduleViolation[] | null | undefined): boolean {
  return (violations ?? []).every(({ needAction, allowed }) => !needAction || !!allowed);
}
