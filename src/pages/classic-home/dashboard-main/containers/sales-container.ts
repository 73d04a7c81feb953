/*
 * Turns the home's figures and three choices into the inputs of a sales ranking. The end and the
 * period together give the code, and the reloaded figures give the list of departments. A subclass
 * reads `data`, `code` and `department` and follows changes to them through signals.
 */
import { computed, Directive, linkedSignal, signal } from '@angular/core';
import { text } from '@app/common/text';
import {
  ALL_DEPARTMENTS,
  type End,
  type Period,
  rankingCode,
} from '@app/domain/analytics/sales-ranking';
import type { Choice } from '@app/domain/session/choice';
import { HomeContainer } from '../home-container';

/** What both sales rankings share: best or worst, the period and the department. The choices outlive a reload. */
@Directive()
export abstract class SalesContainer extends HomeContainer {
  protected readonly data = computed(() => this.home.figures.data() ?? {});

  readonly end = signal<End | undefined>('top');
  readonly ends = computed(() => [
    { value: 'top' as const, label: text('dashboard.sales.top') },
    { value: 'bottom' as const, label: text('dashboard.sales.bottom') },
  ]);
  readonly period = signal<Period | undefined>('lastWeek');
  readonly periods = computed(() => [
    { value: 'weekToDate' as const, label: text('dashboard.dashboardNewMain.WTD') },
    { value: 'yesterday' as const, label: text('dashboard.dashboardNewMain.Yesterday') },
    { value: 'lastWeek' as const, label: text('dashboard.dashboardNewMain.LastWeek') },
  ]);
  /**
   * `end` and `period` may be undefined, and then count as 'top' and 'lastWeek'.
   */
  protected readonly code = computed(() =>
    rankingCode(this.end() ?? 'top', this.period() ?? 'lastWeek'),
  );

  readonly subDepartments = computed(() => this.data().subDeptList ?? []);
  readonly subDepartment = linkedSignal<Choice[], Choice['value'] | undefined>({
    source: this.subDepartments,
    // `before` holds the value in use so far. If 12 was chosen and the new list still has 12, it
    // stays; if not, the choice falls back to `ALL_DEPARTMENTS`.
    computation: (list, before) =>
      list.find(({ value }) => value === before?.value)?.value ?? ALL_DEPARTMENTS,
  });
  protected readonly department = computed(() => String(this.subDepartment() ?? ALL_DEPARTMENTS));
}
