import { Component, input } from '@angular/core';
import type { Fact } from '@app/domain/production/summary';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The last look at a record before it is submitted. */
@Component({
  selector: 'app-total-page',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ title() | translate }}</h2>
      <div class="choices">
        @for (figure of figures(); track figure[0]) {
          <div class="card">
            <b class="figure">{{ figure[1] }}</b>
            <small>{{ figure[0] | translate }}</small>
          </div>
        }
      </div>
      @if (facts().length) {
        <dl class="facts">
          @for (fact of facts(); track fact[0]) {
            <dt>{{ fact[0] | translate }}</dt>
            <dd>{{ fact[1] }}</dd>
          }
        </dl>
      }
      @if (question()) {
        <p>{{ question() | translate }}</p>
      }
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.cancel' | translate }}
        </button>
        <button type="button" class="btn submit" (click)="confirm(true)">
          {{ yes() | translate }}
        </button>
      </div>
    </section>
  `,
  styles: '.facts { margin-block: 12px; }',
})
export class TotalsSheet extends Sheet<true> {
  readonly figures = input.required<readonly Fact[]>();
  /** In small print below the figures. */
  readonly facts = input<readonly Fact[]>([]);
  /** The keys of the title, of a question above the buttons, and of the button that submits. */
  readonly title = input('ImsTask.Grind.Request.modal.do.title');
  readonly question = input('');
  readonly yes = input('ImsTask.Button.Finalize');
}
