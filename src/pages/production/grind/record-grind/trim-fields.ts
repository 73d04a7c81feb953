/*
 * Shows the trim question and, after a yes, the bins and the weight. The answers are written
 * straight to the shared `TrimBins`, which also supplies the options and the load state. Without
 * options the list state takes the place of the choice and offers a retry. The weight field
 * appears once a bin is chosen; it passes each input to `typeWeight` and leaving it to
 * `leaveWeight`.
 */
import { Component, inject } from '@angular/core';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListState } from '@app/components/controls/list-state/list-state';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { TrimBins } from './trim-bins';

/** Asks whether trim was ground, and then for its bins and its weight. */
@Component({
  selector: 'app-trim-fields',
  imports: [ChoiceField, ListState, TranslatePipe],
  host: { class: 'card' },
  template: `
    <div class="field">
      <span id="trim-question">{{ 'ImsTask.Grind.Trim' | translate }}</span>
      <div class="choices" role="radiogroup" aria-labelledby="trim-question">
        @for (answer of [true, false]; track answer) {
          <label>
            <input
              type="radio"
              name="is-trim"
              [checked]="trim.isTrim() === answer"
              (change)="trim.isTrim.set(answer)"
            />
            {{ (answer ? 'common.yes' : 'common.no') | translate }}
          </label>
        }
      </div>
    </div>
    @if (trim.isTrim()) {
      @if (trim.options().length) {
        <app-choice-field
          several
          [label]="'record.grind.trim.bin.select.label' | translate"
          [options]="trim.options()"
          [(value)]="trim.selected"
        />
      } @else {
        <app-list-state
          [of]="trim.load"
          [none]="'ImsTask.Grind.NoBins' | translate"
          (retry)="trim.loadBins()"
        />
      }
      @if (trim.chosen().length) {
        <div class="field">
          <label for="trim-weight">{{ 'record.grind.trim.bin.weight.label' | translate }}</label>
          <div class="entry">
            <input
              #weight
              id="trim-weight"
              autocomplete="off"
              inputmode="decimal"
              [value]="trim.weight()"
              (input)="trim.typeWeight(weight)"
              (blur)="trim.leaveWeight()"
            />
            <small>Lb</small>
          </div>
        </div>
      }
    }
  `,
  styles: '.entry > small { padding-inline-end: 12px; }',
})
export class TrimFields {
  /**
   * The state lives in the service, not here. Answering no merely hides the fields: the chosen
   * bins and the weight are kept and reappear with a yes.
   */
  protected readonly trim = inject(TrimBins);
}
