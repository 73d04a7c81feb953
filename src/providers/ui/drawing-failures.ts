import { DestroyRef, inject, Injectable } from '@angular/core';

/** Draws a part of a page again; true when that part has failed and has put something else in its place. */
type FailingPart = () => boolean;

/** Finds the part of a page that could not be drawn, so that the other parts go on. */
@Injectable({ providedIn: 'root' })
export class DrawingFailures {
  private readonly parts = new Set<FailingPart>();

  /** Call it in a constructor. */
  add(part: FailingPart): void {
    this.parts.add(part);
    inject(DestroyRef).onDestroy(() => this.parts.delete(part));
  }

  /** False when none of the parts has failed: the page itself has. */
  contain(): boolean {
    return [...this.parts].filter((hasFailed) => hasFailed()).length > 0;
  }
}
