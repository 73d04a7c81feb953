import type { ManagementOperations } from '@app/domain/management/operations';
import type { Operations } from '../../operations';
import { requestsForEmployees } from './for-employee';
import { enterRequestsOfOthers } from './waiting-requests';

export const management: Partial<Operations<ManagementOperations>> = {
  ...requestsForEmployees,
  enterSubRequestList: enterRequestsOfOthers,
  enterSubRequestListFromDashboard: enterRequestsOfOthers,
};
