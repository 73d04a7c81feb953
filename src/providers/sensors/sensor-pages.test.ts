import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { SensorAlert } from '@app/domain/sensors/sensor';
import type { Credential } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { SensorPages } from './sensor-pages';
import { SensorService } from './sensor.service';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

describe('the pages of the sensors', () => {
  const pages = { open: vi.fn() };
  const detail = { message: '', historyTitle: 'Cold room' };
  const sensors = {
    getSensorList: vi.fn(async (list: object) => ({ ...list, message: '' })),
    getSelectedSensorHistory: vi.fn(async (_credential: Credential) => detail),
  };
  const task = { nodeId: 5, message: '', buttonView: {} };
  const tasks = { findTaskByReadingAlertId: vi.fn(async (): Promise<object | null> => task) };
  const uiTool = { warn: vi.fn(), showLoading: () => 1, hideLoadingOf: vi.fn() };
  const alert = { readingAlertId: 70, deviceId: 7 } as SensorAlert;

  beforeEach(() => {
    vi.clearAllMocks();
    appState.userInfo = { credential: { associateId: 42 } } as UserInfo;
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        provideRouter([]),
        providePages(pages),
        { provide: SensorService, useValue: sensors },
        { provide: TaskService, useValue: tasks },
        { provide: UiTool, useValue: uiTool },
      ],
    });
  });
  afterEach(() => (appState.userInfo = null));

  it('an alert opens the task that it has raised, else its sensor', async () => {
    await TestBed.inject(SensorPages).openAlert({ ...alert, statusAssign: 2 });
    expect(tasks.findTaskByReadingAlertId).toHaveBeenCalledWith({
      associateId: 42,
      paramLong3: 70,
    });
    const parameters = { taskData: task, sensorDetail: detail, fromSensor: true };
    expect(pages.open).toHaveBeenLastCalledWith('task-question-list', parameters);
    await TestBed.inject(SensorPages).openAlert({ ...alert, statusAssign: 0 });
    expect(sensors.getSelectedSensorHistory).toHaveBeenLastCalledWith({
      associateId: 42,
      paramLong1: 7,
    });
    expect(pages.open).toHaveBeenLastCalledWith('temperature-sensor-detail', {
      sensorDetail: detail,
    });
  });

  it('an alert whose task is gone says so and opens nothing', async () => {
    tasks.findTaskByReadingAlertId.mockResolvedValueOnce(null);
    await TestBed.inject(SensorPages).openAlert({ ...alert, statusAssign: 1 });
    expect(uiTool.warn).toHaveBeenCalled();
    expect(pages.open).not.toHaveBeenCalled();
  });

  it.each([
    [9, [2], [2]],
    [9, [], []],
    [8, [2], undefined],
  ])('portals of level %i find the sensors of status %j', async (level, statuses, asked) => {
    TestBed.inject(AppDataService).set('NEED_SEVER_CODE_VERSION', String(level));
    await TestBed.inject(SensorPages).openList({ sensorList: [] }, statuses);
    const [page, { sensorListData }] = pages.open.mock.calls[0];
    expect(page).toBe('temperature-sensors');
    expect(sensorListData.selectedStatusId).toEqual(asked);
    expect(sensors.getSensorList).toHaveBeenCalledTimes(asked ? 1 : 0);
  });
});
