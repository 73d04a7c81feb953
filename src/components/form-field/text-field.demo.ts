/*
 * Shows TextField as a required field, with an error, as a PIN and with several lines. Three of
 * them share one signal, so typing in one changes the others; the PIN starts undefined and shows
 * as empty.
 */
import { Component, signal } from '@angular/core';
import { TextField } from './text-field';

@Component({
  selector: 'app-text-field-demo',
  imports: [TextField],
  template: `
    <app-text-field label="Name" placeholder="As on the badge" [required]="true" [(value)]="text" />
    <app-text-field label="The same" error="This name is taken." [(value)]="text" />
    <app-text-field label="PIN" type="password" [digits]="true" [(value)]="pin" />
    <app-text-field label="Comment" [rows]="3" [(value)]="text" />
  `,
})
export class TextFieldDemo {
  protected readonly text = signal<string | undefined>('Ortiz, Maya');
  protected readonly pin = signal<string | undefined>(undefined);
}
