import { questionBreaks } from '@app/common/error-text';
import { isSameValue } from '@app/common/records';
import { isOn } from './form-rules';
import type { OverlapCheckReply, ScheduleRequestData } from './request-form';
import type { RequestKind } from './request-kinds';

/** The message to show before a request is saved. After `refuse` it can't be saved. */
export interface CheckVerdict {
  step: 'refuse' | 'tell' | 'acknowledge' | 'confirm';
  message: string;
}

/** Interprets the reply to the portal's check. If undefined, the request can be saved without a message. */
export function checkVerdict(
  { check }: RequestKind,
  form: ScheduleRequestData,
  reply: OverlapCheckReply,
): CheckVerdict | undefined {
  if (reply.message) return { step: 'refuse', message: reply.message };
  return check === 'gig' ? gigVerdict(reply) : overlapVerdict(form, reply);
}

function gigVerdict(reply: OverlapCheckReply): CheckVerdict | undefined {
  const step = ({ 1: 'tell', 2: 'confirm' } as const)[Number(reply.alertMessageType)];
  const message = questionBreaks(reply.gigConfirmMessage ?? '');
  return step && message ? { step, message } : undefined;
}

function overlapVerdict(
  form: ScheduleRequestData,
  reply: OverlapCheckReply,
): CheckVerdict | undefined {
  const aboutBenefit = isOn(reply.hasBenefitRequestMessage);
  // The employee has already acknowledged the same in their own confirmation.
  if (!isOn(reply.hasOverlapMessage) && (!aboutBenefit || isOn(form.isRequireEmployeeAck))) {
    return undefined;
  }
  const withBenefit = aboutBenefit && !isSameValue(form.requestSubTypeId, 1);
  const parts = [withBenefit && reply.benefitRequestAlertContent, reply.overlapMessageContent];
  return { step: 'acknowledge', message: questionBreaks(parts.filter(Boolean).join('<br>')) };
}
