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

/** A question that the user has to answer before the clock accepts a punch. */
export interface ClockAttest {
  question: string;
  answerType: number | string;
  /** Yes and no are the texts "true" and "false". */
  answer?: string | number | null;
}

/** The request and reply of a punch. In a reply, `message` can be the result or a question as well as an error. */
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
  /** Displayed if `message` is missing. */
  messages?: string | null;
  attests?: ClockAttest[] | null;
}

/** Milliseconds since the epoch, or 0 for none. */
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
  /** The punch that belongs to the transition. */
  mtcAssociate: ClockPunch;
  curTransDetail?: ClockTransDetail | null;
  transDetails?: ClockTransDetail[] | null;
}

/** The person who enters a PIN. */
export interface ClockAssociate extends PortalReply {
  associateId?: Id;
  externalAssociateId?: string;
  language?: string;
  pin?: string;
  transitionCode?: string;
}

export function newPunch({ associateId, language }: Credential, punchType: PunchType): ClockPunch {
  return {
    associateId,
    language,
    punchType,
    needConfirm: false,
    confirmed: false,
    showAttests: false,
    transitionCode: null,
    transitionOrgId: null,
    message: null,
    overrideAdminId: null,
  };
}

/** What the user has to do before the punch counts. A reply without a punch is a refusal. */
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
