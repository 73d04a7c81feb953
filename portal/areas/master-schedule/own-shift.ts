/*
 * Shows an associate one shift and tells whether they can ask to exchange it, hand it over or
 * surrender it. A shift is found by its id whoever has it, and ownership only affects the three
 * flags. Selecting a part merely confirms that the shift still exists and returns the record.
 */
import type { RequestOperations } from '@app/domain/requests/operations';
import type { SchedulingOperations } from '@app/domain/schedule/operations';
import { type LoggedInContext, type Operations, refuse } from '../../operations';
import { canBeGivenAway, findShift } from '../schedule/shifts';
import { masterShift } from './shift-detail';

type HandledOperations = Pick<SchedulingOperations, 'findMasterScheduleDetail'> &
  Pick<RequestOperations, 'selectTransitionScheduleForRequest'>;

/** An associate looks at a shift, their own or one that a colleague shares. */
export const ownShifts: Operations<HandledOperations> = {
  findMasterScheduleDetail: ({ paramLong1 }, context) => findDetail(paramLong1, context),
  selectTransitionScheduleForRequest: (record, context) => {
    const id = record.ddsScheduleMasterSchedule?.masterScheduleGroupId;
    return findShift(context.store, id)
      ? { ...record, message: '' }
      : refuse('This shift no longer exists.');
  },
};

function findDetail(id: unknown, context: LoggedInContext) {
  const { store, session } = context;
  const shift = findShift(store, id);
  if (!shift) return refuse('This shift no longer exists.');
  // Both conditions are needed: a colleague's shift is shown with all three flags off, and so is
  // an own shift that cannot be given away, such as paid leave.
  const canAsk = shift.person.id === session.person.id && canBeGivenAway(shift, store);
  return {
    message: '',
    ddsScheduleMasterSchedule: masterShift(shift, context),
    canSwapMasterBySelf: canAsk,
    canReplaceMasterBySelf: canAsk,
    canSurrenderMasterSelf: canAsk,
    associateName: shift.person.name,
  };
}
