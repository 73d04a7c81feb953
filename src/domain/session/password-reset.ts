import { isSameValue } from '@app/common/records';
import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The steps of a password reset: the login id, three questions one at a time, the new password. */
export interface MobileRegisterDetail extends PortalReply {
  loginId?: string;
  isLoginIdValid?: number | string;
  answerOder?: number | string;
  answerList?: { questionText: string }[];
  answer1?: string;
  answer2?: string;
  answer3?: string;
  isAllAnswerCorrect?: number | string;
  password?: string;
  confirmPassword?: string;
}

/** The input that the current step needs. */
export interface ResetStep {
  asksLoginId: boolean;
  /** The index of the current question. */
  question?: number;
  asksPassword: boolean;
}

export function resetStep(detail: MobileRegisterDetail): ResetStep {
  const { isLoginIdValid, isAllAnswerCorrect, answerOder } = detail;
  const asksQuestion = isSameValue(isLoginIdValid, 1) && isSameValue(isAllAnswerCorrect, 0);
  return {
    asksLoginId: isSameValue(isLoginIdValid, 0),
    question: asksQuestion
      ? [0, 1, 2].find((question) => isSameValue(question, answerOder))
      : undefined,
    asksPassword: isSameValue(isAllAnswerCorrect, 1),
  };
}
