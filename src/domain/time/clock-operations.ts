import type { Credential } from '@app/domain/session/credential';
import type { ClockInitReply } from './clock';
import type { Call } from '@app/domain/portal/services';

export interface ClockOperations {
  initClockForSollant: Call<Credential, ClockInitReply>;
}
