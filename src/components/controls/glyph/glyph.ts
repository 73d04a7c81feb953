import { Directive, effect, ElementRef, inject, input } from '@angular/core';

const drawings = new Map<string, Element>();

/**
 * An icon as large as the text: one of `ionicons/icons`, or the address of one of the app's own pictures. It is a copy
 * of the bare drawing. A few `ion-icon` elements take as long as the rest of a header, or of a row in a long list.
 */
@Directive({
  selector: 'span[appGlyph]',
  host: { class: 'glyph', 'aria-hidden': 'true' },
})
export class Glyph {
  readonly appGlyph = input.required<string>();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const show = (drawing: Element): void => host.replaceChildren(drawing.cloneNode(true));
    effect(() => {
      const icon = this.appGlyph();
      const drawing = drawings.get(icon);
      if (drawing) show(drawing);
      else if (icon.startsWith('data:')) show(parse(icon, icon));
      else void load(icon).then((loaded) => loaded && icon === this.appGlyph() && show(loaded));
    });
  }
}

/** Without a network there is no drawing, and the next icon of this address tries again. */
async function load(address: string): Promise<Element | undefined> {
  const text = await fetch(address)
    .then((reply) => reply.text())
    .catch(() => '');
  // A server can answer with its start page where a picture is missing.
  return text.includes('<svg') ? parse(address, text) : undefined;
}

/** Adds what the icon element's own styles would. */
function parse(icon: string, text: string): Element {
  const markup = text.slice(text.indexOf('<svg'));
  const svg = new DOMParser().parseFromString(markup, 'image/svg+xml').documentElement;
  svg.setAttribute('style', 'display: block; width: 1em; fill: currentcolor; stroke: currentcolor');
  for (const part of svg.querySelectorAll('.ionicon-fill-none')) part.setAttribute('fill', 'none');
  for (const part of svg.querySelectorAll('.ionicon-stroke-width'))
    part.setAttribute('stroke-width', '32');
  drawings.set(icon, svg);
  return svg;
}
