import type { PortalReply } from '@app/domain/session/portal-reply';

/** What the portal makes of a spoken command. */
export interface SpeechCommandReply extends PortalReply {
  /** Conversation and question, which the next command continues. */
  cid?: string | null;
  qcode?: string | null;
  /** Choices in place of an answer. */
  suggestions?: unknown[] | null;
  errorMessage?: string | null;
  errorVoice?: string | null;
  outputVoice?: string | null;
  /** The portal waits for more, once it has spoken. */
  listenAgain?: boolean;
  tesuType?: string | null;
  cmd?: string | null;
  appPage?: string | null;
  params?: Record<string, unknown> | null;
  /** What the user has to confirm first. */
  confirmInfo?: unknown[] | null;
}
