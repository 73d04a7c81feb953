/**
 * Hides every icon from screen readers as it enters the document, so that no template has to. The accessible name
 * belongs on the button around the icon, or on a `<span role="img" aria-label="…">` where the icon alone has a meaning.
 */
export function hideIconsFromScreenReaders(): void {
  new MutationObserver((changes) => {
    for (const { addedNodes } of changes)
      for (const node of addedNodes) if (node instanceof Element) hideIconsIn(node);
  }).observe(document.body, { childList: true, subtree: true });
}

function hideIconsIn(element: Element): void {
  const icons = element.matches('ion-icon') ? [element] : element.querySelectorAll('ion-icon');
  for (const icon of icons) icon.setAttribute('aria-hidden', 'true');
}
