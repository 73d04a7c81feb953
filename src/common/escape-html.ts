const ENTITIES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

export function escapeHtml(text: string): string {
  return text.replace(/[&<>"]/g, (sign) => ENTITIES[sign]);
}

/** A message for an alert: line breaks and simple formatting stay, all other markup is escaped. */
export function messageHtml(text: string): string {
  return escapeHtml(text).replace(/&lt;(\/?(?:br|b|i|strong|em|p|ul|ol|li)\s*\/?)&gt;/gi, '<$1>');
}
