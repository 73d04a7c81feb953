/*
 * Renders the cuts it is given as tappable rows under a head with their number, and changes
 * nothing itself. Taps go out through the outputs, and the display changes only when the parent
 * passes in another array. A cut's `ifModifyWeight` flag, not its weight, decides whether the row
 * gets the missing-weight mark.
 */
import { Component, input, output } from '@angular/core';
import { toNumber } from '@app/domain/production/summary';
import type { YieldCut } from '@app/domain/production/yield/record';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The cuts of the open test. A cut without a weight is highlighted, since it prevents the submission. */
@Component({
  selector: 'app-cut-list',
  imports: [TranslatePipe],
  template: `
    <section>
      <div class="head">
        <h2>{{ 'record.yield.cuts' | translate }}</h2>
        <span class="count">{{ cuts().length }}</span>
        <button type="button" class="link" (click)="deleteAll.emit()">
          {{ 'ImsTask.Button.DeleteAll' | translate }}
        </button>
      </div>
      @for (cut of cuts(); track cut) {
        <button type="button" class="row" (click)="chosen.emit(cut)">
          <b class="tag" [class.state]="cut.ifModifyWeight">
            {{ toNumber(cut.weight).toFixed(2) }}
            <small>{{ 'record.yield.weightUnitLower' | translate }}</small>
          </b>
          <span>
            <b>{{ cut.name }}</b>
            <small>{{ 'supervisor.journal.UPC' | translate }}: {{ cut.upc }}</small>
            @if (cut.ifModifyWeight) {
              <small>{{ 'record.yield.weightMissing' | translate }}</small>
            }
          </span>
        </button>
      }
      <small>
        {{ (cuts().length ? 'record.yield.hint.cuts' : 'record.yield.hint.noCuts') | translate }}
      </small>
    </section>
  `,
  styles: `
    :host,
    small {
      display: block;
      --state: var(--orange);
    }
    .link {
      margin-inline-start: auto;
    }
  `,
})
export class CutList {
  /**
   * Rows are tracked by object identity, so a cut replaced by a changed copy gets a new row. An
   * empty array shows 0 and the hint for no cuts.
   */
  readonly cuts = input.required<readonly YieldCut[]>();
  readonly chosen = output<YieldCut>();
  /**
   * Emits at once, without a question and even when the list is empty.
   */
  readonly deleteAll = output();

  /**
   * The template can call only members of the class. The conversion comes before `toFixed`, so a
   * weight of 3.5 reads 3.50.
   */
  protected readonly toNumber = toNumber;
}
