import { DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

const HOLD_MS = 500;
/** A finger that moves further, up or sideways, scrolls. */
const MOVE_TOLERANCE_PX = 10;

/** Emits the element inside the host that was pressed long or right-clicked. One directive serves a whole list. */
@Directive({ selector: '[appLongPress]' })
export class LongPress {
  readonly held = output<Element>({ alias: 'appLongPress' });

  private timer?: ReturnType<typeof setTimeout>;
  private start = { x: 0, y: 0 };
  private hasFired = false;

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Not host listeners: each of those would run change detection on every move.
    host.addEventListener('pointerdown', (event) => this.press(event));
    host.addEventListener('pointermove', ({ x, y }) => {
      const moved = [x - this.start.x, y - this.start.y].map(Math.abs);
      if (Math.max(...moved) > MOVE_TOLERANCE_PX) this.release();
    });
    for (const end of ['pointerup', 'pointercancel', 'pointerleave'])
      host.addEventListener(end, () => this.release());
    host.addEventListener('contextmenu', (event) => {
      event.preventDefault();
      this.fire(event.target);
    });
    // Otherwise the lifted finger would tap whatever has opened under it.
    host.addEventListener('touchend', (event) => {
      if (this.hasFired && event.cancelable) event.preventDefault();
    });
    inject(DestroyRef).onDestroy(() => this.release());
  }

  private press({ x, y, target, button }: PointerEvent): void {
    this.release();
    this.hasFired = false;
    this.start = { x, y };
    if (button === 0) this.timer = setTimeout(() => this.fire(target), HOLD_MS);
  }

  private release(): void {
    clearTimeout(this.timer);
  }

  /** Fires once for each press: Android sends its context menu at about the time when the timer fires. */
  private fire(target: EventTarget | null): void {
    this.release();
    if (this.hasFired || !(target instanceof Element)) return;
    this.hasFired = true;
    this.held.emit(target);
  }
}
