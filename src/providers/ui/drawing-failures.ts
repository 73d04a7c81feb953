import {
  ChangeDetectorRef,
  DestroyRef,
  inject,
  Injectable,
  signal,
  type WritableSignal,
} from '@angular/core';

/** Draws a part of a page again; true when that part has failed and has put something else in its place. */
type FailingPart = () => boolean;

/** Finds the part of a page that could not be drawn, so that the other parts go on. */
@Injectable({ providedIn: 'root' })
export class DrawingFailures {
  private readonly parts = new Set<FailingPart>();

  add(part: FailingPart): void {
    this.parts.add(part);
    inject(DestroyRef).onDestroy(() => this.parts.delete(part));
  }

  /** False when none of the parts has failed: the page itself has. */
  handleFailedParts(): boolean {
    return [...this.parts].filter((hasFailed) => hasFailed()).length > 0;
  }
}

/**
 * Whether what this component holds could not be drawn, so that it can show something else in its place. Set it to
 * false to try again. Call it in a field initializer.
 */
export function failedToDraw(): WritableSignal<boolean> {
  const view = inject(ChangeDetectorRef);
  const hasFailed = signal(false);
  inject(DrawingFailures).add(() => {
    try {
      view.detectChanges();
      return false;
    } catch {
      hasFailed.set(true);
      return true;
    }
  });
  return hasFailed;
}
