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
    // The newest first: the page around a part can be drawn again once that part has handled its failure.
    return [...this.parts].reverse().filter((hasFailed) => hasFailed()).length > 0;
  }
}

/**
 * Whether what this component holds could not be drawn, so that it can show something else in its place. Set it to
 * false to try again. Call it in a field initializer.
 */
export function failedToDraw(): WritableSignal<boolean> {
  const hasFailed = signal(false);
  onDrawingFailure((view) => {
    if (hasFailed()) return false;
    hasFailed.set(true);
    // The error also ended the drawing of the page, so the parts after this one lack their new inputs.
    view.markForCheck();
    return true;
  });
  return hasFailed;
}

/**
 * Calls `handle` when this component could not be drawn. It answers whether something else now stands in its place;
 * otherwise the user reads an error. Call it in a constructor.
 */
export function onDrawingFailure(handle: (view: ChangeDetectorRef) => boolean): void {
  // Missing where a service of the whole app calls this.
  const view = inject(ChangeDetectorRef, { optional: true });
  if (!view) return;
  inject(DrawingFailures).add(() => {
    try {
      view.detectChanges();
      return false;
    } catch {
      return handle(view);
    }
  });
}
