/*
 * Records finger strokes as SVG paths and answers with a PNG of them. Touching the paper starts a
 * path, each move extends the last one, and lifting ends it. The `strokes` signal feeds the
 * drawing on screen, the state of the Done button, the check for unsaved work and the final image,
 * so these agree.
 */
import { Component, ElementRef, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Sheet } from '@app/providers/ui/sheets';
import { beginStroke, drawOn, PEN_WIDTH, Point, Strokes, toPng } from './ink';

export interface DrawnSignature {
  /** A PNG as data URL. */
  signatureImage: string;
}

/** Takes a signature that is drawn with the finger. */
@Component({
  selector: 'app-finger-signature',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'task.TaskSignature.SignaturePad' | translate }}</h2>
      <svg
        #paper
        role="img"
        [attr.aria-label]="'task.TaskSignature.SignaturePad' | translate"
        [attr.stroke-width]="penWidth"
        (pointerdown)="begin($event)"
        (pointermove)="draw($event)"
        (pointerup)="lift()"
        (pointercancel)="lift()"
        (touchstart)="$event.stopPropagation()"
        (mousedown)="$event.stopPropagation()"
      >
        @for (stroke of strokes(); track $index) {
          <path [attr.d]="stroke" />
        }
      </svg>
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn" (click)="strokes.set([])">
          {{ 'common.Clear' | translate }}
        </button>
        <button type="button" class="btn primary" [disabled]="!strokes().length" (click)="done()">
          {{ 'common.Done' | translate }}
        </button>
      </div>
    </section>
  `,
  styles: `
    svg {
      display: block;
      width: 100%;
      height: 30rem;
      border: 1px solid var(--edge);
      border-radius: 8px;
      background: white;
      touch-action: none;
    }
    path {
      fill: none;
      stroke: black;
      stroke-linecap: round;
      stroke-linejoin: round;
    }
  `,
})
export class FingerSignatureSheet extends Sheet<DrawnSignature> {
  protected readonly penWidth = PEN_WIDTH;
  protected readonly strokes = signal<Strokes>([]);
  private readonly paper = viewChild.required<ElementRef<SVGElement>>('paper');
  /** Where the pen is. */
  private pen: Point | null = null;

  constructor() {
    super();
    // Asked through a function, so the answer follows the drawing: true from the first dot on,
    // false again after Clear.
    holdsUnsaved(() => !!this.strokes().length);
  }

  protected begin(touch: PointerEvent): void {
    // Further fingers that touch at the same time start no stroke.
    if (!touch.isPrimary) return;
    // Keeps the moves and the lift coming to the paper when the finger slides off its edge.
    // Without it, a lift outside would go unnoticed and `pen` would stay set.
    this.paper().nativeElement.setPointerCapture(touch.pointerId);
    this.pen = this.placeOf(touch);
    const stroke = beginStroke(this.pen);
    this.strokes.update((strokes) => [...strokes, stroke]);
  }

  protected draw(touch: PointerEvent): void {
    const last = this.pen;
    // Without a pen position there is no stroke to extend, as when a mouse moves over the paper
    // with no button pressed.
    if (!last || !touch.isPrimary) return;
    const next = this.placeOf(touch);
    this.pen = next;
    // Replaces the last path in a new array, since a signal does not report a change within the
    // same one. From a dot at 10,10, a move to 20,10 adds a curve that ends at 15,10; the next
    // move bends around 20,10. After Clear in mid-stroke there is no last path, and the list stays
    // empty.
    this.strokes.update((strokes) => [
      ...strokes.slice(0, -1),
      ...strokes.slice(-1).map((stroke) => drawOn(stroke, last, next)),
    ]);
  }

  protected lift(): void {
    this.pen = null;
  }

  protected done(): void {
    // The strokes are in screen pixels counted from the corner of the paper, so the image needs
    // the size of the paper as it is displayed now.
    const paper = this.paper().nativeElement.getBoundingClientRect();
    this.confirm({ signatureImage: toPng(this.strokes(), paper) });
  }

  private placeOf({ clientX, clientY }: PointerEvent): Point {
    // Measured anew for each event, so the place stays right if the paper has moved on the screen.
    const { left, top } = this.paper().nativeElement.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  }
}
