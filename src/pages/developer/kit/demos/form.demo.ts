/*
 * Puts the kinds of form field into one `appForm`, with signals holding the values that a rule or
 * another binding needs. Typing updates a signal, the computed errors follow from it, and the
 * template passes them back to the field as its `error`, where an empty string means that the
 * value is fine. The form gets a `send` function that sets `isSent`, which changes the text of the
 * button. Fields without a bound value, such as Subject and Owner, keep their input to themselves.
 */
import { Component, computed, signal } from '@angular/core';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { SelectSearchable } from '@app/components/controls/searchable-select/select-searchable';
import { samplePeople } from './demo-data';

/** Every kind of field and of rule. Send it empty to see the errors. */
@Component({
  selector: 'app-form-demo',
  imports: [
    AppForm,
    CheckField,
    ChoiceBar,
    ChoiceField,
    CustomField,
    DatePickerBox,
    SelectSearchable,
    TextField,
  ],
  template: `
    <form appForm [send]="() => isSent.set(true)">
      <app-text-field clearable label="Subject" requiredText="Say what it is about." />
      <app-text-field label="Comment" [rows]="3" [maxLength]="255" />
      <app-text-field
        required
        type="number"
        label="Hours"
        [error]="hoursError()"
        [(value)]="hours"
      />
      <app-text-field
        required
        digitsOnly
        type="password"
        label="PIN"
        [error]="pinError()"
        [(value)]="pin"
      />
      <app-text-field
        digitsOnly
        type="password"
        label="PIN again"
        [error]="pinAgain() === pin() ? '' : 'The two PINs differ.'"
        [(value)]="pinAgain"
      />
      <app-choice-field required several label="To" [options]="people" />
      <app-select-searchable required label="Owner" [data]="people" />
      <date-picker-box
        required
        label="Due"
        [selectedDate]="due()"
        (dateChanged)="due.set($event)"
      />
      <app-custom-field required label="Priority" [value]="priority()">
        <app-choice-bar label="Priority" [choices]="priorities" [(value)]="priority" />
      </app-custom-field>
      <app-check-field required label="I have read the rules" />
      <button class="btn">{{ isSent() ? 'Sent' : 'Send' }}</button>
    </form>
  `,
})
export class FormDemo {
  protected readonly people = samplePeople(20);
  /**
   * The label doubles as the value, so choosing High puts 'High' into `priority`.
   */
  protected readonly priorities = ['Low', 'High'].map((label) => ({ value: label, label }));

  protected readonly hours = signal('');
  protected readonly pin = signal('');
  /**
   * Compared with `pin` in the template. Two empty fields are equal and give no error here; 1234
   * against an empty repeat does.
   */
  protected readonly pinAgain = signal('');
  protected readonly due = signal('');
  protected readonly priority = signal('');
  /**
   * Nothing sets this back, so the button keeps saying Sent.
   */
  protected readonly isSent = signal(false);

  /**
   * The field delivers text, so it is converted first. Empty text becomes 0 and other non-numbers
   * become NaN, and both fail the comparison. The limits themselves pass, as does 7.5, but 24.5
   * does not.
   */
  protected readonly hoursError = computed(() => {
    const hours = Number(this.hours());
    return hours >= 1 && hours <= 24 ? '' : 'From 1 to 24 hours.';
  });
  /**
   * Tested as text, so leading zeros count: 0012 passes, while 123 and 12345 fail.
   */
  protected readonly pinError = computed(() => (/^\d{4}$/.test(this.pin()) ? '' : 'Four digits.'));
}
