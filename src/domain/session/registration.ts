import { isSameValue } from '@app/common/records';
import type { Choice } from './choice';
import type { PortalReply } from '@app/domain/portal/portal-reply';

export interface RegisterInfo extends PortalReply {
  associateId?: string;
  password?: string;
  confirmPassword?: string;
  /** 0 asks questions One and Two, 1 only question Three. */
  isSSN?: number | string;
  questionItems?: Choice[];
  question1Id?: string;
  answer1?: string;
  question2Id?: string;
  answer2?: string;
  question3Id?: string;
  answer3?: string;
}

/** A security question that a new user has to answer, and usually selects. */
export interface AskedQuestion {
  /** The index of the question. */
  number: number;
  /** Undefined if the portal has chosen the question. */
  choices?: Choice[];
}

export function askedQuestions({ isSSN, questionItems }: RegisterInfo): AskedQuestion[] {
  const choices = questionItems ?? [];
  if (isSameValue(isSSN, 0)) {
    return [{ number: 0 }, { number: 1, choices }];
  }
  if (isSameValue(isSSN, 1)) return [{ number: 2, choices: choices.slice(0, 1) }];
  return [];
}

/** The text of the question with this id, which can be a number or a text. */
export function questionText({ questionItems }: RegisterInfo, id: string | undefined): string {
  return questionItems?.find(({ value }) => isSameValue(value, id))?.label ?? '';
}
