/*
 * Records who changed a worked shift or an adjustment, and when, and turns that history into
 * entries for display. Entries are appended and read back in the same order, with the date written
 * for the person who is looking.
 */
import type { Choice } from '@app/domain/session/choice';
import type { AuditTrailEntry } from '@app/domain/time/daily-timesheet';
import { dateTimeText } from '../../dates';
import type { LoggedInContext } from '../../operations';
import type { Person } from '../../store';
import type { Adjustment } from './adjustments';
import type { WorkedShift } from './punches';

export const AUDIT_REASONS: Choice[] = [
  { value: 1, label: 'Forgot to punch' },
  { value: 2, label: 'Clock was down' },
  { value: 3, label: 'Entered by mistake' },
  { value: 4, label: 'Agreed with the employee' },
];

interface Change {
  action: string;
  previousValue?: string;
  modifiedValue?: string;
  reasonId?: unknown;
}

/** Punches are audited with their shift, so that a deleted punch leaves a trace. */
type Audited = WorkedShift | Adjustment;

/**
 * The key is the record object itself, not its id. Replacing a shift or adjustment by a copy would
 * cut it off from its history, so it has to be changed in place.
 */
const trails = () => new Map<Audited, (Change & { by: Person; at: Date })[]>();

export function audit({ store, session }: LoggedInContext, record: Audited, change: Change): void {
  const all = store.records(trails);
  all.set(record, [...(all.get(record) ?? []), { ...change, by: session.person, at: new Date() }]);
}

export function trailOf({ store, session }: LoggedInContext, record: Audited): AuditTrailEntry[] {
  // An absent reasonId becomes NaN, matches no reason and leaves the label undefined.
  return (store.records(trails).get(record) ?? []).map(({ by, at, reasonId, ...change }) => ({
    ...change,
    modifiedBy: by.name,
    modifiedDate: dateTimeText(at, session.person),
    reason: AUDIT_REASONS.find(({ value }) => value === Number(reasonId))?.label,
  }));
}
