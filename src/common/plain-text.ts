/** What a person reads of a text with markup. */
export function plainText(markup: string | null | undefined): string {
  const text = String(markup ?? '');
  // Most texts have no markup, and a list would build a document for each of its rows.
  if (!/[<&\r]/.test(text)) return text.trim();
  return new DOMParser().parseFromString(text, 'text/html').body.textContent.trim();
}
