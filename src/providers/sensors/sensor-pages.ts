import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { requestCredential } from '@app/common/credential';
import { taskPerformRoute } from '@app/common/task-routes';
import type { SensorAlert, SensorListData } from '@app/domain/sensors/sensor';
import { hasTask } from '@app/domain/sensors/sensor-alerts';
import { LEVEL_OF_CHOSEN_STATUSES } from '@app/domain/sensors/sensor-status';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { hasPage } from '@app/providers/navigation/has-page';
import { Pages } from '@app/providers/navigation/pages';
import { SensorService } from './sensor.service';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { TaskService } from '@app/providers/tasks/task.service';

const LIST = 'temperature-sensors';
const DETAIL = 'temperature-sensor-detail';

/** The ways to the pages of the temperature sensors, and to what their alerts are about. */
@Injectable({ providedIn: 'root' })
export class SensorPages {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly router = inject(Router);
  private readonly sensorService = inject(SensorService);
  private readonly taskOpener = inject(TaskOpener);
  private readonly taskSvc = inject(TaskService);

  hasList(): boolean {
    return hasPage(this.router, LIST);
  }

  /** All sensors of these statuses; older portals leave the choice to the page. */
  async openList(list: SensorListData, selectedStatusId: number[]): Promise<void> {
    if (this.appData.serverLevel() < LEVEL_OF_CHOSEN_STATUSES) {
      await this.pages.open(LIST, { sensorListData: list });
      return;
    }
    const chosen = { ...list, selectedStoreId: null, selectedStatusId };
    await this.pages.loadAndOpen(
      LIST,
      () => this.sensorService.getSensorList({ ...chosen, credential: requestCredential() }),
      (sensorListData) => ({ sensorListData }),
    );
  }

  /** Whether there is a page for what the alert is about. */
  canOpen(alert: SensorAlert): boolean {
    return hasPage(this.router, hasTask(alert) ? taskPerformRoute(this.appData) : DETAIL);
  }

  /** The task that the alert has raised, else its sensor. */
  async openAlert(alert: SensorAlert): Promise<void> {
    const { readingAlertId: paramLong3, deviceId: paramLong1 } = alert;
    const taskData = hasTask(alert)
      ? await this.taskOpener.find(() =>
          this.taskSvc.findTaskByReadingAlertId(requestCredential({ paramLong3 })),
        )
      : null;
    if (taskData === undefined) return;
    const page = taskData ? taskPerformRoute(this.appData) : DETAIL;
    const { ok, reply: sensorDetail } = await this.pages.loadFor(page, () =>
      this.sensorService.getSelectedSensorHistory(requestCredential({ paramLong1 })),
    );
    if (!ok) return;
    if (taskData) await this.taskOpener.perform({ taskData, sensorDetail, fromSensor: true });
    else await this.pages.open(DETAIL, { sensorDetail });
  }
}
