/*
 * Gathers the operations for supervisors into one table, keyed by operation name. Some names share
 * a function, so a change to enterRequestsOfOthers or queryRequestsOfOthers shows up in two
 * operations.
 */
import type { ManagementOperations } from '@app/domain/management/operations';
import type { Operations } from '../../operations';
import { bidsForSupervisors } from './bids';
import { approveRequest, cancelRequest, denyRequest, postSurrender } from './decisions';
import { viewRequest } from './detail';
import { requestsForEmployees } from './for-employee';
import { orgLists } from './org-lists';
import { timeOffCalendar } from './time-off-calendar';
import { enterRequestsOfOthers, queryRequestsOfOthers } from './waiting-requests';

/**
 * Where names clash, the later entry wins, so the order of the spreads matters.
 */
export const management: Partial<Operations<ManagementOperations>> = {
  ...requestsForEmployees,
  ...bidsForSupervisors,
  ...orgLists,
  ...timeOffCalendar,
  enterSubRequestList: enterRequestsOfOthers,
  enterSubRequestListFromDashboard: enterRequestsOfOthers,
  querySubRequestList: queryRequestsOfOthers,
  subRequestListSortBy: queryRequestsOfOthers,
  viewRequest,
  approveOrAcknowledged: approveRequest,
  denyRequest,
  cancelApprovedReqeust: cancelRequest,
  postSurrenderShift: postSurrender,
};
