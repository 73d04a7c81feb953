/*
 * Loads the overview of sensors as soon as the card is created and hands it, with the state of
 * loading, to the component that draws it. A retry from there runs the same load again.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import type { SensorListData } from '@app/domain/sensors/sensor';
import { SensorPages } from '@app/providers/sensors/sensor-pages';
import { SensorOverview } from '@app/widgets/tasks/sensor-overview';

/** The sensors of the user's stores. */
@Component({
  selector: 'app-sensors-card',
  imports: [SensorOverview],
  host: { style: 'display: block' },
  template: `
    <app-sensor-overview
      [list]="list()"
      [state]="state()"
      [openList]="openList"
      (retry)="refresh()"
    />
  `,
})
export class SensorsCard {
  private readonly sensorPages = inject(SensorPages);
  private readonly load = new ListLoad();

  protected readonly list = signal<SensorListData>({});
  /**
   * Renames "loaded" to "filled" for the overview and passes other states on unchanged. A reply
   * without sensors is therefore "filled" too.
   */
  protected readonly state = computed(() => {
    const state = this.load.state();
    return state === 'loaded' ? 'filled' : state;
  });
  /**
   * Passes on the whole loaded list together with the statuses to open.
   */
  protected readonly openList = (statuses: number[]) =>
    this.sensorPages.openList(this.list(), statuses);

  constructor() {
    void this.refresh();
  }

  protected async refresh(): Promise<void> {
    const { ok, reply } = await this.load.call(() => this.sensorPages.findOverview());
    // A failed retry keeps the list that was loaded before.
    if (ok) this.list.set(reply);
  }
}
