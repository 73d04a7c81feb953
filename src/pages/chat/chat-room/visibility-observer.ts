import { DestroyRef, inject, Injectable } from '@angular/core';

/** Notifies the blocks of a conversation when they come within one screen height of the visible area, or leave it. */
@Injectable()
export class VisibilityObserver {
  private readonly listeners = new WeakMap<Element, (entry: IntersectionObserverEntry) => void>();
  private observer?: IntersectionObserver;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.observer?.disconnect());
  }

  /**
   * Starts watching a block. The listener is also called with the initial state. Returns a function that stops
   * watching.
   */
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
