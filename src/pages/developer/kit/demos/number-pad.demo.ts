/*
 * Shows a question with a button that holds the answer, and opens the number pad when the button
 * is clicked. The pad gets the same question object that the label reads, so both show one text.
 */
import { Component, inject, signal } from '@angular/core';
import { Sheets } from '@app/providers/ui/sheets';
import { NumberPadSheet } from '@app/components/controls/number-pad/number-pad.sheet';

/** A field that is filled in through the number pad. */
@Component({
  selector: 'app-number-pad-demo',
  template: `
    <div class="field">
      <span id="temperature">{{ question.questionContent }}</span>
      <button type="button" aria-labelledby="temperature" (click)="ask()">{{ answer() }}</button>
    </div>
  `,
})
export class NumberPadDemo {
  private readonly sheets = inject(Sheets);

  protected readonly question = { questionContent: 'What is the core temperature of the chicken?' };
  protected readonly answer = signal('');

  protected async ask(): Promise<void> {
    const result = await this.sheets.open(NumberPadSheet, { questionData: this.question });
    // Closing the pad without a result keeps the earlier answer instead of emptying the field.
    if (result) this.answer.set(result.inputData);
  }
}
