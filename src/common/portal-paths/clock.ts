/*
 * Gives '/mobileClockServer' its one operation; the property name becomes the path's last part.
 */
import type { Credential } from '@app/domain/session/credential';
import type { ClockInitReply } from '@app/domain/time/clock';
import type { Call } from '../portal-paths';

export interface ClockOperations {
  initClockForSollant: Call<Credential, ClockInitReply>;
}
