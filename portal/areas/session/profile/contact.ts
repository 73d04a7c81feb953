/*
 * Gives the contact details of the current person, made up from login and id, and collects
 * questions to support in the store.
 */
import type { ContactData, ContactUsRequest } from '@app/domain/session/contact';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { LoggedInContext } from '../../../operations';

/** The questions that reached support, oldest first. */
export const supportQuestions = (): ContactUsRequest[] => [];

export function findContact(_credential: unknown, { session }: LoggedInContext): ContactData {
  const { login, id } = session.person;
  return {
    message: '',
    email: `${login}@example.com`,
    phone: `555-010-${id}`,
    address: '12 Maple Street, Lakeside',
  };
}

/** Reports its errors in `msg`. */
export function submitContactUs(
  request: ContactUsRequest,
  { store }: LoggedInContext,
): PortalReply {
  // Missing or blank questions are turned down and not stored. An empty msg is the sign of
  // success.
  if (!request.question?.trim()) return { msg: 'Please type your question.' };
  store.records(supportQuestions).push(request);
  return { msg: '' };
}
