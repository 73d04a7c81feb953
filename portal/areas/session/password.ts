/*
 * Lets people replace a password, either by answering their security questions or by giving the
 * current one. In a reset, the detail record travels back and forth: validateLoginId adds the
 * questions, validateAnswer moves through them one at a time, and saveNewPassword stores the
 * result. No progress is kept in the store between these calls. New passwords from both routes
 * pass passwordFault before saveAccount.
 */
import type { ChangePasswordData } from '@app/domain/session/password-change';
import type { MobileRegisterDetail } from '@app/domain/session/password-reset';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { DONE, refuse, type RequestContext } from '../../operations';
import type { Store } from '../../store';
import { accountOf, authenticate, passwordFault, questionText, saveAccount } from './accounts';

export function enterResetPassword(): MobileRegisterDetail {
  return { message: '', loginId: '', isLoginIdValid: 0, answerOder: 0, isAllAnswerCorrect: 0 };
}

export function validateLoginId(
  detail: MobileRegisterDetail,
  { store }: RequestContext,
): MobileRegisterDetail {
  const person = store.person(detail.loginId ?? '');
  if (!person) return refuse('We do not know this user ID.');
  const { answers } = accountOf(store, person.login);
  const answerList = answers.map(([question]) => ({ questionText: questionText(question) }));
  // Replaces the typed ID with the login on record, which the next steps send back, and starts at
  // the first question.
  return { ...detail, loginId: person.login, isLoginIdValid: 1, answerOder: 0, answerList };
}

export function validateAnswer(
  detail: MobileRegisterDetail,
  { store }: RequestContext,
): MobileRegisterDetail {
  const order = Number(detail.answerOder);
  const right = rightAnswers(detail, store);
  // A position outside the list, or one that is not a number, yields undefined and is refused like
  // a wrong answer.
  if (!right[order]) return refuse('This answer is not correct.');
  // With two questions, a right answer at position 0 moves on to 1; a right answer at position 1
  // finds 2 < 2 false and sets isAllAnswerCorrect.
  return order + 1 < right.length
    ? { ...detail, answerOder: order + 1 }
    : { ...detail, isAllAnswerCorrect: 1 };
}

/** Checks every answer again, since the caller could have changed the record. */
export function saveNewPassword(
  detail: MobileRegisterDetail,
  { store }: RequestContext,
): PortalReply {
  const person = store.person(detail.loginId ?? '');
  if (!person || rightAnswers(detail, store).includes(false)) {
    return refuse('Please answer your security questions first.');
  }
  const fault = passwordFault(detail.password, detail.confirmPassword);
  if (fault) return refuse(fault);
  // Passes the password alone, so the security answers stay as they were.
  saveAccount(store, person.login, { password: detail.password });
  return DONE;
}

export function changePassword(data: ChangePasswordData, { store }: RequestContext): PortalReply {
  const person = authenticate(store, data.loginId ?? '', data.oldPassword ?? '');
  if (!person) return refuse('The user ID or the current password is not correct.');
  const fault = passwordFault(data.password, data.confirmPassword);
  if (fault) return refuse(fault);
  saveAccount(store, person.login, { password: data.password });
  return DONE;
}

/**
 * Pairs stored and given answers by position and returns one result per stored question. An
 * account with two questions therefore ignores answer3.
 */
function rightAnswers(detail: MobileRegisterDetail, store: Store): boolean[] {
  const given = [detail.answer1, detail.answer2, detail.answer3];
  const { answers } = accountOf(store, store.person(detail.loginId ?? '')?.login ?? '');
  return answers.map(([, answer], index) => same(answer, given[index]));
}

/**
 * Ignores case and outer spaces, so " Lakeside" matches "lakeside". A missing answer is compared
 * as an empty text.
 */
function same(answer: string, given = ''): boolean {
  return answer.trim().toLowerCase() === given.trim().toLowerCase();
}
