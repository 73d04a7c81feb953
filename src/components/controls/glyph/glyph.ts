import { Directive, effect, ElementRef, inject, input } from '@angular/core';

const drawings = new Map<string, Element>();

/**
 * An icon of `ionicons/icons` for the rows of a long list, as large as the text. It is a copy of the bare drawing:
 * two `ion-icon` elements would double the time that a row takes.
 */
@Directive({
  selector: 'span[appGlyph]',
  host: { class: 'glyph', 'aria-hidden': 'true' },
})
export class Glyph {
  readonly appGlyph = input.required<string>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    effect(() => host.replaceChildren(drawingOf(this.appGlyph()).cloneNode(true)));
  }
}

function drawingOf(icon: string): Element {
  const drawing = drawings.get(icon) ?? parse(icon);
  drawings.set(icon, drawing);
  return drawing;
}

/** Adds what the icon element's own styles would. */
function parse(icon: string): Element {
  const markup = icon.slice(icon.indexOf('<svg'));
  const svg = new DOMParser().parseFromString(markup, 'image/svg+xml').documentElement;
  svg.setAttribute('style', 'display: block; width: 1em; fill: currentcolor; stroke: currentcolor');
  for (const part of svg.querySelectorAll('.ionicon-fill-none')) part.setAttribute('fill', 'none');
  for (const part of svg.querySelectorAll('.ionicon-stroke-width'))
    part.setAttribute('stroke-width', '32');
  return svg;
}
