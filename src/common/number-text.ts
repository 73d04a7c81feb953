type TextControl = HTMLInputElement | HTMLTextAreaElement;

/** The decimal keyboard of these devices has no minus sign. */
const LACKS_MINUS = /iPhone|iPad|iPod/;

/*
 * Numbers are typed into text fields: a number field of the browser empties its value while it shows "12-5", and makes
 * 25 of "2,5".
 */

/** Whether a typed text is one number. "1." counts too: the user may be typing "1.5". */
export function isNumberText(text: string): boolean {
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(text.trim());
}

/** Leaves only what `keep` returns of a typed text. The cursor stays before the same characters. */
export function keepTyped(control: TextControl, keep: (text: string) => string): string {
  const { value } = control;
  const cursor = control.selectionEnd ?? value.length;
  const rest = value.slice(cursor);
  const before = value.slice(0, cursor);
  const earlier = before.slice(0, -1);
  // A number ends at the first wrong character. One that was typed in its middle must not take the rest along.
  const isWrong = !!rest && keep(before) === keep(earlier);
  const kept = keep(isWrong ? earlier + rest : value);
  if (kept === value) return kept;
  control.value = kept;
  // Assigning has moved the cursor to the end.
  const moved = kept.endsWith(rest) ? kept.length - rest.length : cursor;
  control.setSelectionRange(moved, moved);
  return kept;
}

/** Replaces a decimal comma with the point that the portal expects. */
export function replaceDecimalComma(control: TextControl): void {
  keepTyped(control, (text) => text.replaceAll(',', '.'));
}

export function numberKeyboard(min?: number | null): 'decimal' | null {
  const isSigned = min === undefined || min === null || min < 0;
  return isSigned && LACKS_MINUS.test(navigator.userAgent) ? null : 'decimal';
}
