import {
  afterNextRender,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  model,
  viewChild,
} from '@angular/core';

/** As in wheel.css. */
const ITEM_HEIGHT = 34;

/** A list that turns under the finger and comes to rest with one item in its middle. */
@Component({
  selector: 'app-wheel',
  template: `
    <div
      #column
      class="column"
      tabindex="-1"
      (scroll)="follow()"
      (wheel)="step($event)"
      (touchstart)="$event.stopPropagation()"
      (mousedown)="$event.stopPropagation()"
    >
      <div>
        <!-- Over the chosen item, for a tap, the keyboard and screen readers: the same choice as a plain list. -->
        <select #list [attr.aria-label]="name()" (change)="turnTo(list.selectedIndex)">
          @for (label of labels(); track label) {
            <option [selected]="$index === index()">{{ label }}</option>
          }
        </select>
        @for (label of labels(); track label) {
          <p
            class="figure"
            aria-hidden="true"
            [class.is-selected]="$index === index()"
            (click)="turnTo($index)"
          >
            {{ label }}
          </p>
        }
      </div>
    </div>
  `,
  styleUrl: './wheel.css',
})
export class Wheel {
  readonly labels = input.required<readonly string[]>();
  readonly name = input.required<string>();
  /** The item in the middle. */
  readonly index = model.required<number>();

  private readonly column = viewChild.required<ElementRef<HTMLElement>>('column');

  constructor() {
    // A sheet that is still opening cannot be scrolled, so the wheel turns once it has a size.
    const sizes = new ResizeObserver(() => this.turnTo(this.index()));
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
    afterNextRender(() => sizes.observe(this.column().nativeElement));
  }

  protected turnTo(index: number): void {
    this.index.set(index);
    this.column().nativeElement.scrollTop = index * ITEM_HEIGHT;
  }

  /** A mouse turns it by one item a notch. */
  protected step(event: WheelEvent): void {
    event.preventDefault();
    const next = this.index() + Math.sign(event.deltaY);
    if (next in this.labels()) this.turnTo(next);
  }

  protected follow(): void {
    const index = Math.round(this.column().nativeElement.scrollTop / ITEM_HEIGHT);
    this.index.set(Math.min(Math.max(index, 0), this.labels().length - 1));
  }
}
