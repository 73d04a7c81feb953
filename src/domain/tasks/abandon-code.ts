import type { PortalReply } from '@app/domain/portal/portal-reply';

/** A reason for which the company lets a task be abandoned. */
export interface AbandonCode {
  value: number | string;
  label: string;
}

export interface AbandonCodes extends PortalReply {
  abandonCodeList?: AbandonCode[] | null;
}
