/*
 * Lists store, user, grinder and date as read-only rows under a header button that folds them
 * away. The inputs and the user's name from `appState` are gathered into one list of label key and
 * value, which the template translates and prints.
 */
import { Component, computed, input, model } from '@angular/core';
import { appState } from '@app/common/app-state';
import type { Fact } from '@app/domain/production/summary';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The parameters card where nothing can be changed any more. */
@Component({
  selector: 'app-fixed-parameters',
  imports: [TranslatePipe],
  host: { class: 'card' },
  template: `
    <button type="button" class="row" [attr.aria-expanded]="open()" (click)="open.set(!open())">
      <span>
        <b>{{ 'record.yield.parameters' | translate }}</b>
      </span>
    </button>
    @if (open()) {
      <dl class="facts">
        @for (fact of shown(); track fact[0]) {
          <dt>{{ fact[0] | translate }}</dt>
          <dd>{{ fact[1] }}</dd>
        }
      </dl>
    }
  `,
  styles: `
    :host {
      padding-block: 4px;
    }
    .facts {
      margin-bottom: 10px;
    }
    button.row[aria-expanded]::after {
      rotate: 135deg;
    }
    button.row[aria-expanded='true']::after {
      rotate: -45deg;
    }
  `,
})
export class FixedParameters {
  readonly store = input.required<string>();
  readonly grinder = input('');
  readonly date = input('');
  /**
   * Starts unfolded; as a model, it can also be bound and switched by the parent.
   */
  readonly open = model(true);

  protected readonly shown = computed(() => {
    const facts: Fact[] = [
      ['supervisor.ta.Store', this.store()],
      ['sensor.createSensor.RecordedBy', appState.userInfo?.associateName || '-'],
      ['sensor.createSensor.Grind', this.grinder()],
      ['sensor.createSensor.Date', this.date()],
    ];
    // Drops rows with an empty text, so without a grinder three rows remain at most. The user's
    // row stays in any case, because a missing name has become "-".
    return facts.filter(([, value]) => value);
  });
}
