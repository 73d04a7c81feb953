/*
 * Shows the fields of one case in the order of CASE_FIELDS: as plain text where the label settled
 * them, otherwise as a date picker or a text box. The component keeps no values of its own. What
 * is typed or picked goes out through `changed`, and the fields show whatever `form` then holds.
 * Leaving a box sends its finished text and then `left`, while Enter moves on to the next field
 * or, after the last one, sends `completed`. The parent can also ask for a delayed focus, for
 * which one shared timer is kept.
 */
import { Component, DestroyRef, ElementRef, inject, input, output } from '@angular/core';
import { formatIonDate } from '@app/common/dates/control-texts';
import { keepTyped } from '@app/common/number-text';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { SelectOnFocus } from '@app/components/controls/select-on-focus';
import {
  CASE_FIELDS,
  type CaseField,
  type CaseForm,
  finishedText,
  nextField,
  WHILE_TYPING,
} from '@app/domain/production/case-labels/case-fields';
import { formatPackDate, readPackDate } from '@app/domain/production/case-labels/pack-date';

/**
 * The on-screen keyboard for each field, set as `inputmode`. A field without an entry gets no such
 * attribute and so keeps the device's normal keyboard.
 */
const KEYBOARDS: Partial<Record<CaseField, string>> = {
  gtin: 'numeric',
  lot: 'numeric',
  weight: 'decimal',
};

/**
 * Shared by all instances, so that each label finds its own box when several forms are on the
 * page: the first form's lot box has the id "case-1-lot", the second's "case-2-lot".
 */
let lastId = 0;

/** The fields of one case: what its label gave as text, the rest to be typed. */
@Component({
  selector: 'app-case-form',
  imports: [DatePickerBox, SelectOnFocus],
  template: `
    @for (name of fields; track name) {
      @let field = form()[name];
      @if (field && !field.isEditable) {
        <p [attr.data-field]="name">
          <small>{{ field.label }}</small>
          <b>{{ name === 'date' ? formatPackDate(field.value) : field.value }}</b>
        </p>
      } @else if (field && name === 'date') {
        <date-picker-box
          data-field="date"
          [label]="field.label"
          [selectedDate]="pickerText(field.value)"
          [maxDate]="maxDate()"
          [datePipe]="dateOnly"
          (dateChanged)="changed.emit({ field: 'date', value: $event.slice(0, 10) })"
        />
      } @else if (field) {
        <div class="field" [attr.data-field]="name">
          <label [for]="id + name">{{ field.label }}</label>
          <div class="entry">
            <input
              #box
              autocomplete="off"
              [appSelectOnFocus]="name === 'weight'"
              [id]="id + name"
              [value]="field.value"
              [attr.inputmode]="keyboards[name]"
              [attr.enterkeyhint]="name === 'weight' ? 'done' : 'next'"
              [attr.aria-invalid]="name === invalid()"
              (input)="type(name, box)"
              (blur)="leave(name, box)"
              (keydown.enter)="enter(name, box)"
            />
            @if (name === 'weight') {
              <small>{{ unit() }}</small>
            }
          </div>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(max(13rem, 40%), 1fr));
      gap: 12px;
      align-items: start;
    }
    [data-field='gtin'],
    [data-field='prodName'] {
      grid-column: 1 / -1;
    }
    p {
      display: grid;
      margin: 0;
      overflow-wrap: anywhere;
    }
    .entry > input {
      width: 0;
    }
    .entry > small {
      padding-inline-end: 12px;
    }
  `,
})
export class CaseFormFields {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private focusTimer?: ReturnType<typeof setTimeout>;

  readonly form = input.required<CaseForm>();
  readonly unit = input('');
  /** The latest pack date, as a date-picker text. */
  readonly maxDate = input.required<string>();
  readonly invalid = input<CaseField>();
  /**
   * For the date, `value` is the first ten characters of the picker's text; for the other fields
   * it is text from the box.
   */
  readonly changed = output<{ field: CaseField; value: string }>();
  readonly left = output<CaseField>();
  /** Enter in the last field. */
  readonly completed = output();

  protected readonly id = `case-${++lastId}-`;
  protected readonly fields = CASE_FIELDS;
  protected readonly keyboards = KEYBOARDS;
  protected readonly dateOnly = [{ name: 'dateonly' }];
  protected readonly formatPackDate = formatPackDate;
  /**
   * Read by the microtask in `leave`, which can run after the component is gone, when emitting
   * from an output would throw.
   */
  private isDestroyed = false;

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      this.isDestroyed = true;
      clearTimeout(this.focusTimer);
    });
  }

  /** Leaves the focus alone if the user has meanwhile chosen a field, or is being asked something. */
  focusLater(field: CaseField, delayMs: number): void {
    // At most one focus is pending: a later request replaces the earlier one, even if it was for
    // another field.
    clearTimeout(this.focusTimer);
    this.focusTimer = setTimeout(() => {
      if (!document.activeElement?.closest('input, ion-alert, ion-modal')) this.focus(field);
    }, delayMs);
  }

  cancelFocus(): void {
    clearTimeout(this.focusTimer);
  }

  private focus(field: CaseField): void {
    // A field shown as plain text has no input or button, so nothing is found and the call does
    // nothing.
    const control = this.host.querySelector<HTMLElement>(
      `[data-field='${field}'] :is(input, button)`,
    );
    // The date has a button instead of a box, and focus alone would not press it.
    if (field === 'date') control?.click();
    else control?.focus();
  }

  protected pickerText(value: string): string {
    return formatIonDate(readPackDate(value));
  }

  protected type(field: CaseField, box: HTMLInputElement): void {
    this.changed.emit({ field, value: keepTyped(box, WHILE_TYPING[field]) });
  }

  protected leave(field: CaseField, box: HTMLInputElement): void {
    // A field also loses the focus when it is removed, in the middle of rendering.
    queueMicrotask(() => {
      // By now the rendering is over, so a box that was removed can be told from one that the user
      // left.
      if (this.isDestroyed || !box.isConnected) return;
      const value = finishedText(field, box.value);
      // The finished text goes out before `left`, so that a parent checking the field on `left`
      // has already been given it.
      if (value !== box.value) this.changed.emit({ field, value });
      this.left.emit(field);
    });
  }

  protected enter(field: CaseField, box: HTMLInputElement): void {
    const next = nextField(this.form(), field);
    if (next) return this.focus(next);
    // The blur only queues the work of `leave`, so `completed` goes out before this field's last
    // `changed` and `left`.
    box.blur();
    this.completed.emit();
  }
}
