import { isNullOrEmpty } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Credential } from '@app/domain/session/credential';

export const PunchType = {
  IN: 1,
  OUT: 2,
  START_BREAK: 3,
  END_BREAK: 4,
  START_MEAL: 5,
  END_MEAL: 6,
  BREAK: 7,
  MEAL: 8,
  TRANS: 9,
  END_TRANS: 10,
} as const;
export type PunchType = (typeof PunchType)[keyof typeof PunchType];

export const AnswerType = { YES_NO: 1, NUMBER: 2, TEXT: 3 } as const;

type Id = number | string;

/** A question that the clock asks before it takes a punch. */
export interface ClockAttest {
  question: string;
  answerType: number | string;
  /** Yes and no are the texts "true" and "false". */
  answer?: string | number | null;
}

/** Request and reply of a punch. In a reply `message` is the result or a question, not only a refusal. */
export interface ClockPunch extends PortalReply, Partial<PunchTimes> {
  associateId: Credential['associateId'];
  language?: string | null;
  punchType: PunchType;
  needConfirm: boolean;
  confirmed: boolean;
  showAttests: boolean;
  clockId?: Id;
  transitionCode: number | null;
  transitionOrgId: Id | null;
  overrideAdminId: Id | null;
  /** Shown where `message` is missing. */
  messages?: string | null;
  attests?: ClockAttest[] | null;
}

/** Milliseconds since the epoch; 0 stands for none. */
interface PunchTimes {
  punchTime: number;
  buttonPressTime: number;
  submitTime: number;
  overrideTime: number;
}

export interface ClockTransDetail {
  orgId: Id;
  storeNum?: string;
  orgName?: string;
  startTimeStr?: string | null;
  endTimeStr?: string | null;
}

export interface ClockTransData extends PortalReply {
  /** The punch that the transition sheet completes. */
  mtcAssociate: ClockPunch;
  curTransDetail?: ClockTransDetail | null;
  transDetails?: ClockTransDetail[] | null;
}

/** Who identifies on the PIN pad. */
export interface ClockAssociate extends PortalReply {
  associateId?: Id;
  externalAssociateId?: string;
  language?: string;
  pin?: string;
  transitionCode?: string;
}

export function newPunch(
  { associateId, language }: Credential,
  punchType: PunchType,
  clockId?: Id,
): ClockPunch {
  return {
    associateId,
    language,
    punchType,
    clockId,
    needConfirm: false,
    confirmed: false,
    showAttests: false,
    transitionCode: null,
    transitionOrgId: null,
    message: null,
    overrideAdminId: null,
  };
}

/** What a reply asks of the associate before the punch counts. Without a punch in it, the portal has refused. */
export function nextStep(reply: ClockPunch): 'refused' | 'confirm' | 'attest' | 'done' {
  if (isNullOrEmpty(reply.punchType)) return 'refused';
  if (reply.needConfirm && !reply.confirmed) return 'confirm';
  return reply.showAttests && reply.attests?.length ? 'attest' : 'done';
}

export function replyText({ message, messages }: ClockPunch): string {
  return message || messages || '';
}

export function orgLabel({ storeNum, orgName }: ClockTransDetail): string {
  return [storeNum, orgName].filter(Boolean).join(' ');
}
