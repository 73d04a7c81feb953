/** Removes the markup except for line breaks: for alerts, which show all other tags as text. */
export function withoutMarkup(html: string): string {
  return html
    .split(/<br\s*\/?>/i)
    .map(plainText)
    .join('<br>');
}

const LINE_END = /(<br\s*\/?>|<\/(?:p|div|li)>)\s*/gi;

/** The text that markup shows. */
export function plainText(markup: string | null | undefined): string {
  const text = String(markup ?? '');
  // A shortcut for long lists: most texts have no markup, and parsing is slow.
  if (!/[<&\r]/.test(text)) return text.trim();
  const html = text.replace(LINE_END, '$1\n');
  return new DOMParser().parseFromString(html, 'text/html').body.textContent.trim();
}

/** The text without its tags, cut to `length` characters and "..." where that makes it shorter. */
export function subBody(markup: string | null | undefined, length: number): string {
  const text = String(markup ?? '').replace(/<[^>]+>/g, '');
  return text.length > length + 3 ? `${text.slice(0, length)}...` : text;
}
