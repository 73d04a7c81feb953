import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Refusal } from '@app/domain/portal/reply-check';
import { envelope, type ImsTaskRecord } from '@app/domain/production/envelope';
import type { UserInfo } from '@app/domain/session/user-info';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsTasksService } from './ims-tasks.service';
import { OfflineRecords } from './offline-records';

describe('production records on the device', () => {
  const KEY = 'kerova.all_task_data_5006';
  const [getSavedRecords, submitData, toast] = [vi.fn(), vi.fn(), vi.fn()];
  const logIn = (associateId: number) =>
    (appState.userInfo = { credential: { associateId } } as UserInfo);
  const kept = () => JSON.parse(localStorage.getItem(KEY) ?? '[]') as unknown;
  let offline: OfflineRecords;

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [
        { provide: ImsTasksService, useValue: { getSavedRecords, submitData } },
        { provide: LogService, useValue: { logToLocal: vi.fn() } },
        { provide: UiTool, useValue: { toast } },
      ],
    });
    offline = TestBed.inject(OfflineRecords);
    logIn(5006);
    await Promise.all(
      [118, 121].map((orgId) => offline.keep(envelope(1, orgId, { action: 'finalize' as const }))),
    );
  });
  afterEach(() => {
    vi.resetAllMocks();
    localStorage.removeItem(KEY);
    appState.userInfo = null;
  });

  it('wait for their own user, and go once', async () => {
    logIn(5007);
    await offline.send();
    expect(submitData).not.toHaveBeenCalled();
    logIn(5006);
    await Promise.all([offline.send(), offline.send()]);
    expect(submitData.mock.calls.map(([record]) => record)).toMatchObject([
      { orgId: 118, action: 'submit' },
      { orgId: 121, action: 'submit' },
    ]);
    expect(kept()).toEqual([]);
  });

  it('stay until the server has them; a refused one holds up no other', async () => {
    submitData.mockRejectedValueOnce({ status: 0 });
    await offline.send();
    expect(kept()).toHaveLength(2);
    submitData.mockImplementation(
      async ({ orgId }) => orgId === 118 && Promise.reject(new Refusal('No')),
    );
    await offline.send();
    await offline.send();
    expect(kept()).toMatchObject([{ orgId: 118 }]);
    expect(toast).toHaveBeenCalledOnce();
  });

  it('take along the open records of the store that they were made without', async () => {
    const [milk, loaf] = [
      { upc: '1', qty: 4 },
      { upc: '2', qty: 6, extra: { batchProdList: [] } },
    ];
    const record = envelope(1, 118, { recordList: [{ upc: '1', qty: 5 }] });
    getSavedRecords.mockResolvedValue({ list: [milk, loaf] });
    await offline.send();
    await offline.keep(record, true);
    await offline.send();
    const sent = submitData.mock.lastCall?.[0] as ImsTaskRecord;
    expect(sent).toMatchObject({ orgId: 118, recordList: [loaf, { upc: '1', qty: 5 }] });
    expect(sent).not.toHaveProperty('lacksSaved');
    expect(kept()).toEqual([]);
  });

  it('are not written over when they cannot be read', async () => {
    localStorage.setItem(KEY, '[{');
    await expect(offline.keep(envelope(1, 118, {}))).rejects.toThrow();
    expect(localStorage.getItem(KEY)).toBe('[{');
  });
});
