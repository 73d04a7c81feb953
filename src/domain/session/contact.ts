import { isBlank } from '@app/common/blank';
import type { Credential } from './credential';
import type { PortalReply } from '@app/domain/portal/portal-reply';

export interface ContactData extends PortalReply {
  email?: string;
  phone?: string;
  address?: string;
}

export type ContactMethod = 'email' | 'phone';

/** A message to support. */
export interface ContactUsRequest {
  credential: Credential;
  option: string;
  question: string;
  language: string;
  contactMethod: ContactMethod;
  email: string;
  phone: string | null;
  subject: null;
  message: null;
  receiver: null;
  deviceId: string;
  /** Each a file name, ";FILENAME;" and the content as a data URL. */
  attchments?: string[];
}

const MAX_TEXT_LENGTH = 255;

/** Checks a text that support requires. */
export function textFault(text: string | undefined): 'missing' | 'tooLong' | undefined {
  if (isBlank(text)) return 'missing';
  return (text ?? '').length > MAX_TEXT_LENGTH ? 'tooLong' : undefined;
}
