import { Component, input } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The barcode of a cut without a price has no weight. Confirms when the user wants to type the weight. */
@Component({
  selector: 'app-no-price',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'record.yield.noPrice' | translate }}</h2>
      <p>{{ message() }}</p>
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">{{ 'common.ok' | translate }}</button>
        <button type="button" class="btn primary" (click)="confirm(true)">
          {{ 'ImsTask.Button.addWeight' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class NoPriceSheet extends Sheet<true> {
  readonly message = input('');
}
