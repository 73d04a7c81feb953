import DOMPurify from 'dompurify';

/**
 * Markup from outside, without scripts, event handlers, and what could restyle the app or ask for a password. Text
 * formatting, lists, links, images and tables stay, with their classes and styles.
 */
export function sanitizeHtml(markup: string | Node): string {
  return DOMPurify.sanitize(markup, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog'],
    ADD_ATTR: ['target'],
  });
}
