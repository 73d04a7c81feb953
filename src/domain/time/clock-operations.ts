/*
 * Types the web clock's calls to the portal by pairing each request with its reply.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { ClockInitReply } from './clock';
import type { ClockAssociate, ClockPunch, ClockTransData } from './punch';

export interface ClockOperations {
  initClockForSollant: Call<Credential, ClockInitReply>;
  enterTrans: Call<ClockPunch, ClockTransData>;
  processPunch: Call<ClockPunch, ClockPunch>;
  validateAssociateAdmin: Call<ClockAssociate, ClockAssociate>;
  /**
   * Unlike the check of an administrator, this one replies with no associate record, just the
   * common reply.
   */
  validateAssociatePin: Call<ClockAssociate, PortalReply>;
}
