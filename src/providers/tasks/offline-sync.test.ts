import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { defer } from 'rxjs';
import { appState } from '@app/common/app-state';
import { pause } from '@app/common/pause';
import { useLocks } from '@app/device/storage/locks.fixture';
import { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import { TaskData } from '@app/domain/tasks/task-data';
import { EventsService } from '@app/providers/navigation/events.service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { openDevice } from './offline-device.fixture';
import { StorageService } from '@app/providers/storage/storage.service';
import { OfflineSync } from './offline-sync';
import { TaskSaving } from './task-saving';
import { UiTool } from '@app/providers/ui/ui-tool';

const COMPLETED = 'Task has been completed';
const DOWN = new HttpErrorResponse({ status: 503 });
const LOST = new HttpErrorResponse({ status: 0 });
const task = (answer: string, more: TaskData = {}): TaskData => ({
  nodeDetailId: 7,
  nodeId: 3,
  nodeStatus: 2,
  nodeComment: answer,
  doneFlag: true,
  ...more,
});

describe('a task saved on the device', () => {
  /** What the portal has taken. */
  let saved: (string | null | undefined)[];
  let uploads: number;
  /** How the portal goes wrong. */
  let fault: (() => unknown) | undefined;
  let appData: AppDataService;
  let saving: TaskSaving;
  let sync: OfflineSync;

  const post = vi.fn((url: string, body: TaskData) =>
    defer(async () => {
      if (url.endsWith('uploadTaskFiles')) {
        uploads++;
        return { responseCode: 200 };
      }
      const wrong = await fault?.();
      if (wrong instanceof HttpErrorResponse) throw wrong;
      if (wrong) return wrong;
      if (saved.length && body.doneFlag) return { message: COMPLETED };
      saved.push(body.nodeComment);
      return { ...body, message: '', buttonView: {} };
    }),
  );
  const goOffline = (isOffline: boolean) => {
    UiTool.connected = !isOffline;
    UiTool.isWIFI = !isOffline;
  };
  const kept = async (): Promise<OfflineTaskEntry | undefined> =>
    (await appData.loadOfflineTaskList()).at(0);
  const replay = () => sync.syncOfflineTaskToServer();

  beforeEach(async () => {
    [saved, uploads, fault] = [[], 0, undefined];
    post.mockClear();
    await openDevice(post as never);
    appState.userInfo = { successful: true, credential: { associateId: 1, focusId: 1 } };
    appData = TestBed.inject(AppDataService);
    saving = TestBed.inject(TaskSaving);
    sync = TestBed.inject(OfflineSync);
    goOffline(false);
  });
  afterEach(() => {
    goOffline(false);
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('waits for the network and reaches the portal once', async () => {
    goOffline(true);
    expect(await saving.save(task('door closed'))).toEqual({ outcome: 'kept' });
    await replay();
    expect(post).not.toHaveBeenCalled();
    goOffline(false);
    await Promise.all([replay(), replay()]);
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it('is gone from the device as soon as the portal has it', async () => {
    expect(await saving.save(task('door closed'))).toMatchObject({
      outcome: 'saved',
      task: { buttonView: {} },
    });
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it.each([
    ['is down', () => DOWN, 1],
    ['refuses it', () => ({ message: 'Try again later.' }), 1],
    ['answers with no task', () => ({ message: '' }), 1],
    ['has ended the session', () => ({ message: 'Login Failed' }), 0],
  ])('outlives a portal that %s', async (_, wrong, counted) => {
    fault = wrong;
    await saving.save(task('door closed'));
    await replay();
    expect(await kept()).toMatchObject({ nodeDetailId: 7, synced: false, retry: counted });
    fault = undefined;
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it('outlives the app, whether or not its save has arrived', async () => {
    for (const hasArrived of [false, true]) {
      saved = [];
      post.mockClear();
      fault = () => {
        if (hasArrived) saved.push('door closed');
        return new Promise(() => undefined);
      };
      void saving.save(task('door closed'));
      await vi.waitFor(() => expect(post).toHaveBeenCalled());
      // The tab is closed, and its locks end with it.
      useLocks();
      fault = undefined;
      await replay();
      expect([saved, await kept()]).toEqual([['door closed'], undefined]);
    }
  });

  it('is sent again when the user has changed it while it was on its way', async () => {
    goOffline(true);
    await saving.save(task('door closed', { doneFlag: false }));
    goOffline(false);
    fault = async () => {
      fault = undefined;
      await appData.saveOfflineTask(task('door open', { doneFlag: false }));
    };
    await replay();
    expect(await appData.readOfflineTask({ nodeDetailId: 7 })).toMatchObject({
      nodeComment: 'door open',
    });
    await replay();
    expect([saved, await kept()]).toEqual([['door closed', 'door open'], undefined]);
  });

  it('is kept at once when the network goes while an older save has no answer yet', async () => {
    fault = () => new Promise(() => undefined);
    void saving.save(task('door closed'));
    await vi.waitFor(() => expect(post).toHaveBeenCalledOnce());
    goOffline(true);
    expect(await saving.save(task('door open'))).toEqual({ outcome: 'kept' });
    expect(await appData.readOfflineTask({ nodeDetailId: 7 })).toMatchObject({
      nodeComment: 'door open',
    });
  });

  it.each([
    ['counts as saved when its own completion comes back', LOST, true, 'door closed', 'saved'],
    ["stays after somebody else's", LOST, true, 'door open', 'refused'],
    ["stays after somebody else's that followed a 503", DOWN, true, 'door closed', 'refused'],
    ['stays when it was never sent as complete', LOST, false, 'door closed', 'refused'],
  ])('%s', async (_, error, doneFlag, answer, outcome) => {
    fault = () => error;
    expect(await saving.save(task('door closed', { doneFlag }))).toEqual({
      outcome: 'kept',
      error,
    });
    fault = () => ({ message: COMPLETED });
    expect(await saving.save(task(answer, { doneFlag }))).toMatchObject({ outcome });
    await replay();
    if (outcome === 'refused') expect(await kept()).toMatchObject({ synced: false, retry: 1 });
    else expect(await kept()).toBeUndefined();
  });

  it('is not called kept when neither the device nor the portal has it', async () => {
    const storage = TestBed.inject(StorageService);
    vi.spyOn(storage, 'changeOfflineTaskFiles').mockRejectedValue(new Error('full'));
    goOffline(true);
    fault = () => LOST;
    expect(await saving.save(task('door closed'))).toEqual({ outcome: 'failed', error: LOST });
    expect(await saving.keep(task('door closed'))).toBe(false);
  });

  it('is found for the user who answered it, until it is dropped', async () => {
    const answeredBy = (associateId: number) =>
      task('door closed', { associateId: 1, credential: { associateId, focusId: 1 } });
    await saving.keep(answeredBy(2));
    expect(await saving.findWaiting(task(''))).toBeUndefined();
    await saving.keep(answeredBy(1));
    expect(await saving.findWaiting(task(''))).toEqual(answeredBy(1));
    await saving.drop(task(''));
    await replay();
    expect(await saving.findWaiting(task(''))).toBeUndefined();
    expect(post).not.toHaveBeenCalled();
  });

  it('counts a request that hangs as a failure, later with photos, and is sent again', async () => {
    await saving.keep(task('door closed', { signatureImage: 'x'.repeat(400_000) }));
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    fault = () => new Promise(() => undefined);
    const pass = replay();
    while (!post.mock.calls.length) await pause(5);
    vi.advanceTimersByTime(70_000);
    expect(await Promise.race([pass, pause(50).then(() => 'waiting')])).toBe('waiting');
    vi.advanceTimersByTime(20_000);
    await pass;
    expect(await kept()).toMatchObject({ retry: 1, sent: true });
    fault = undefined;
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it('waits to be completed by hand when another task has to be done first', async () => {
    fault = () => ({ message: 'Move the goods first.', triggerTaskNodeId: 8 });
    await saving.save(task('door closed'));
    fault = undefined;
    expect(await appData.readOfflineTask({ nodeDetailId: 7 })).toMatchObject({
      nodeComment: 'door closed',
      doneFlag: false,
    });
    await replay();
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it('never overtakes a newer save', async () => {
    let arrive = (_: unknown) => {};
    fault = () => new Promise((resolve) => (arrive = resolve));
    const older = saving.save(task('door closed', { doneFlag: false }));
    await vi.waitFor(() => expect(post).toHaveBeenCalledOnce());
    fault = undefined;
    const newer = saving.save(task('door open', { doneFlag: false }));
    arrive(undefined);
    await Promise.all([older, newer]);
    expect([saved, await kept()]).toEqual([['door closed', 'door open'], undefined]);
  });

  it('is not followed by an older one when the device has no room for it', async () => {
    goOffline(true);
    await saving.save(task('door closed', { doneFlag: false }));
    goOffline(false);
    const storage = TestBed.inject(StorageService);
    vi.spyOn(storage, 'changeOfflineTaskFiles').mockRejectedValueOnce(new Error('full'));
    await saving.save(task('door open', { doneFlag: false }));
    await replay();
    expect([saved, await kept()]).toEqual([['door open'], undefined]);
  });

  it('stays for work without a network, as the portal has answered it', async () => {
    const copy = { nodeDetailId: 7, offline: true, duration: 60_000 };
    await saving.save(task('door closed', { doneFlag: false }), copy);
    await replay();
    expect(await kept()).toMatchObject({ ...copy, synced: true, retry: 0 });
    expect(await appData.readOfflineTask(copy)).toHaveProperty('buttonView');
    expect(saved).toEqual(['door closed']);
  });

  it('leaves the device with its user, unless the portal lacks answers', async () => {
    sync.startAutoSaveOfflineTask();
    const logOut = () => TestBed.inject(EventsService).publish('reloadSideMenu', null);
    const copy = { nodeDetailId: 7, offline: true };
    fault = () => DOWN;
    await saving.save(task('door closed', { doneFlag: false }), copy);
    logOut();
    fault = undefined;
    // The replay that the start has begun may still be running.
    await vi.waitFor(async () => {
      await replay();
      expect(await kept()).toMatchObject({ synced: true });
    });
    expect(saved).toEqual(['door closed']);
    logOut();
    await vi.waitFor(async () => expect(await kept()).toBeUndefined());
  });

  it.each([
    ['stays after any number of failures', 'false', 0, false],
    ['is uploaded in the end, where the portal takes the file', 'true', 1, true],
  ])('%s', async (_, takesFiles, uploaded, isGone) => {
    appData.set('UPLOAD_OFFLINE_TASK', takesFiles);
    fault = () => DOWN;
    await saving.save(task('door closed'));
    for (let failure = 0; failure < 8; failure++) await replay();
    expect([uploads, !(await kept())]).toEqual([uploaded, isGone]);
  });

  it("is sent at the user's wish, with the reason when the portal does not take it", async () => {
    goOffline(true);
    await saving.save(task('door closed'));
    goOffline(false);
    fault = () => ({ message: 'Try again later.' });
    const entry = { nodeDetailId: 7 };
    await expect(sync.saveOfflineTaskToServer(entry)).rejects.toThrow('Try again later.');
    fault = undefined;
    await sync.saveOfflineTaskToServer(entry);
    expect([saved, await kept()]).toEqual([['door closed'], undefined]);
  });

  it('waits for somebody to log in', async () => {
    goOffline(true);
    await saving.save(task('door closed'));
    goOffline(false);
    appState.userInfo = null;
    await replay();
    expect(post).not.toHaveBeenCalled();
  });
});
