/*
 * Renders one button for each entry of `demos` and prints what the user answered. A click hands
 * the entry's `ask` to `show`, which waits for the choice to end and writes the result as JSON
 * under the buttons. The entries hold functions, so nothing opens before a click. They go through
 * `Choices`, except the one with radio marks, which opens `SelectorSheet` directly through
 * `Sheets` to pass its own inputs.
 */
import { Component, inject, signal } from '@angular/core';
import { Sheets } from '@app/providers/ui/sheets';
import { Choices } from '@app/components/controls/choices';
import { samplePeople } from './demo-data';
import type { OptionItem } from '@app/components/controls/selector/selection';
import { SelectorSheet } from '@app/components/controls/selector/selector.sheet';

const TYPES: OptionItem<number>[] = [
  { value: 0, label: 'All' },
  { value: 1, label: 'Time off' },
  { value: 2, label: 'Availability' },
  { value: 17, label: 'Swap' },
  { value: 22, label: 'Gig', disabled: true },
];

@Component({
  selector: 'app-choices-demo',
  template: `
    @for (demo of demos; track demo.name) {
      <button class="btn" (click)="show(demo.ask)">{{ demo.name }}</button>
    }
    <p aria-live="polite">Answer: {{ answer() }}</p>
  `,
})
export class ChoicesDemo {
  private readonly choices = inject(Choices);
  private readonly sheets = inject(Sheets);

  protected readonly answer = signal('none yet');
  protected readonly demos = [
    { name: 'One', ask: () => this.choices.choose(TYPES, 2, { title: 'Request type' }) },
    {
      name: 'One, with radio marks and a centred title',
      ask: () =>
        this.sheets.open(SelectorSheet, {
          filterItems: TYPES,
          filterConditions: 2,
          tranTitle: 'Request type',
          selectionStyle: 'radio',
          centerTitle: true,
          okButtonLabel: 'Choose',
        }),
    },
    { name: 'Several', ask: () => this.choices.chooseSeveral(TYPES, [1], { title: 'Type' }) },
    {
      name: 'Several, with a row for all',
      // The slice drops the first option, All with value 0, because `all: true` asks for a row for
      // all. Values 1, 2, 17 and 22 remain.
      ask: () => this.choices.chooseSeveral(TYPES.slice(1), [1], { title: 'Type', all: true }),
    },
    {
      name: 'One of a request list',
      ask: () => this.choices.choose(TYPES, 0, { title: 'Request type', isRequestList: true }),
    },
    {
      name: 'Several of a request list',
      ask: () => this.choices.chooseSeveral(TYPES, [], { title: 'Type', isRequestList: true }),
    },
    {
      name: 'Several of 2,000, with a search',
      ask: () =>
        this.choices.chooseSeveral(samplePeople(2000), [3], { title: 'Employee', search: true }),
    },
  ];

  protected async show(ask: () => Promise<unknown>): Promise<void> {
    // `JSON.stringify` gives undefined for undefined, and only then does the text fall back to
    // 'cancelled'. An empty list still counts as an answer and shows as [].
    this.answer.set(JSON.stringify(await ask()) ?? 'cancelled');
  }
}
