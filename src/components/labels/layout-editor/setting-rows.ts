/*
 * Draws a control for each setting by its kind and passes what the user enters to the setting's
 * own set function. The component keeps no values: after each write it emits changed, so that the
 * owner can supply rows with the new state. Text and number fields may also have a settle
 * function, which runs when the focus leaves them.
 */
import { Component, input, output } from '@angular/core';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { Setting, SettingRow } from '@app/domain/labels/layout-settings';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The fields of one section or block of a label's layout. */
@Component({
  selector: 'app-setting-rows',
  imports: [CheckField, ChoiceBar, TextField, TranslatePipe],
  template: `
    @for (row of rows(); track $index) {
      @if (row.heading) {
        <h3>{{ row.heading | translate }}</h3>
      }
      @if (row.note) {
        <small>{{ row.note }}</small>
      }
      <div class="settings">
        @for (setting of row.settings; track setting.label) {
          @let label = setting.label | translate: setting.labelParams;
          @switch (setting.kind) {
            @case ('check') {
              <app-check-field
                [label]="label"
                [value]="!!setting.value"
                (valueChange)="write(setting, $event)"
              />
            }
            @case ('choice') {
              <app-choice-bar
                [label]="label"
                [choices]="choicesOf(setting)"
                [value]="setting.value"
                (valueChange)="write(setting, $event)"
              />
            }
            @default {
              <app-text-field
                [label]="label"
                [type]="setting.kind === 'number' ? 'number' : 'text'"
                [placeholder]="setting.placeholder ?? '' | translate"
                [value]="'' + (setting.value ?? '')"
                (valueChange)="write(setting, $event)"
                (focusout)="settle(setting)"
              />
            }
          }
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    .settings {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, 12rem), 1fr));
      gap: 12px 8px;
      align-items: end;
    }
  `,
})
export class SettingRows {
  /**
   * Rows are tracked by position and settings by label, so new row objects reuse the fields on the
   * page and the one being typed in keeps its focus. Labels therefore have to differ within a row.
   */
  readonly rows = input.required<readonly SettingRow[]>();
  readonly changed = output();

  /**
   * The value's type depends on the control: a boolean from a check field, a choice's own value
   * from a bar, and a string from a text field, even for a number. The setting is written before
   * changed is emitted, so a listener finds the new value.
   */
  protected write(setting: Setting, value: unknown): void {
    setting.set(value);
    this.changed.emit();
  }

  /**
   * Bound to focusout because that event bubbles up from the inner input, which blur does not. A
   * setting without settle has nothing to change and emits nothing.
   */
  protected settle(setting: Setting): void {
    if (!setting.settle) return;
    setting.settle();
    this.changed.emit();
  }

  /**
   * A setting without choices gives an empty bar.
   */
  protected choicesOf({ choices = [] }: Setting): BarChoice<unknown>[] {
    return choices.map(({ value, label }) => ({ value, label: text(label) }));
  }
}
