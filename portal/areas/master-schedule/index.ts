/*
 * Merges the operation tables of the neighbouring modules into one, which answers for four groups
 * of operations.
 */
import type { ManagementOperations } from '@app/domain/management/operations';
import type { MasterScheduleOperations } from '@app/domain/master-schedule/operations';
import type { RequestOperations } from '@app/domain/requests/operations';
import type { SchedulingOperations } from '@app/domain/schedule/operations';
import type { Operations } from '../../operations';
import { emptyShifts } from './empty-shift';
import { exchangeRequests } from './exchange-requests';
import { ownShifts } from './own-shift';
import { shiftChanges } from './shift-detail';
import { shiftTakers } from './shift-takers';
import { timeEdits } from './time-edit';
import { virtualForms } from './virtual-forms';
import { virtualOffers } from './virtual-offers';
import { virtualWeeks } from './virtual-week';
import { associateWeeks } from './week';

/** Some screens of master schedules call the operations of other areas, which leave them to this one. */
type HandledOperations = MasterScheduleOperations &
  ManagementOperations &
  RequestOperations &
  SchedulingOperations;

/**
 * If two of the spread tables define the same operation, the later one replaces the earlier
 * without an error, so order matters as soon as names overlap. `Partial` lets an operation without
 * a handler compile, so the compiler does not report one that is left out.
 */
export const masterSchedules: Partial<Operations<HandledOperations>> = {
  ...associateWeeks,
  ...shiftChanges,
  ...emptyShifts,
  ...ownShifts,
  ...exchangeRequests,
  ...shiftTakers,
  ...timeEdits,
  ...virtualForms,
  ...virtualOffers,
  ...virtualWeeks,
};
