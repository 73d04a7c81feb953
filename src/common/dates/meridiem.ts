import { hasLongMeridiem } from '../locale-formats';
import { textOf } from '../records';

/** Writes the meridiem that ends a time the way the portal chose: "10:30a" or "10:30am". */
export function applyMobileTimeMeridiem<T extends string | null | undefined>(text: T): T | string {
  if (!text) return text;
  const time = textOf(text).trim();
  const long = hasLongMeridiem();
  if (/[ap]m$/i.test(time)) {
    return time.replace(
      / ?([ap])m$/i,
      (_, letter: string) => letter.toLowerCase() + (long ? 'm' : ''),
    );
  }
  return long ? time.replace(/[ap]$/i, (letter) => `${letter.toLowerCase()}m`) : time;
}
