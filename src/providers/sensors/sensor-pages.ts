import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { serverLevel } from '@app/common/server-level';
import { taskPerformRoute } from '@app/common/task-routes';
import type {
  SensorAlert,
  SensorDetail,
  SensorListData,
  SensorRecord,
} from '@app/domain/sensors/sensor';
import { hasTask } from '@app/domain/sensors/sensor-alerts';
import { MIN_LEVEL_FOR_CHOSEN_STATUSES } from '@app/domain/sensors/sensor-status';
import { isAboveStore } from '@app/domain/session/org-levels';
import type { TaskData } from '@app/domain/tasks/task-data';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Pages } from '@app/providers/navigation/pages';
import { SensorService } from './sensor.service';
import { TaskOpener } from '@app/providers/tasks/task-opener';
import { TaskService } from '@app/providers/tasks/task.service';

const LIST = 'temperature-sensors';
const DETAIL = 'temperature-sensor-detail';
const FORM = 'create-new-sensor';

/** The ways to the pages of the temperature sensors, and to what their alerts are about. */
@Injectable({ providedIn: 'root' })
export class SensorPages {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly sensorService = inject(SensorService);
  private readonly taskOpener = inject(TaskOpener);
  private readonly taskSvc = inject(TaskService);

  /** All sensors of these statuses; older portals leave the choice to the page. */
  async openList(list: SensorListData, selectedStatusId: number[]): Promise<void> {
    if (serverLevel() < MIN_LEVEL_FOR_CHOSEN_STATUSES) {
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

  async openDetail(curSensor: SensorRecord): Promise<void> {
    await this.pages.loadAndOpen(
      DETAIL,
      () => this.findDetail(curSensor.deviceId),
      (sensorDetail) => ({ sensorDetail: Object.freeze(sensorDetail), curSensor }),
    );
  }

  async openNew(): Promise<void> {
    await this.pages.loadAndOpen(
      FORM,
      () => this.sensorService.enterCreateSensor(requestCredential()),
      (sensorData) => ({ sensorData }),
    );
  }

  async openEdit({ deviceId }: SensorRecord): Promise<void> {
    await this.pages.loadAndOpen(
      FORM,
      () => this.sensorService.enterEditSensor(requestCredential({ paramLong1: deviceId })),
      (sensorData) => ({ sensorData, fromEdit: true }),
    );
  }

  /** Opens the task that the alert has raised, or else its sensor. */
  async openAlert(alert: SensorAlert): Promise<void> {
    const taskData = hasTask(alert) ? await this.findTask(alert) : null;
    if (taskData === undefined) return;
    const page = taskData ? taskPerformRoute(this.appData) : DETAIL;
    const { ok, reply: sensorDetail } = await this.pages.loadFor(page, () =>
      this.findDetail(alert.deviceId),
    );
    if (!ok) return;
    if (taskData) await this.taskOpener.perform({ taskData, sensorDetail, fromSensor: true });
    else await this.pages.open(DETAIL, { sensorDetail });
  }

  /** Opens the task of an alert whose sensor is loaded already. */
  async openTask(alert: SensorAlert, sensorDetail: SensorDetail): Promise<void> {
    const taskData = await this.findTask(alert);
    if (taskData) await this.taskOpener.perform({ taskData, sensorDetail, fromSensor: true });
  }

  /** All sensors with their alerts; for a user above store level, only the alerts. */
  findOverview(): Promise<SensorListData> {
    const request = { credential: requestCredential() };
    const isSummary =
      serverLevel() >= MIN_LEVEL_FOR_CHOSEN_STATUSES && isAboveStore(appState.userInfo ?? {});
    return isSummary
      ? this.sensorService.getSensorDataForAboveStore(request)
      : this.sensorService.getSensorList(request);
  }

  findDetail(deviceId: number): Promise<SensorDetail> {
    return this.sensorService.getSelectedSensorHistory(requestCredential({ paramLong1: deviceId }));
  }

  private findTask({ readingAlertId }: SensorAlert): Promise<TaskData | undefined> {
    return this.taskOpener.find(() =>
      this.taskSvc.findTaskByReadingAlertId(requestCredential({ paramLong3: readingAlertId })),
    );
  }
}
