/*
 * Edits the shelf fields and the two dates of one item, which it shares with its parent through a
 * two-way model. Nothing is changed in place: typing, leaving a field and picking a date each set
 * a new item made by a domain function, and the inputs and the capacity follow from it. A timer
 * focuses the first field after the form appears, unless a tap, some input or the end of the form
 * cancels it first.
 */
import {
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  model,
  viewChildren,
} from '@angular/core';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { SelectOnFocus } from '@app/components/controls/select-on-focus';
import { SHELF_LABELS, shelfText } from '@app/domain/production/shelf-surveys/shelf-facts';
import {
  SHELF_FIELDS,
  type ShelfField,
  type ShelfLocationItem,
  withEndDate,
  withShelfValue,
  withStartDate,
} from '@app/domain/production/shelf-surveys/shelf-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Leaves time for the loading overlay to close. */
const FOCUS_DELAY_MS = 800;
/** The fields that take only numbers: aisles and sides can also be letters. */
const NUMERIC: readonly ShelfField[] = ['restockingLimit', 'facings', 'depth', 'height'];

/** The location of one item. Focuses the aisle, unless the user has already tapped or typed something. */
@Component({
  selector: 'app-shelf-form',
  imports: [DatePickerBox, SelectOnFocus, TranslatePipe],
  host: { '(document:pointerdown)': 'cancelFocus()', '(document:input)': 'cancelFocus()' },
  template: `
    @for (field of fields; track field) {
      <label class="field">
        <span>{{ labels[field] | translate }}</span>
        <input
          #box
          appSelectOnFocus
          autocomplete="off"
          enterkeyhint="next"
          [attr.inputmode]="numeric.includes(field) ? 'decimal' : null"
          [value]="item()[field] ?? ''"
          (input)="type(field, box.value)"
          (blur)="leave(field, box)"
          (keydown.enter)="focus($index + 1)"
        />
      </label>
    }
    <p class="capacity">
      <span>{{ labels.shelfCapacity | translate }}</span>
      <b class="figure">{{ capacity() }}</b>
    </p>
    <div class="choices">
      <date-picker-box
        [label]="labels.startDate | translate"
        [selectedDate]="item().sourceStartDate"
        [maxDate]="item().sourceEndDate"
        [datePipe]="dateOnly"
        (dateChanged)="item.set(withStartDate(item(), $event))"
      />
      <date-picker-box
        [label]="labels.endDate | translate"
        [selectedDate]="item().sourceEndDate"
        [minDate]="item().sourceStartDate"
        [datePipe]="dateOnly"
        (dateChanged)="item.set(withEndDate(item(), $event))"
      />
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(max(8.5rem, 26%), 1fr));
      gap: 12px 8px;
      align-items: end;
    }
    .capacity,
    .choices {
      grid-column: 1 / -1;
    }
    .capacity {
      display: flex;
      align-items: baseline;
      justify-content: space-between;
      margin: 0;
    }
  `,
})
export class ShelfForm {
  private readonly uiTool = inject(UiTool);
  private readonly boxes = viewChildren<ElementRef<HTMLInputElement>>('box');
  /**
   * Starts with the form, and the id is kept for cancelFocus. An overlay that is open when the
   * time is up keeps the focus, and there is no second attempt.
   */
  private readonly focusTimer = setTimeout(
    () => this.uiTool.hasOpenOverlay() || this.focus(0),
    FOCUS_DELAY_MS,
  );

  readonly item = model.required<ShelfLocationItem>();

  protected readonly fields = SHELF_FIELDS;
  protected readonly labels = SHELF_LABELS;
  protected readonly numeric = NUMERIC;
  protected readonly dateOnly = [{ name: 'dateonly' }];
  /**
   * Computed from the item, never typed: it is shown as text and has no input of its own.
   */
  protected readonly capacity = computed(() => shelfText(this.item(), 'shelfCapacity'));
  protected readonly withStartDate = withStartDate;
  protected readonly withEndDate = withEndDate;

  constructor() {
    // Without this the timer could still fire after the form is gone.
    inject(DestroyRef).onDestroy(() => this.cancelFocus());
  }

  protected cancelFocus(): void {
    // Runs at every tap and input in the document. Clearing a timer that has already fired does
    // nothing, so no check is needed.
    clearTimeout(this.focusTimer);
  }

  protected focus(position: number): void {
    // The remainder makes Enter in the last field wrap around: with four fields, position 4 gives
    // 4 % 4 = 0, the first one. The boxes are in the order of the fields.
    const box = this.boxes().at(position % SHELF_FIELDS.length)?.nativeElement;
    // Keeps the browser from jumping to the field, so that the smooth scrolling below does the
    // whole move.
    box?.focus({ preventScroll: true });
    box?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }

  protected type(field: ShelfField, value: string): void {
    // Updating the model also notifies the parent, so each keystroke reaches the survey page.
    this.item.update((item) => withShelfValue(item, field, value));
  }

  /** Leaving an empty field changes nothing: the server can know a capacity without its factors. */
  protected leave(field: ShelfField, box: HTMLInputElement): void {
    if (!box.value) return;
    // A field also loses the focus when it is removed while rendering, which must not change signals.
    queueMicrotask(() => {
      // By now the rendering is over, and a removed box is no longer connected. The value comes
      // from the item rather than from the box, so this runs the stored value through
      // withShelfValue once more.
      if (box.isConnected) this.item.update((item) => withShelfValue(item, field, item[field]));
    });
  }
}
