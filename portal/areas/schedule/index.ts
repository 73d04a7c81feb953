/*
 * Connects the names of the scheduling operations to the functions that carry them out. Most
 * entries pass the request straight on; the others pick a slot of it or add a fixed argument, such
 * as the role in a share or the kind of time range. Ending a share is the one case with two steps,
 * and stopSharing keeps them in order.
 */
import type { SchedulingOperations } from '@app/domain/schedule/operations';
import type { EssScheduleData } from '@app/domain/schedule/schedule';
import { choices } from '../../choices';
import type { LoggedInContext, Operations } from '../../operations';
import { getSchedulingAlert } from '../analytics/scheduling-alerts';
import { findBid, findOwnBid, saveBid, withdrawBid } from './bids';
import { enterEssHome, findSchedule, findWeek } from './own-schedule';
import { addRange, storeRanges } from './ranges';
import { askToShare, colleaguesToAsk, endShare } from './sharing';
import { findDepartments, findTeam, initTeam } from './team';

/** Operations that only the screens of other areas use are in those areas. */
type HandledOperations = Omit<SchedulingOperations, 'findMasterScheduleDetail'>;

export const scheduling: Operations<HandledOperations> = {
  findScheduleDataMultipleWeeks: findSchedule,
  findScheduleData: findWeek,
  findScheduleDataNextDays: findWeek,
  enterMobileEssData: enterEssHome,
  getSchedulingAlert,

  // The schedule sent along is not read; the choices depend only on the user.
  createScheduleShareRequestFromMobile: (_schedule, context) => ({
    message: '',
    associateItems: choices(colleaguesToAsk(context)),
  }),
  saveScheduleShareRequest: askToShare,
  // As viewer, the user gives up seeing a colleague's schedule; as owner, in the next entry, the
  // user stops showing their own.
  deleteSharedAssociate: (schedule, context) => stopSharing('viewer', schedule, context),
  deleteSharedToAssociate: (schedule, context) => stopSharing('owner', schedule, context),

  initTeamScheduleData: initTeam,
  getTeamScheduleOrgTypes: findDepartments,
  refreshTeamScheduleData: findTeam,

  // Here paramLong1 is the id of a post; in the next entry findOwnBid reads it as the id of a
  // request.
  enterShowBidPostDetail: ({ paramLong1 }, context) => findBid(paramLong1, context),
  enterShowBidPostDetailFromMyRequestOnDashboard: findOwnBid,
  saveBid,
  deletePendingBidRequest: withdrawBid,

  addTimeRangeNew: (request) => addRange('available', request),
  addPreferTimeRangeNew: (request) => addRange('preferred', request),
  saveTimeRangeNew: (request) => storeRanges('available', request),
  savePreferTimeRangeNew: (request) => storeRanges('preferred', request),
  // storeRanges only checks and rewrites the list it is given, so the request must arrive without
  // the deleted range.
  deleteDayTimeRange: (request) => storeRanges('available', request),
  deletePreferDayTimeRange: (request) => storeRanges('preferred', request),
};

function stopSharing(
  role: 'owner' | 'viewer',
  { deleteSharedHrId, credential }: EssScheduleData,
  context: LoggedInContext,
): EssScheduleData {
  // This has to come first, because the schedule returned below lists the current shares again.
  endShare(role, deleteSharedHrId, context);
  return findSchedule(credential ?? {}, context);
}
