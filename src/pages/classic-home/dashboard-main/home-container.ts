import { computed, Directive, inject, input } from '@angular/core';
import type { DashboardSectionContainer } from '@app/domain/home/dashboard';
import { ClassicHome } from './classic-home';

/** What every container of the classic home shares: its place in the landing, its names, and the home's data. */
@Directive()
export abstract class HomeContainer {
  readonly container = input.required<DashboardSectionContainer>();

  protected readonly home = inject(ClassicHome);
  protected readonly containerId = computed(() => Number(this.container().containerId));
  protected readonly name = computed(() => this.container().name ?? '');
}
