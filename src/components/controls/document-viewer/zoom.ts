import { Directive, ElementRef, inject, input } from '@angular/core';

const MAX_ZOOM = 5;
const STEP = 1.5;
const DOUBLE_TAP = 2.5;

interface Point {
  x: number;
  y: number;
}

/**
 * Enlarges what a scrolling element holds, by its buttons, two fingers or a double tap. The content takes its size
 * from the variable `--zoom`.
 */
@Directive({
  selector: '[appZoom]',
  exportAs: 'appZoom',
  host: {
    '[style.touch-action]': "'pan-x pan-y'",
    '(touchmove)': 'pinch($event)',
    '(touchend)': 'release()',
    '(dblclick)': 'toggle($event)',
  },
})
export class Zoom {
  /** What stays in its place when a button enlarges the content: a text is read from its start. */
  readonly appZoom = input<'start' | 'middle'>('start');

  private readonly area = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private factor = 1;
  private pinchStart?: { distance: number; factor: number };

  enlarge(): void {
    this.zoom(this.factor * STEP);
  }

  reduce(): void {
    this.zoom(this.factor / STEP);
  }

  protected pinch(event: TouchEvent): void {
    if (event.touches.length !== 2) return;
    event.preventDefault();
    const [one, other] = [...event.touches].map((touch) => this.pointOf(touch));
    const distance = Math.hypot(one.x - other.x, one.y - other.y);
    this.pinchStart ??= { distance, factor: this.factor };
    const middle = { x: (one.x + other.x) / 2, y: (one.y + other.y) / 2 };
    this.zoom((this.pinchStart.factor * distance) / this.pinchStart.distance, middle);
  }

  protected release(): void {
    this.pinchStart = undefined;
  }

  protected toggle(event: MouseEvent): void {
    this.zoom(this.factor > 1 ? 1 : DOUBLE_TAP, this.pointOf(event));
  }

  /** What lies at the given point of the screen stays there. */
  private zoom(wanted: number, { x, y }: Point = this.anchor()): void {
    const factor = Math.min(MAX_ZOOM, Math.max(1, wanted));
    const ratio = factor / this.factor;
    const { scrollLeft, scrollTop } = this.area;
    this.factor = factor;
    this.area.style.setProperty('--zoom', String(factor));
    this.area.scrollTo((scrollLeft + x) * ratio - x, (scrollTop + y) * ratio - y);
  }

  private anchor(): Point {
    const { clientWidth, clientHeight } = this.area;
    return this.appZoom() === 'start'
      ? { x: 0, y: 0 }
      : { x: clientWidth / 2, y: clientHeight / 2 };
  }

  private pointOf({ clientX, clientY }: { clientX: number; clientY: number }): Point {
    const { left, top } = this.area.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  }
}
