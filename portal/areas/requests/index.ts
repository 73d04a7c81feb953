import type { RequestOperations } from '@app/domain/requests/operations';
import type { Operations } from '../../operations';
import { enterRequestList } from './requests';

export const ownRequests: Partial<Operations<RequestOperations>> = {
  enterMobileRequestListFromDashboard: enterRequestList,
};
