/*
 * Shows the text field as required, with an error, as a digits-only password and with several
 * rows, then beside a choice field in a small form. The values live in signals bound both ways,
 * and the form's `filledIn` event sets `sent`, which turns the button's text from Send to Sent.
 */
import { Component, signal } from '@angular/core';
import { samplePeople } from './demo-data';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { RequiredForm } from '@app/components/controls/form-field/required-form';
import { TextField } from '@app/components/controls/form-field/text-field';

@Component({
  selector: 'app-text-field-demo',
  imports: [ChoiceField, RequiredForm, TextField],
  template: `
    <app-text-field label="Name" placeholder="As on the badge" [required]="true" [(value)]="text" />
    <app-text-field label="The same" error="This name is taken." [(value)]="text" />
    <app-text-field label="PIN" type="password" [digits]="true" [(value)]="pin" />
    <app-text-field label="Comment" [rows]="3" [(value)]="text" />
    <form appForm (filledIn)="sent.set(true)">
      <app-choice-field
        several
        label="To"
        requiredText="Say who gets it."
        [options]="people"
        [(value)]="receivers"
      />
      <app-text-field label="Subject" requiredText="Say what it is about." [(value)]="subject" />
      <button class="btn">{{ sent() ? 'Sent' : 'Send' }}</button>
    </form>
  `,
})
export class TextFieldDemo {
  /**
   * Shared by Name, The same and Comment, so an edit in one shows in the other two.
   */
  protected readonly text = signal<string | undefined>('Ortiz, Maya');
  protected readonly pin = signal<string | undefined>(undefined);
  protected readonly people = samplePeople(20);
  protected readonly receivers = signal<number[]>([]);
  protected readonly subject = signal('');
  /**
   * Nothing here sets it back, so the button keeps saying Sent.
   */
  protected readonly sent = signal(false);
}
