const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/** Text as it is, for a place that reads HTML. */
export function escapeHtml(text: string): string {
  return text.replace(/[&<>"]/g, (sign) => ENTITIES[sign]);
}

/** A message for an alert: line breaks and plain emphasis stay, everything else is shown as it was written. */
export function messageHtml(text: string): string {
  return escapeHtml(text).replace(/&lt;(\/?(?:br|b|i|strong|em|p|ul|ol|li)\s*\/?)&gt;/gi, '<$1>');
}
