import { afterRenderEffect, computed, ElementRef, inject } from '@angular/core';

/** Focuses the component's first empty input when it appears, and again whenever `stage` has another value. */
export function focusFirstGap(stage: () => unknown): void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const current = computed(stage);
  afterRenderEffect(() => {
    current();
    const gap = [...host.querySelectorAll('input')].find(({ value }) => !value);
    gap?.focus({ preventScroll: true });
    gap?.scrollIntoView({ block: 'nearest' });
  });
}
