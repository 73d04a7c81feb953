import {
  afterRenderEffect,
  ChangeDetectorRef,
  DestroyRef,
  inject,
  Injectable,
  signal,
  type WritableSignal,
} from '@angular/core';
import type { ListLoad } from '@app/components/controls/list-state/list-load';
import { UiTool } from './ui-tool';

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
 * Calls `handle` when this component could not be drawn. It returns whether something else can be drawn now; otherwise
 * the user reads an error. Call it in a constructor.
 */
export function onDrawingFailure(
  handle: (view: ChangeDetectorRef, error: unknown) => boolean,
): void {
  // Missing where a service of the whole app calls this.
  const view = inject(ChangeDetectorRef, { optional: true });
  if (!view) return;
  inject(DrawingFailures).add(() => {
    try {
      view.detectChanges();
      return false;
    } catch (error) {
      return handle(view, error);
    }
  });
}

interface Kept {
  (): unknown;
  set(value: unknown): void;
}

/** What a reply changes on a page, and the load of its list. */
export interface ShownReply {
  /** First called after the page has been drawn, so it may name later fields. */
  shown: () => readonly Kept[];
  load?: Pick<ListLoad, 'refuse'>;
}

/**
 * Takes back a reply with which this page cannot be drawn: it counts as malformed, and what was shown before stays.
 * Call it in the constructor with the signals that the reply changes. A `ListLoad` that names them does it by itself.
 */
export function keepLastDrawn(shown: readonly Kept[]): void {
  keepEachLastDrawn({ shown: () => shown });
}

/** The same for a page with several replies. Those with which it can be drawn stay. */
export function keepEachLastDrawn(...replies: readonly ShownReply[]): void {
  const uiTool = inject(UiTool);
  const valuesOf = ({ shown }: ShownReply) => shown().map((one) => one());
  let drawn: unknown[][] | undefined;
  afterRenderEffect({ read: () => void (drawn = replies.map(valuesOf)) });
  onDrawingFailure((view, error) => {
    if (!drawn) return false;
    const changed = drawn
      .map((before, index) => ({ ...replies[index], before, after: valuesOf(replies[index]) }))
      .filter(({ before, after }) => after.some((value, index) => value !== before[index]));
    for (const { shown, before } of changed) setAll(shown, before);
    const refused = changed.filter(({ shown, before, after }) => {
      setAll(shown, after);
      if (canBeDrawn(view)) return false;
      setAll(shown, before);
      return true;
    });
    for (const { load } of refused) load?.refuse();
    if (refused.length) uiTool.showError(error);
    return refused.length > 0;
  });
}

function setAll(shown: ShownReply['shown'], values: readonly unknown[]): void {
  shown().forEach((one, index) => one.set(values[index]));
}

function canBeDrawn(view: ChangeDetectorRef): boolean {
  try {
    view.detectChanges();
    return true;
  } catch {
    return false;
  }
}
