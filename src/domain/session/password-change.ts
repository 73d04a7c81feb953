import type { PortalReply } from './portal-reply';

export interface ChangePasswordData extends PortalReply {
  loginId?: string;
  oldPassword?: string;
  password?: string;
  confirmPassword?: string;
}
