/*
 * Adds '/mobileTaServer/alertInfo' to the portal's paths, answered with a plain PortalReply.
 */
import type { Credential } from '@app/domain/session/credential';
import type { PortalReply } from '@app/domain/session/portal-reply';
import type { Call } from '../portal-paths';

export interface TaOperations {
  alertInfo: Call<Credential, PortalReply>;
}
