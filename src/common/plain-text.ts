/** What a person reads of a text with markup. */
export function plainText(markup: string | null | undefined): string {
  return new DOMParser().parseFromString(markup ?? '', 'text/html').body.textContent.trim();
}
