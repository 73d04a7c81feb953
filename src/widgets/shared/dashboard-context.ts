import { Injectable, signal } from '@angular/core';
import {
  loadingSlices,
  SliceName,
  SollantWidgetDashboardState,
} from '@app/domain/home/dashboard-state';

/**
 * What the home has loaded for its cards. Only the home writes it; every card reads it, in the grid and on a page of
 * its own.
 */
@Injectable({ providedIn: 'root' })
export class SollantWidgetDashboardContext {
  private readonly state = signal<SollantWidgetDashboardState | null>(null);
  /** Null until the home has loaded for the first time. */
  readonly snapshot = this.state.asReadonly();

  /** Slices that are not given keep their data. */
  publish(changes: Partial<SollantWidgetDashboardState>): void {
    this.state.update((state) => ({
      ...(state ?? { dashboardData: null, homeContext: 'AWAY', sowDataReady: false }),
      ...changes,
    }));
  }

  /** The cards of these slices wait for the next load. */
  invalidate(...names: SliceName[]): void {
    const state = this.state();
    if (!state) return;
    const loading = loadingSlices(state.schedule?.scheduleOrgType);
    this.publish(Object.fromEntries(names.map((name) => [name, loading[name]])));
  }

  clear(): void {
    this.state.set(null);
  }
}
