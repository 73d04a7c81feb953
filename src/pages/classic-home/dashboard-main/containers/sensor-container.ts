import { Component, inject } from '@angular/core';
import { appState } from '@app/common/app-state';
import { maySeeSensors, WATCHED } from '@app/domain/sensors/sensor-access';
import { SensorPages } from '@app/providers/sensors/sensor-pages';
import { SensorOverview } from '@app/widgets/tasks/sensor-overview';
import { HomeContainer } from '../home-container';

/** The sensors of the user's stores, for those who may see them. */
@Component({
  selector: 'app-sensor-container',
  imports: [SensorOverview],
  template: `
    @if (sensors; as sensors) {
      <app-sensor-overview
        [list]="sensors.data() ?? {}"
        [state]="sensors.state()"
        [reason]="sensors.reason()"
        [openList]="openList"
        (retry)="sensors.refresh()"
      />
    }
  `,
})
export class SensorContainer extends HomeContainer {
  private readonly sensorPages = inject(SensorPages);

  protected readonly sensors = maySeeSensors(appState.userInfo)
    ? this.home.addData(() => this.sensorPages.findOverview())
    : undefined;

  /** Without statuses, as from the heading, the list shows all sensors that are in use. */
  protected readonly openList = (statuses: number[]): unknown => {
    const chosen = statuses.length ? statuses : [...WATCHED];
    return this.home.whenLoaded(() =>
      this.sensorPages.openList(this.sensors?.data() ?? {}, chosen),
    )();
  };
}
