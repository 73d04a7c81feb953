/** Selects the text field that has the cursor. Whatever replaces it, or opens over it, would swallow letters. */
export const TEXT_CURSOR = 'textarea:focus, input:focus:not([type=radio], [type=checkbox])';
