import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { RequestListData } from './request-list';

/** An associate's own requests: time off, availability, swaps. */
export interface RequestOperations {
  enterMobileRequestListFromDashboard: Call<Credential, RequestListData>;
}
