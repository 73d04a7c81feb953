/*
 * Shapes the data that enterChangePassword returns and saveChangePassword takes.
 */
import type { PortalReply } from '@app/domain/portal/portal-reply';

export interface ChangePasswordData extends PortalReply {
  loginId?: string;
  oldPassword?: string;
  password?: string;
  confirmPassword?: string;
}
