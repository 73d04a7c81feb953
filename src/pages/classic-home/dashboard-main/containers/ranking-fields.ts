import { Component, input } from '@angular/core';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import type { SalesContainer } from './sales-container';

/** Chooses best or worst sellers, the period and, where the portal names some, the sub-department of a ranking. */
@Component({
  selector: 'app-ranking-fields',
  imports: [ChoiceBar, ChoiceField, TranslatePipe],
  template: `
    @let sales = of();
    <app-choice-bar
      class="tight"
      [label]="'dashboard.sales.ranking' | translate"
      [choices]="sales.ends()"
      [(value)]="sales.end"
    />
    <app-choice-bar
      class="tight"
      [label]="'sollant.kpi.periodPicker' | translate"
      [choices]="sales.periods()"
      [(value)]="sales.period"
    />
    @if (!byDepartment() && sales.subDepartments().length) {
      <app-choice-field
        [label]="'dashboard.dashboardNewMain.SubDepartment' | translate"
        [options]="sales.subDepartments()"
        [(value)]="sales.subDepartment"
      />
    }
  `,
  styles: ':host { display: grid; gap: 12px; }',
})
export class RankingFields {
  readonly of = input.required<SalesContainer>();
  /** A ranking of whole departments has no sub-department to choose. */
  readonly byDepartment = input.required<boolean>();
}
