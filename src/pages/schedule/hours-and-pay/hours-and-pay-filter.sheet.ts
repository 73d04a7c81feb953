/*
 * Offers the week and the kinds of break to choose, and hands the choice back to whoever opened
 * the sheet. The fields write to a draft, which is given out on confirming.
 */
import { Component, computed, input } from '@angular/core';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { WeekField } from '@app/components/schedule/week-field';
import type { BreakFilter } from '@app/domain/time/hours-and-pay';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/**
 * Includes the break choices, so the same object also serves where a `BreakFilter` is expected.
 */
export interface HoursAndPayFilter extends BreakFilter {
  /** The week's first day, as a control text. */
  selectedDate: string;
}

/** The week of hours and pay, and which breaks its shifts list. */
@Component({
  selector: 'app-hours-and-pay-filter',
  imports: [CheckField, TranslatePipe, WeekField],
  template: `
    <section>
      <h2>{{ 'common.Filter' | translate }}</h2>
      <app-week-field
        [label]="'dashboard.dashboardNewMain.date' | translate"
        [(week)]="draft().selectedDate"
      />
      <h3>{{ 'dashboard.dbHoursAndPayFilter.CustomizeView' | translate }}</h3>
      <app-check-field
        [label]="'dashboard.dbHoursAndPayFilter.ShowMeals' | translate"
        [(value)]="draft().showMeals"
      />
      <app-check-field
        [label]="'dashboard.dbHoursAndPayFilter.ShowBreaks' | translate"
        [(value)]="draft().showBreaks"
      />
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="confirm(draft())">
          {{ 'dashboard.dsProjectedHours.View' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class HoursAndPayFilterSheet extends Sheet<HoursAndPayFilter> {
  readonly filter = input.required<HoursAndPayFilter>();

  /**
   * The copy keeps the opener's filter untouched when the sheet is cancelled. A computed value is
   * kept until `filter` changes, so all fields write to the same draft; a new input would start a
   * fresh draft and drop the edits.
   */
  protected readonly draft = computed(() => ({ ...this.filter() }));
}
