import type { PortalReply } from '@app/domain/portal/portal-reply';

/** On which channels one kind of message reaches the user. */
export interface MessageOption {
  id: number;
  name: string;
  portal: boolean;
  dashboard: boolean;
  text: boolean;
  push: boolean;
  email: boolean;
  voice: boolean;
}

export interface MessageFilterSettings extends PortalReply {
  messageOptList?: MessageOption[];
  /** Whether the portal can also phone the user. */
  voiceNotificationEnabled?: boolean;
}
