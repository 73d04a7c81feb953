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

/** Replaces a decimal comma with the point that the portal expects; the cursor stays where it is. */
export function replaceDecimalComma(control: TextControl): void {
  const { value, selectionStart, selectionEnd } = control;
  if (!value.includes(',')) return;
  control.value = value.replaceAll(',', '.');
  control.setSelectionRange(selectionStart, selectionEnd);
}

export function numberKeyboard(min?: number | null): 'decimal' | null {
  const isSigned = min === undefined || min === null || min < 0;
  return isSigned && LACKS_MINUS.test(navigator.userAgent) ? null : 'decimal';
}
