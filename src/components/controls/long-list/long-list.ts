import {
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  linkedSignal,
  Signal,
} from '@angular/core';
import { paging } from '@app/common/records';

const FIRST_ROWS = 20;
const ROWS_IN_BLOCK = 5;
/** Even a slow device draws this many rows within one frame. */
const SMOOTH_STEP = 2;
/** For a user who has nearly reached the last drawn row. */
const CATCH_UP_STEP = 5;

/** The rows of a long list that are drawn so far. */
export interface LongList<T> {
  readonly shown: Signal<readonly T[]>;
  /** The same rows, for a list that can be very long: each block goes into a `div[appListBlock]`. */
  readonly blocks: Signal<readonly (readonly T[])[]>;
  grow(step?: number): void;
}

/**
 * Draws a long list a piece at a time: its first rows at once, more of them as the user comes near the end. The
 * template shows `shown()` and puts an `app-list-end` after it.
 *
 * A list that is loaded again keeps its length, and with it the place where the user was; `restart` names what
 * makes it begin at the top. A list of high rows that is searched while typing asks for fewer `firstRows`.
 */
export function longList<T>(
  list: () => readonly T[],
  restart: () => unknown = () => undefined,
  firstRows = FIRST_ROWS,
): LongList<T> {
  const length = linkedSignal({ source: restart, computation: () => firstRows });
  const shown = computed(() => list().slice(0, length()));
  return {
    shown,
    blocks: computed(() => paging(shown(), ROWS_IN_BLOCK)),
    grow: (step = CATCH_UP_STEP) => {
      if (length() < list().length) length.update((rows) => rows + step);
    },
  };
}

/** An invisible element over the last screenful of a long list: when it comes into view, more rows are drawn. */
@Component({
  selector: 'app-list-end',
  template: '',
  host: {
    'aria-hidden': 'true',
    style: 'display: block; width: 1px; height: 100vh; margin-top: -100vh; pointer-events: none',
  },
})
export class ListEnd {
  readonly of = input.required<LongList<unknown>>();

  constructor() {
    const end = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // A busy device hands over several changes at once.
    const observer = new IntersectionObserver((changes) => {
      const seen = changes.findLast(({ isIntersecting }) => isIntersecting);
      if (seen) this.of().grow(seen.intersectionRatio < 0.5 ? SMOOTH_STEP : CATCH_UP_STEP);
    });
    inject(DestroyRef).onDestroy(() => observer.disconnect());
    // The observer tells of changes only: where new rows leave the end in sight, it has to look again.
    afterRenderEffect(() => {
      this.of().shown();
      observer.disconnect();
      observer.observe(end);
    });
  }
}
