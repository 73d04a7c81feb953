/*
 * Turns the pointer events on a task's row into the outputs `swipe` and `open`, next to a button
 * that emits `pin`. `begin` notes where a press starts, `follow` decides whether it has become a
 * swipe, and `finish` reports the direction. The click comes after these, and `tap` uses the same
 * flag to decide whether it counts. Whether the pin button is uncovered is up to the parent,
 * through `showsPin`.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { OnDemandRow } from '@app/components/clipboard/on-demand-row';
import { isSideways, swipeDirection } from '@app/domain/clipboard/swipe';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Where a press began, and the pointer that made it.
 */
interface Gesture {
  pointerId: number;
  x: number;
  y: number;
}

/**
 * An on-demand task with a pin button that appears after a swipe. Keyboards and screen readers can use the button
 * directly.
 */
@Component({
  selector: 'app-pinnable-row',
  imports: [IonIcon, OnDemandRow, TranslatePipe],
  // Avoids checking all existing rows each time the list grows.
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'with-button' },
  template: `
    <button
      [appOnDemandRow]="task()"
      (pointerdown)="begin($event)"
      (pointermove)="follow($event)"
      (pointerup)="finish($event)"
      (pointercancel)="gesture = undefined"
      (click)="tap($event)"
    ></button>
    @if (task().id) {
      @let label =
        (isPinned() ? 'sollant.clipboard30.unpin' : 'sollant.clipboard30.pin') | translate;
      <button
        class="btn primary"
        [class.covered]="!showsPin()"
        [attr.aria-label]="label + ', ' + task().name"
        (click)="pin.emit()"
      >
        @if (showsPin()) {
          <ion-icon [src]="isPinned() ? unpinPicture : pinPicture" />
        }
        {{ label }}
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      gap: 12px;
    }
    .row {
      touch-action: pan-y;
    }
    :host > .btn {
      margin-top: 0;
      padding-block: 8px;
    }
    .covered:not(:focus-visible) {
      position: absolute;
      inset-inline-end: 0;
      opacity: 0;
      pointer-events: none;
    }
  `,
})
export class PinnableRow {
  readonly task = input.required<TaskListItem>();
  readonly isPinned = input.required<boolean>();
  readonly showsPin = input.required<boolean>();
  readonly swipe = output<'left' | 'right'>();
  readonly pin = output();
  readonly open = output();

  protected readonly pinPicture = 'assets/svg/sollant30/clipboard/pin.svg';
  protected readonly unpinPicture = 'assets/svg/sollant30/clipboard/unpin.svg';
  protected gesture?: Gesture;
  /**
   * Outlives the gesture, because the click arrives after `finish` has cleared that. The next
   * press resets it.
   */
  private wasSwiped = false;

  protected begin({ pointerId, clientX, clientY }: PointerEvent): void {
    this.gesture = { pointerId, x: clientX, y: clientY };
    this.wasSwiped = false;
  }

  protected follow(event: PointerEvent): void {
    const moved = this.movement(event);
    // Once recognised, a swipe stays one until the next press, even if the pointer moves back.
    if (!moved || this.wasSwiped || !isSideways(...moved)) return;
    this.wasSwiped = true;
    // With the capture, this button still gets the `pointerup` if the pointer is released outside
    // it.
    (event.currentTarget as Element).setPointerCapture(event.pointerId);
  }

  protected finish(event: PointerEvent): void {
    const moved = this.movement(event);
    if (!moved) return;
    this.gesture = undefined;
    // For an ordinary press this is false, so nothing is emitted and the click is left to `tap`.
    const direction = this.wasSwiped && swipeDirection(...moved);
    if (direction) this.swipe.emit(direction);
  }

  /** Ignores the click with which a mouse ends a swipe. Clicks from the keyboard have no `detail`. */
  protected tap({ detail }: MouseEvent): void {
    // A mouse click has a `detail` of 1 and is dropped after a swipe. One from the keyboard has 0
    // and opens the task even if the flag is still set from an earlier swipe.
    if (!this.wasSwiped || !detail) this.open.emit();
  }

  /**
   * The horizontal and vertical distance from the start: from (200, 300) to (140, 310) it is [-60,
   * 10], where a negative first number means left. Undefined without a press or for another
   * pointer, so a hovering mouse has no effect.
   */
  private movement({ pointerId, clientX, clientY }: PointerEvent): [number, number] | undefined {
    if (this.gesture?.pointerId !== pointerId) return undefined;
    return [clientX - this.gesture.x, clientY - this.gesture.y];
  }
}
