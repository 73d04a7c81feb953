import { afterNextRender, DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/** Two screens above and below. */
const RENDER_MARGIN = '200% 0px';

/**
 * One of the `blocks` of a long list. Far from the screen it keeps its height and hides its rows, so that a frame
 * costs no more after a thousand rows than after fifty. `content-visibility` would do that, but measured far slower.
 */
@Directive({ selector: 'div[appListBlock]', host: { class: 'list-block' } })
export class ListBlock {
  private readonly block = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    let observer: IntersectionObserver | undefined;
    afterNextRender(() => {
      const root = this.block.closest('ion-content')?.shadowRoot?.querySelector('[part=scroll]');
      if (!root) return;
      const follow = (changes: IntersectionObserverEntry[]) =>
        changes.forEach((one) => this.place(one));
      observer = new IntersectionObserver(follow, { root, rootMargin: RENDER_MARGIN });
      observer.observe(this.block);
    });
    inject(DestroyRef).onDestroy(() => observer?.disconnect());
  }

  private place({
    isIntersecting,
    boundingClientRect: { height },
  }: IntersectionObserverEntry): void {
    // A covered page has no size, and nothing on it is far.
    if (!height) return;
    this.block.style.height = isIntersecting ? '' : `${height}px`;
    this.block.classList.toggle('far', !isIntersecting);
  }
}
