import { afterNextRender, DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

/** Tells when its element is within a screenful of what the page shows. */
@Directive({ selector: '[appNearView]' })
export class NearView {
  readonly appNearView = output();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const destroyRef = inject(DestroyRef);
    afterNextRender(async () => {
      // The margin counts only where the root is the element that scrolls.
      const root = await element.closest('ion-content')?.getScrollElement();
      // Ionic shows a new page a few frames after creating it, and further rows would delay that.
      while (element.closest('.ion-page-invisible') && !destroyRef.destroyed)
        await new Promise(requestAnimationFrame);
      if (destroyRef.destroyed) return;
      const observer = new IntersectionObserver(
        (changes) => {
          if (changes.some(({ isIntersecting }) => isIntersecting)) this.appNearView.emit();
        },
        { root, rootMargin: '100% 0px' },
      );
      observer.observe(element);
      destroyRef.onDestroy(() => observer.disconnect());
    });
  }
}
