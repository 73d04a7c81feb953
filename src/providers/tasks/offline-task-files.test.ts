/*
 * Runs the offline task functions of `AppDataService` on a device that the fixture opens, with
 * `post` answering for the portal. Tests save tasks, disturb files, list or upload on purpose, and
 * then compare the listed ids and the files left behind. Saving a task and listing it are two
 * separate steps, which the `store` helper joins.
 */
import { TestBed } from '@angular/core/testing';
import { from, of } from 'rxjs';
import { TaskData } from '@app/domain/tasks/task-data';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { openDevice } from './offline-device.fixture';
import { StorageService } from '@app/providers/storage/storage.service';

const LIST = 'offline_task.data';
const task = (nodeDetailId: number, more: object = {}) =>
  ({ nodeDetailId, nodeId: 7, taskName: `task ${nodeDetailId}`, ...more }) as TaskData;

describe('the offline tasks', () => {
  let appData: AppDataService;
  let storage: StorageService;
  const post = vi.fn();

  const store = async (nodeDetailId: number, synced: boolean, offline = false) => {
    const entry = await appData.saveOfflineTask(task(nodeDetailId));
    if (entry) await appData.saveOfflineTaskToList({ ...entry, synced, offline });
  };
  const listed = async () =>
    (await appData.loadOfflineTaskList()).map(({ nodeDetailId }) => nodeDetailId);
  // This goes straight to the storage, so a test can plant content that the service would not
  // write itself.
  const write = (fileName: string, text: string) =>
    storage.replaceOfflineTaskFile({ fileName, file: new TextEncoder().encode(text) });

  beforeEach(async () => {
    // The reset also clears the recorded calls, on which `toHaveBeenCalledOnce` and
    // `mock.calls[0]` rely. Code 200 is the reply after which an upload removes the task.
    post.mockReset().mockReturnValue(of({ responseCode: 200 }));
    await openDevice(post);
    appData = TestBed.inject(AppDataService);
    storage = TestBed.inject(StorageService);
  });
  afterEach(() => vi.restoreAllMocks());

  it('come back as they were saved, and lie encrypted in the meantime', async () => {
    const saved = task(1, { questions: [{ answer: 'identity 123-45-6789' }] });
    const entry = await appData.saveOfflineTask(saved);
    expect(entry).toMatchObject({ nodeDetailId: 1, taskId: 7, retry: 0, upload_retry: 1 });
    expect(await appData.readOfflineTask({ nodeDetailId: 1 })).toEqual(saved);
    // The raw file is read here, past the service that makes it readable again.
    const { file } = await storage.getOfflineTaskFile('1.task');
    expect(new TextDecoder().decode(file)).not.toContain('123-45');
    // Saving alone does not put the task on the list.
    expect(await listed()).toEqual([]);
  });

  it('are refused without an id, and left alone where only a kept copy was to be refreshed', async () => {
    await expect(appData.saveOfflineTask({ taskName: 'new' })).rejects.toThrow('Null Object');
    // The second argument is `onlyIfExists`: with no copy there, the answer is null and no file
    // appears. Once task 1 is stored, the same call gives an entry.
    expect(await appData.saveOfflineTask(task(1), true)).toBeNull();
    expect(await storage.offlineTaskFileNames()).toEqual([]);
    await appData.saveOfflineTask(task(1));
    expect(await appData.saveOfflineTask(task(1), true)).toMatchObject({ nodeDetailId: 1 });
  });

  it('lose no entry when many change the list at once', async () => {
    const ids = [1, 2, 3, 4, 5, 6];
    await Promise.all(ids.map((id) => store(id, false)));
    // Of 1 to 6, the tasks 2 and 5 go while 7 is added, which leaves 1, 3, 4, 6 and 7. Without a
    // common lock, one change could write back a list that lacks another's entry.
    await Promise.all([appData.removeOfflineTask(2), store(7, true), appData.removeOfflineTask(5)]);
    expect((await listed()).sort()).toEqual([1, 3, 4, 6, 7]);
  });

  it('give a damaged list back, with what the portal has and what is still to be saved', async () => {
    await store(1, true, true);
    await store(2, false);
    // The JSON breaks off in the middle, so the entries of 1 and 2 have to be recovered without
    // it.
    await write(LIST, '[{"nodeDet');
    // This file has no entry and cannot be read, so it is expected back as not synced: its answers
    // might still be unsent.
    await write('3.task', 'not readable now');
    // A change right after the damage must build on the recovered list, not on an empty one.
    await store(4, true);
    const list = await appData.loadOfflineTaskList();
    const states = list.map((entry) => [entry.nodeDetailId, !!entry.synced, !!entry.offline]);
    expect(states.sort()).toEqual([
      [1, true, true],
      [2, false, false],
      [3, false, false],
      [4, true, false],
    ]);
  });

  it('leave nothing behind when their time is over, unless the portal lacks them', async () => {
    const endTime = '01/05/2026 09:00 AM';
    for (const [nodeDetailId, synced] of [
      [1, true],
      [2, false],
      [3, true],
    ] as const) {
      const entry = await appData.saveOfflineTask(task(nodeDetailId, { endTime }));
      if (entry) await appData.saveOfflineTaskToList({ ...entry, synced });
    }
    // All three have the same end time. Task 1 is synced and goes, 2 stays because the portal
    // lacks it, and 3, the last one saved, is still there.
    expect(await listed()).toEqual([2, 3]);
    expect(await storage.offlineTaskFileNames()).not.toContain('1.task');
    expect(await storage.offlineTaskFileNames()).toContain('2.task');
  });

  it('stay on the list when it could not be read for a moment', async () => {
    await store(1, false);
    const read = vi.spyOn(storage, 'getOfflineTaskFile').mockRejectedValue(new Error('busy'));
    // The list cannot be read now, so 2 must not be written as its sole entry. That would lose 1,
    // whereas leaving 2 off the list loses no file.
    await store(2, false);
    read.mockRestore();
    expect(await listed()).toEqual([1]);
  });

  describe('that are given up', () => {
    beforeEach(async () => {
      await store(1, false);
      appData.set('UPLOAD_OFFLINE_TASK', 'true');
    });
    // `removeOfflineTask` does not wait for the upload it starts, so the tests have to poll for
    // it.
    const sent = () => vi.waitFor(() => expect(post).toHaveBeenCalledOnce());

    it('go at once where the portal wants no files', async () => {
      appData.set('UPLOAD_OFFLINE_TASK', 'false');
      await appData.removeOfflineTask(1, true);
      // No upload is involved here, so the list can be checked without polling.
      expect([await listed(), post.mock.calls]).toEqual([[], []]);
    });

    it('go when the portal has stored the file', async () => {
      await appData.removeOfflineTask(1, true);
      await vi.waitFor(async () => expect(await listed()).toEqual([]));
      const [address, body] = post.mock.calls[0];
      expect(address).toMatch(/mobileSupTaskServer\/uploadTaskFiles$/);
      expect(body.fileName).toMatch(/^1_\d{12}\.task$/);
      // The portal gets the task as plain JSON, not the encrypted bytes of the file.
      expect(JSON.parse(body.file)).toEqual(task(1));
      expect(await storage.ifExistsOfflineTaskFile('1.task')).toBe(false);
    });

    it('stay when the portal has not', async () => {
      // The request itself succeeds; the refusal is the code in the body.
      post.mockReturnValue(of({ responseCode: 500, response: 'disk full' }));
      await appData.removeOfflineTask(1, true);
      await sent();
      // The log entry is the last step of a failed upload, so the list is checked after everything
      // has run.
      await vi.waitFor(() =>
        expect(console.log).toHaveBeenCalledWith(expect.stringContaining('disk full')),
      );
      expect(await listed()).toEqual([1]);
    });

    it('stay when the user has saved them again meanwhile', async () => {
      const newer = task(1, { answer: 'newer' });
      // The newer answers are stored before the portal's 200 arrives, so the removal finds a text
      // other than the uploaded one and must leave it.
      const saved = () => appData.saveOfflineTask(newer).then(() => ({ responseCode: 200 }));
      post.mockImplementation(() => from(saved()));
      await appData.removeOfflineTask(1, true);
      await sent();
      // A skipped removal gives no signal to wait for, so a wrong one gets 100 ms to show itself.
      await new Promise((resolve) => setTimeout(resolve, 100));
      expect(await appData.readOfflineTask({ nodeDetailId: 1 })).toEqual(newer);
      expect(await listed()).toEqual([1]);
    });
  });
});
