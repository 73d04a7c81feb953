/*
 * Renders one input for each entered field of the current format, a date picker for date fields
 * and a text box for the rest, and reports edits to the parent. The item is not changed here: an
 * edit emits a copy of it, and the new value comes back through the `item` input once the parent
 * has adopted that copy.
 */
import { Component, computed, input, output } from '@angular/core';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { TextField } from '@app/components/controls/form-field/text-field';
import { enteredFields, isDateField } from '@app/domain/labels/markdown/barcode-data';
import type { MarkdownBarcodeFormat } from '@app/domain/labels/markdown/barcode-format';
import type { MarkdownItem } from '@app/domain/labels/markdown/item';
import { fromLabelDate, toLabelDate } from '@app/domain/labels/markdown/label-date';

/** The values that the associate enters for the ordered data format. */
@Component({
  selector: 'app-barcode-inputs',
  imports: [DatePickerBox, TextField],
  template: `
    @for (field of fields(); track field.name) {
      @if (field.isDate) {
        <date-picker-box
          [label]="field.name"
          [selectedDate]="fromLabelDate(field.value)"
          (dateChanged)="enter(field.name, toLabelDate($event))"
        />
      } @else {
        <app-text-field
          [label]="field.name"
          [keyboard]="format().barcodeType === 'Fixed' ? 'numeric' : 'text'"
          [value]="field.value"
          (valueChange)="enter(field.name, $event)"
        />
      }
    }
  `,
  styles: ':host { display: grid; gap: 12px; }',
})
export class BarcodeInputs {
  readonly item = input.required<MarkdownItem>();
  readonly format = input.required<MarkdownBarcodeFormat>();
  readonly itemChange = output<MarkdownItem>();

  protected readonly fromLabelDate = fromLabelDate;
  protected readonly toLabelDate = toLabelDate;
  /**
   * The row objects are built anew after each edit, but the template tracks them by name, so the
   * input being typed in keeps its element and its focus.
   */
  protected readonly fields = computed(() =>
    [...enteredFields(this.item(), this.format())].map(([name, value]) => ({
      name,
      value,
      isDate: isDateField(name),
    })),
  );

  protected enter(name: string, value: string): void {
    // Copies both the inputs and the item, so the parent receives new objects and the values
    // entered for other fields are kept.
    const barcodeFieldInputs = { ...this.item().barcodeFieldInputs, [name]: value };
    this.itemChange.emit({ ...this.item(), barcodeFieldInputs });
  }
}
