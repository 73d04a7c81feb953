/*
 * Tests which presses count as long ones, by sending pointer events to a small list and moving a
 * fake clock. The directive sits on the list while the press starts on a button inside it, so the
 * tests also show that the pressed element is the one emitted.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LongPress } from './long-press';

@Component({
  imports: [LongPress],
  template: '<div (appLongPress)="held($event)"><button>Row</button></div>',
})
class PressHost {
  readonly held = vi.fn<(element: Element) => void>();
}

/**
 * The events must bubble, as the directive listens on the list and not on the button.
 */
const at = (type: string, clientX = 0, clientY = 0) =>
  new PointerEvent(type, { clientX, clientY, bubbles: true });

describe('a long press', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  // Only the larger of the two distances counts: 10 and -10 give 10, which is still within the
  // tolerance, while -11 is beyond it and stops the timer.
  it.each<[string, PointerEvent | undefined, number, number]>([
    ['half a second', undefined, 500, 1],
    ['less', undefined, 499, 0],
    ['a finger that moves ten pixels each way', at('pointermove', 10, -10), 500, 1],
    ['one that moves further up', at('pointermove', 0, -11), 500, 0],
    ['one that is lifted', at('pointerup'), 500, 0],
    ['a mouse that leaves', at('pointerleave'), 500, 0],
  ])('of %s', (_name, event, duration, times) => {
    const fixture = TestBed.createComponent(PressHost);
    const list = (fixture.nativeElement as HTMLElement).firstElementChild as Element;
    const button = list.firstElementChild as Element;
    button.dispatchEvent(at('pointerdown'));
    if (event) list.dispatchEvent(event);
    vi.advanceTimersByTime(duration);
    expect(fixture.componentInstance.held.mock.calls).toEqual(Array(times).fill([button]));
  });

  it('ends with its list', () => {
    const fixture = TestBed.createComponent(PressHost);
    const list = (fixture.nativeElement as HTMLElement).firstElementChild as Element;
    list.dispatchEvent(at('pointerdown'));
    // Destroying the list clears the running timer, so the full 500 ms pass without a call.
    fixture.destroy();
    vi.advanceTimersByTime(500);
    expect(fixture.componentInstance.held).not.toHaveBeenCalled();
  });
});
