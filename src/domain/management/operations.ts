import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { RequestSummary } from './manage-requests';

/** The requests that a supervisor decides on. */
export interface ManagementOperations {
  enterSubRequestList: Call<Credential, RequestSummary>;
  enterSubRequestListFromDashboard: Call<Credential, RequestSummary>;
}
