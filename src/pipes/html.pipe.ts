import { inject, Pipe, PipeTransform } from '@angular/core';
import { DomSanitizer, SafeHtml } from '@angular/platform-browser';
import { sanitizeHtml } from '@app/common/sanitize-html';

/** What makes markup fit a narrow screen, by element. Drawings keep small names, so their links are not meant. */
const SHAPES: Partial<Record<string, (element: HTMLElement) => void>> = {
  TABLE: scrollSideways,
  TD: (cell) => (cell.style.whiteSpace = 'normal'),
  A: (link) => (link.className = `messageBodyLink ${link.className}`.trim()),
};

/** Markup from the portal or from colleagues, safe to insert. */
@Pipe({ name: 'html' })
export class HtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);

  transform(markup: string | null | undefined): SafeHtml | '' {
    if (!markup) return '';
    const { body } = new DOMParser().parseFromString(markup, 'text/html');
    body
      .querySelectorAll<HTMLElement>('table, td, a')
      .forEach((element) => SHAPES[element.tagName]?.(element));
    return this.sanitizer.bypassSecurityTrustHtml(sanitizeHtml(body));
  }
}

function scrollSideways(table: HTMLElement): void {
  const block = table.ownerDocument.createElement('div');
  block.style.cssText = 'white-space: nowrap; overflow-x: scroll;';
  table.replaceWith(block);
  block.append(table);
}
