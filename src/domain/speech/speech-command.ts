import type { PortalReply } from '@app/domain/portal/portal-reply';

/** What the portal makes of a spoken command. */
export interface SpeechCommandReply extends PortalReply {
  /** Conversation and question, which the next command continues. */
  cid?: string | null;
  qcode?: string | null;
  /** Options for the user to choose from, instead of an answer. */
  suggestions?: unknown[] | null;
  errorMessage?: string | null;
  errorVoice?: string | null;
  outputVoice?: string | null;
  /** Whether the portal expects another command after its answer. */
  listenAgain?: boolean;
  /** "NAV" if the answer opens a page of the app. */
  tesuType?: string | null;
  cmd?: string | null;
  appPage?: string | null;
  params?: Record<string, unknown> | null;
  /** What the user has to confirm first. */
  confirmInfo?: unknown[] | null;
}

const REPEAT = ['repeat', 'repeat that', 'say that again'];

/** Whether the user has asked to repeat the last answer. `heard` lists all possible readings of the command. */
export function asksToRepeat(heard: readonly string[]): boolean {
  return heard.some((text) => REPEAT.includes(text));
}
