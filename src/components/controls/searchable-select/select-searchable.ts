import {
  booleanAttribute,
  Component,
  computed,
  forwardRef,
  inject,
  input,
  linkedSignal,
  model,
  output,
  untracked,
} from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline, chevronUpOutline } from 'ionicons/icons';
import { isBlank } from '@app/common/blank';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheets } from '@app/providers/ui/sheets';
import { FormField } from '@app/components/controls/form-field/form-field';
import { SelectItem, SelectSheet } from '@app/components/controls/select-list/select.sheet';
import { OptionValue, selectedValues } from '@app/components/controls/selector/selection';

/** One id, or a list of them where several can be chosen. */
export type SelectValue = OptionValue | OptionValue[];

/** A field whose choices come from any list of records, however long: `[(value)]`, `ngModel` or a form control. */
@Component({
  selector: 'app-select-searchable',
  imports: [IonIcon, NgTemplateOutlet, TranslatePipe],
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => SelectSearchable), multi: true },
  ],
  host: { '[class.field]': 'isBoxed()' },
  templateUrl: './select-searchable.html',
})
export class SelectSearchable extends FormField implements ControlValueAccessor {
  private readonly sheets = inject(Sheets);

  /** The heading of the sheet, where it is not the label. */
  readonly title = input('');
  readonly multiple = input<'true' | 'false'>('false');
  readonly canSearch = input<'true' | 'false'>('true');
  /** The fields of a record that hold its id and its text. */
  readonly valueField = input('value');
  readonly textField = input('label');
  readonly data = input<readonly object[]>([]);
  readonly disabled = input(false, { transform: booleanAttribute });
  /** A value whose text is shown until there is a choice. */
  readonly modelData = input<SelectValue>();
  /** A row of a list; it shows only where `newMode` is turned off. */
  readonly itemMode = input<boolean | string>('false');
  readonly newMode = input<boolean | string>('false');
  readonly placeholder = input('');
  readonly value = model<SelectValue>();
  /** Emits the user's choices, but not values that the page sets. */
  // eslint-disable-next-line @angular-eslint/no-output-on-prefix
  readonly onChange = output<SelectValue>();

  /** Any text turns these modes on, the "false" that they begin with too. */
  protected readonly isBoxed = computed(() => !!this.newMode());
  protected readonly isRow = computed(() => !!this.itemMode());
  /** Keeps the label of the selected value when the choices are replaced. */
  protected readonly disPlayText = linkedSignal(() => {
    const value = this.value();
    return untracked(() => this.textOf(value === undefined ? this.modelData() : value));
  });
  private tellForm: (value: SelectValue) => void = () => undefined;

  constructor() {
    super();
    addIcons({ chevronDownOutline, chevronUpOutline });
  }

  writeValue(value: SelectValue): void {
    this.value.set(value);
    this.disPlayText.set(this.textOf(value));
  }

  registerOnChange(tellForm: (value: SelectValue) => void): void {
    this.tellForm = tellForm;
  }

  registerOnTouched(): void {
    // The field has no state of its own for it.
  }

  protected isEmpty(): boolean {
    return isBlank(String(this.value() ?? ''));
  }

  protected async open(): Promise<void> {
    const ids = await this.sheets.open(SelectSheet, {
      title: this.title() || this.label(),
      multiple: this.multiple(),
      canSearch: this.canSearch(),
      data: this.items(),
      selectedValue: this.value(),
    });
    if (!ids) return;
    const value = this.multiple() === 'true' ? ids : (ids[0] ?? null);
    this.writeValue(value);
    this.tellForm(value);
    this.onChange.emit(value);
  }

  private items(): SelectItem[] {
    const idField = this.valueField();
    const textField = this.textField();
    return (this.data() as Record<string, OptionValue>[]).map((record) => ({
      id: record[idField],
      label: String(record[textField] ?? ''),
    }));
  }

  private textOf(value: SelectValue): string {
    if (value === null || value === undefined) return '';
    const options = this.items().map(({ id, label }) => ({ value: id, label }));
    const chosen = selectedValues(options, value, false);
    const texts = options.filter((option) => chosen.has(option.value)).map(({ label }) => label);
    return texts.join(',');
  }
}
