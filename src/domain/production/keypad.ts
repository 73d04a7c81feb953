import { evaluate, type Result } from './arithmetic';
import type { Quantity } from './item';

export interface KeypadText {
  text: string;
  /** The next digit replaces the text. */
  isFresh: boolean;
}

export function pressKey({ text, isFresh }: KeypadText, key: string): KeypadText {
  const hasPoint = /\.\d*$/.test(text);
  if (key === '.' && isFresh && (hasPoint || !text)) return { text: '0.', isFresh: false };
  if (key === '.' && hasPoint) return { text, isFresh };
  return { text: isFresh && /\d/.test(key) ? key : text + key, isFresh: false };
}

export function backspace({ text }: KeypadText): KeypadText {
  return text.length > 1
    ? { text: text.slice(0, -1), isFresh: false }
    : { text: '0', isFresh: true };
}

export function formatQuantity(value: number): string {
  return Number.isInteger(value) ? String(value) : value.toFixed(2);
}

/** The result when the keypad closes. An incomplete end is completed with 0. */
export function calculateExpression(text: string): Result {
  const completed = text
    .trim()
    .replace(/[-+*/.]$/, '$&0')
    .replaceAll('()', '(0)');
  const expression = cleaned(completed)
    .replace(/\.{2,}/g, '.')
    .replace(/(\.\d+)\./g, '$1');
  return expression ? evaluate(expression) : { value: 0 };
}

/** The text after plus or minus; minus stops at 0. Undefined where the text has no value. */
export function stepped(text: string, step: 1 | -1): string | undefined {
  const { value } = text.trim() ? evaluate(cleaned(text)) : { value: 0 };
  if (value === undefined) return undefined;
  return formatQuantity(step < 0 ? Math.max(0, value - 1) : value + 1);
}

/**
 * Reads the number in a quantity field. This also works for an expression in the open keypad, since a scan does not
 * wait for it to close. Unexpected characters are not ignored: "1,5" must not be recorded as 15.
 */
export function readQuantity(quantity: Quantity | null | undefined): number | undefined {
  const text = String(quantity ?? '').trim();
  if (/^\d*\.?\d+$/.test(text)) return Number(text);
  if (/[^\d+\-*/().]/.test(text)) return undefined;
  const { value } = calculateExpression(text);
  return value === undefined ? undefined : Number(formatQuantity(value));
}

function cleaned(text: string): string {
  return text.replace(/[^\d+\-*/().]/g, '').replace(/\d(?=\()|\)(?=\d)/g, '$&*');
}

/** `devices` lists those on which the keypad does not work: "MAKER" or "MAKER:MODEL", separated by ";". */
export function isConfiguredNativeKeyboardDevice(
  devices: unknown,
  device: { manufacturer?: string; model?: string },
): boolean {
  const normalized = (name = '') => name.trim().toUpperCase();
  const maker = normalized(device.manufacturer);
  const model = normalized(device.model);
  if (typeof devices !== 'string' || !model) return false;
  const makers = maker.startsWith('ZEBRA') ? [maker, 'ZEBRA'] : [maker];
  return devices.split(';').some((piece) => {
    const [name, ...rest] = piece.split(':');
    const isMaker = !!normalized(name) && makers.includes(normalized(name));
    return isMaker && (!rest.length || normalized(rest.join(':')) === model);
  });
}
