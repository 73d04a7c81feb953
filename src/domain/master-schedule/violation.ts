/** A scheduling rule that a change breaks. The supervisor can allow it. */
export interface ScheduleViolation {
  constraintName: string;
  /** 4 breaks a law or a contract; 3 and below are less and less serious. */
  violationType: number;
  /** The change goes on only once this one is allowed. */
  needAction?: boolean;
  allowed?: boolean;
  /** Whom it concerns, in lists of several candidates. */
  associateId?: number | string;
}

const FORBIDDEN = 4;
/** By `violationType`. */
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

/* Which violations get a box to tick differs from page to page. */

export function needsAction({ needAction }: ScheduleViolation): boolean {
  return !!needAction;
}

export function canBeAllowed({ violationType }: ScheduleViolation): boolean {
  return Number(violationType) !== FORBIDDEN;
}

export function allAllowed(violations: readonly ScheduleViolation[] | null | undefined): boolean {
  return (violations ?? []).every(({ needAction, allowed }) => !needAction || !!allowed);
}
