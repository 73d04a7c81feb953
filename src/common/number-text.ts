type TextControl = HTMLInputElement | HTMLTextAreaElement;

/** The decimal keyboard of these has no minus sign. */
const LACKS_MINUS = /iPhone|iPad|iPod/;

/*
 * Numbers are typed into text fields: a number field of the browser empties its value while it shows "12-5", and makes
 * 25 of "2,5".
 */

/** Whether a typed text is one number. Something like "1." counts, as it is on its way to be "1.5". */
export function isNumberText(text: string): boolean {
  return /^[+-]?(\d+\.?\d*|\.\d+)$/.test(text.trim());
}

/** Writes a decimal comma as the point that the portal reads; the cursor stays where it is. */
export function writePoint(control: TextControl): void {
  const { value, selectionStart, selectionEnd } = control;
  if (!value.includes(',')) return;
  control.value = value.replaceAll(',', '.');
  control.setSelectionRange(selectionStart, selectionEnd);
}

export function numberKeyboard(min?: number | null): 'decimal' | null {
  const isSigned = min === undefined || min === null || min < 0;
  return isSigned && LACKS_MINUS.test(navigator.userAgent) ? null : 'decimal';
}
