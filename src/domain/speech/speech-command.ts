import type { PortalReply } from '@app/domain/portal/portal-reply';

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
  /** The portal waits for more once it has answered. */
  listenAgain?: boolean;
  /** "NAV" for a way through the app. */
  tesuType?: string | null;
  cmd?: string | null;
  appPage?: string | null;
  params?: Record<string, unknown> | null;
  /** What the user has to confirm first. */
  confirmInfo?: unknown[] | null;
}

const REPEAT = ['repeat', 'repeat that', 'say that again'];

/** Whether the user wants to hear the last answer again, as one of the things that were understood. */
export function asksToRepeat(heard: readonly string[]): boolean {
  return heard.some((text) => REPEAT.includes(text));
}
