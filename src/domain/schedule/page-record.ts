import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';

/** A record of the scheduling server that a page gets and sends back whole. A screen that reads it gives it a type of its own. */
export interface PageRecord extends PortalReply {
  credential?: Credential;
  [field: string]: unknown;
}
