/*
 * Ranks product categories from the sales data of the home, either across all of them or by
 * department. The chosen view, type and ranking code feed both `ranking` and `title`, so the
 * heading follows the rows. The title also takes its count from the finished ranking.
 */
import { Component, computed, linkedSignal, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import {
  categoryRanking,
  categoryRankingByDepartment,
  CATEGORY_TYPES,
  type CategoryType,
} from '@app/domain/analytics/sales-ranking';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { RankingFields } from './ranking-fields';
import { RankingRows } from './ranking-rows';
import { SalesContainer } from './sales-container';

/** The titles of all categories and of the first one of each department, by `rankingCode`. */
const TITLES: Record<string, readonly [all: string, departments: string]> = {
  1: ['dashboard.sales.topLastWeek', 'dashboard.sales.topLastWeekByDepartment'],
  2: ['dashboard.sales.bottomLastWeek', 'dashboard.sales.bottomLastWeekByDepartment'],
  3: ['dashboard.sales.topWtd', 'dashboard.sales.topWtdByDepartment'],
  4: ['dashboard.sales.bottomWtd', 'dashboard.sales.bottomWtdByDepartment'],
  5: ['dashboard.sales.topYesterday', 'dashboard.sales.topYesterdayByDepartment'],
  6: ['dashboard.sales.bottomYesterday', 'dashboard.sales.bottomYesterdayByDepartment'],
};

/** The categories that sold best and worst. */
@Component({
  selector: 'app-category-container',
  imports: [CardFrame, ChoiceBar, ChoiceField, RankingFields, RankingRows, TranslatePipe],
  templateUrl: './category-container.html',
})
export class CategoryContainer extends SalesContainer {
  /**
   * Undefined acts like `all`, because the code below tests for `departments` alone.
   */
  protected readonly view = signal<'all' | 'departments' | undefined>('all');
  protected readonly views = computed(() => [
    { value: 'all' as const, label: text('common.all') },
    { value: 'departments' as const, label: text('dashboard.sales.byDepartment') },
  ]);

  protected readonly types = computed(() => this.data().categoryTypeList ?? []);
  /** Begins with the portal's choice. */
  protected readonly typeCode = linkedSignal<Choice[], Choice['value'] | undefined>({
    source: this.types,
    // Keeps the user's choice as long as the new list still contains it. If B was chosen and a
    // reload brings A and B, B stays; if it brings just A, the type named in the data applies.
    computation: (types, before) =>
      types.find(({ value }) => value === before?.value)?.value ??
      this.data().categoryType ??
      undefined,
  });
  private readonly type = computed((): CategoryType => {
    const types = Object.entries(CATEGORY_TYPES);
    // `Object.entries` gives the codes as strings, hence `isSameValue` instead of `===`. A code
    // that matches none falls back to the first type.
    const [, type] = types.find(([code]) => isSameValue(code, this.typeCode())) ?? types[0];
    return type;
  });

  /**
   * The chosen department matters just for the first view; the other one covers the departments
   * itself.
   */
  protected readonly ranking = computed(() =>
    this.view() === 'departments'
      ? categoryRankingByDepartment(this.data(), this.type(), this.code())
      : categoryRanking(this.data(), this.department(), this.type(), this.code()),
  );
  protected readonly title = computed(() => {
    // The code must be one of the keys 1 to 6, since destructuring undefined throws. Code 2 in the
    // department view gives `bottomLastWeekByDepartment`.
    const [all, departments] = TITLES[this.code()];
    // The number of entries found, so a short ranking does not announce more than it shows.
    const count = this.ranking().entries.length;
    const type = text(this.type().labelKey);
    return text(this.view() === 'departments' ? departments : all, { count, type });
  });
}
