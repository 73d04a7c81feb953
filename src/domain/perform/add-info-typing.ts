import { text } from '@app/common/text';
import type { AddInfoRule } from './add-info';

export interface AddInfoValidation {
  /** Empty for a required text that is still blank, since that is no mistake of the user yet. */
  error: string;
  valid: boolean;
  /** Whether the text has the wrong type, as opposed to a length or value out of bounds. */
  typeError: boolean;
}

export interface AddInfoCounter {
  left: string;
  right: string;
  isOutOfBounds: boolean;
}

const NUMBER = /^-?\d+(\.\d+)?$/;
const VALID: AddInfoValidation = { error: '', valid: true, typeError: false };

const TYPE_HINTS = {
  any: '',
  text: 'task.addInfo.textOnly',
  number: 'task.addInfo.numberOnly',
  date: 'task.addInfo.dateOnly',
};

/** Checks the additional information while it is typed; `checkAddInfo` checks it when the task is saved. */
export function validateAddInfoInput(rule: AddInfoRule, typed: string): AddInfoValidation {
  const trimmed = typed.trim();
  if (rule.type === 'text' && /\d/.test(typed)) return wrongType('task.addInfo.textOnlyTip');
  if (rule.type === 'number' && trimmed && !NUMBER.test(trimmed)) {
    return wrongType('task.addInfo.numberOnlyTip');
  }
  if (!trimmed) return { ...VALID, valid: !rule.required };
  const key = brokenBound(rule, typed);
  return key ? { error: text(key, { ...rule }), valid: false, typeError: false } : VALID;
}

export function addInfoCommitBlocked(rule: AddInfoRule, typed: string): boolean {
  return !validateAddInfoInput(rule, typed).valid;
}

/** The hint beside the field, such as "(number only, 1–10)". Empty if any text is allowed. */
export function getAddInfoTypeDesc(rule: AddInfoRule): string {
  const parts = [text(TYPE_HINTS[rule.type]), boundsHint(rule)].filter(Boolean);
  return parts.length ? `(${parts.join(', ')})` : '';
}

/** The value or length beside its bounds; nothing for a rule without a bound other than 0. */
export function addInfoCounterDisplay(
  rule: AddInfoRule,
  typed: string,
): AddInfoCounter | undefined {
  const { type, min, max } = rule;
  if (!min && !max) return undefined;
  const isOutOfBounds = !!brokenBound(rule, typed);
  if (type !== 'number') return { left: `${typed.length}`, right: `${max || '--'}`, isOutOfBounds };

  const right = max === null ? `≥${min}` : min === null ? `${max}` : `${min}–${max}`;
  const trimmed = typed.trim();
  if (!trimmed) return { left: '—', right, isOutOfBounds: false };
  if (!NUMBER.test(trimmed)) return { left: '?', right, isOutOfBounds: true };
  return { left: `${Number(trimmed)}`, right, isOutOfBounds };
}

/**
 * The key of the message for a text out of bounds. For a number, 0 is a valid bound; for a length it means no bound.
 */
function brokenBound({ type, min, max }: AddInfoRule, typed: string): string | undefined {
  if (type === 'number') {
    if (min !== null && Number(typed) < min) return 'task.addInfo.minNumberTip';
    return max !== null && Number(typed) > max ? 'task.addInfo.maxNumberTip' : undefined;
  }
  if (min && typed.length < min) return 'task.addInfo.minTip';
  return max && typed.length > max ? 'task.addInfo.maxTip' : undefined;
}

function boundsHint({ type, min, max }: AddInfoRule): string {
  const unit = type === 'number' ? '' : ` ${text('task.addInfo.characters')}`;
  if (min && max) return `${min}–${max}${unit}`;
  if (min) return `${text('task.addInfo.min')} ${min}${unit}`;
  return max ? `${text('task.addInfo.max')} ${max}${unit}` : '';
}

function wrongType(key: string): AddInfoValidation {
  return { error: text(key), valid: false, typeError: true };
}
