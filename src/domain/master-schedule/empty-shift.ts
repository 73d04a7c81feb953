import type { PageRecord } from '@app/domain/schedule/page-record';
import type { OffsetTool } from '@app/domain/schedule/quarter-hours';
import type { Credential } from '@app/domain/session/credential';
import type { ScheduleViolation } from './violation';

/** Names the associate, by id and name, and the week. */
export type EmptyShiftSlots = Pick<Credential, 'paramLong1' | 'paramString1' | 'paramString2'>;

/** A new shift of an associate. */
export interface EmptyShiftData extends PageRecord {
  deptOfHr?: { name?: string } | null;
  fullName?: string;
  selectWeekStartDateStr?: string;
  startOffsetTool?: OffsetTool | null;
  endOffsetTool?: OffsetTool | null;
  hasViolation?: boolean;
  mViolationList?: readonly ScheduleViolation[] | null;
}
