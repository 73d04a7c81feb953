import { effect, type Signal, signal } from '@angular/core';

export interface Loading<T> {
  /** Undefined while it loads, and after a failure. */
  readonly value: Signal<T | undefined>;
  readonly isLoading: Signal<boolean>;
}

/**
 * The result of an asynchronous load as signals. It loads again when a signal changes that `load` reads before its
 * first `await`. Angular's `resource` would do this too, but adds 1 KB to the first download.
 */
export function awaited<T>(load: () => Promise<T>): Loading<T> {
  const value = signal<T | undefined>(undefined);
  const isLoading = signal(true);
  effect((onCleanup) => {
    let isCurrent = true;
    onCleanup(() => (isCurrent = false));
    value.set(undefined);
    isLoading.set(true);
    void load()
      .catch(() => undefined)
      .then((loaded) => {
        if (!isCurrent) return;
        value.set(loaded);
        isLoading.set(false);
      });
  });
  return { value, isLoading };
}
