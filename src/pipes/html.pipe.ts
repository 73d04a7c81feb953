import { inject, Pipe, PipeTransform } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import { sanitizeHtml } from '@app/common/sanitize-html';

/** Adapts elements to a narrow screen. Tag names in SVG are in lower case, so links in drawings are left out. */
const ADAPTERS: Partial<Record<string, (element: HTMLElement) => void>> = {
  TABLE: scrollSideways,
  TD: (cell) => (cell.style.whiteSpace = 'normal'),
  A: (link) => (link.className = `messageBodyLink ${link.className}`.trim()),
};

/**
 * Containment clips the content and makes this box the viewport for `position: fixed`. The sanitizer removes elements
 * of this name, so no stray end tag can close the box early.
 */
const inBox = (markup: string) =>
  `<outside-html style="display: block; contain: content; overflow: auto hidden">${markup}</outside-html>`;

/** Markup from the portal or from colleagues, safe to insert: `<div [innerHTML]="body | html">`. */
@Pipe({ name: 'html' })
export class HtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(markup: string | null | undefined): SafeHtml | '' {
    if (!markup || typeof markup !== 'string') return '';
    const { body } = new DOMParser().parseFromString(markup, 'text/html');
    body
      .querySelectorAll<HTMLElement>('table, td, a')
      .forEach((element) => ADAPTERS[element.tagName]?.(element));
    return this.sanitizer.bypassSecurityTrustHtml(inBox(sanitizeHtml(body)));
  }
}

function scrollSideways(table: HTMLElement): void {
  const block = table.ownerDocument.createElement('div');
  block.style.cssText = 'white-space: nowrap; overflow-x: scroll;';
  table.replaceWith(block);
  block.append(table);
}
