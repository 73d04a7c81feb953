import type { ManagementOperations } from '@app/domain/management/operations';
import type { Operations } from '../../operations';
import { enterRequestsOfOthers } from './waiting-requests';

export const management: Partial<Operations<ManagementOperations>> = {
  enterSubRequestList: enterRequestsOfOthers,
  enterSubRequestListFromDashboard: enterRequestsOfOthers,
};
