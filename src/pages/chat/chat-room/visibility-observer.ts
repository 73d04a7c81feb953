import { DestroyRef, inject, Injectable } from '@angular/core';

/** Tells the blocks of one conversation when they come within a screen's height of what is in sight, or leave it. */
@Injectable()
export class VisibilityObserver {
  private readonly listeners = new WeakMap<Element, (entry: IntersectionObserverEntry) => void>();
  private observer?: IntersectionObserver;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.observer?.disconnect());
  }

  /** The listener also hears how it is now. Returns what ends the watch. */
  watch(block: Element, listener: (entry: IntersectionObserverEntry) => void): () => void {
    this.observer ??= new IntersectionObserver(
      (entries) => entries.forEach((entry) => this.listeners.get(entry.target)?.(entry)),
      { root: block.closest('[role=log]'), rootMargin: '100% 0px' },
    );
    this.listeners.set(block, listener);
    this.observer.observe(block);
    return () => this.observer?.unobserve(block);
  }
}
