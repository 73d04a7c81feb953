/*
 * Picks the control for a report parameter and writes what the user enters back to the `value`
 * model, through which the parent can bind its own signal. `paramControl()` makes the choice; a
 * kind without a matching case shows no control at all.
 */
import { Component, computed, input, model } from '@angular/core';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { QueryReportParam } from '@app/domain/reports/report';
import { paramControl, type ParamValue } from '@app/domain/reports/report-params';

/** One parameter of a report, with the control that its type asks for. */
@Component({
  selector: 'app-param-field',
  imports: [ChoiceField, DatePickerBox, TextField],
  host: { style: 'display: block' },
  template: `
    @let label = param().desc ?? '';
    @switch (control()) {
      @case ('readOnly') {
        <app-text-field readonly [label]="label" [value]="text()" />
      }
      @case ('text') {
        <app-text-field [label]="label" [value]="text()" (valueChange)="value.set($event)" />
      }
      @case ('date') {
        <date-picker-box
          [label]="label"
          [datePipe]="[{ name: 'dateonly' }]"
          [selectedDate]="text()"
          (dateChanged)="value.set($event)"
        />
      }
      @case ('one')
      @case ('several') {
        <app-choice-field
          abbreviated
          [several]="control() === 'several'"
          [label]="label"
          [options]="param().items ?? []"
          [value]="value()"
          (confirmed)="value.set($event)"
        />
      }
    }
  `,
})
export class ParamField {
  readonly param = input.required<QueryReportParam>();
  /**
   * Setting the model also notifies a two-way binding, so the parent needs no handler of its own.
   */
  readonly value = model.required<ParamValue>();

  protected readonly control = computed(() => paramControl(this.param()));
  /**
   * For the text and date controls, which work on strings. The choice field gets `value()` itself,
   * because `String` would join a list such as `['a', 'b']` into `a,b`.
   */
  protected readonly text = computed(() => String(this.value()));
}
