const MARKDOWN_FIXED_FORMAT = 'markdown_fixed';
const MARKDOWN_DELIMITED_FORMAT = 'markdown_delimited';

/** The first characters of every markdown label that the store prints itself. */
export const IDENTIFIER_VALUE = '010';
const MIN_FIXED_CODE_LENGTH = 8;
/** The number of digits in a UPC. */
export const UPC_LENGTH = 12;

const DELIMITERS = /[|;,/\-#@.:+=?]/;

/** Five digits, of which the last three count the versions from 1. */
const CUSTOMER_VERSION = /^\d\d(?!000)\d{3}$/;

/** The layout of the store's own markdown labels that a code has; nothing for any other code. */
export function detectFormat(text?: string | null): string | undefined {
  if (!text) return undefined;
  if (isDelimited(text)) return MARKDOWN_DELIMITED_FORMAT;
  return isFixed(text) ? MARKDOWN_FIXED_FORMAT : undefined;
}

export function isValidDelimiter(text: unknown): text is string {
  return typeof text === 'string' && text.length === 1 && DELIMITERS.test(text);
}

function isDelimited(text: string): boolean {
  const [delimiter] = DELIMITERS.exec(text) ?? [];
  if (!delimiter) return false;
  const parts = text.split(delimiter);
  return (
    parts.every((part) => part && !DELIMITERS.test(part)) &&
    parts[0] === IDENTIFIER_VALUE &&
    CUSTOMER_VERSION.test(parts[parts.length - 1])
  );
}

function isFixed(text: string): boolean {
  return (
    text.length >= MIN_FIXED_CODE_LENGTH &&
    text.length !== UPC_LENGTH &&
    /^\d+$/.test(text) &&
    text.startsWith(IDENTIFIER_VALUE) &&
    CUSTOMER_VERSION.test(text.slice(-5))
  );
}
