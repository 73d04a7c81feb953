/*
 * Takes a small page with `keepInput` through restarts, time-outs, closing and failed sending, and
 * checks what a later page gets back. `enter` brings input as far as a file in `StorageService`;
 * `endApp` then stands for the end of the app without destroying the page, and another page asks
 * for the input with `restore()`. The login and the page's `bin` decide which draft that is.
 * Storing and the release of a draft run on after the call that starts them, hence the repeated
 * `vi.waitFor`.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Unanswered } from '@app/common/error-text';
import { pause } from '@app/common/pause';
import { useLocks } from '@app/device/storage/locks.fixture';
import { Refusal } from '@app/domain/portal/reply-check';
import type { UserInfo } from '@app/domain/session/user-info';
import { SessionEnd } from '@app/providers/session/session-end';
import { openDevice } from '@app/providers/tasks/offline-device.fixture';
import { UiTool } from '@app/providers/ui/ui-tool';
import { keepInput } from './input-drafts';
import { StorageService } from './storage.service';

@Component({ selector: 'app-input-page', template: '' })
class InputPage {
  readonly bin = signal(1);
  /**
   * Undefined leaves nothing to keep: `store()` then removes the draft instead of writing one.
   */
  readonly cases = signal<number[] | undefined>(undefined);
  /**
   * Has to stand above `kept`, which takes the signal itself as an argument, while `bin` and
   * `cases` are read later through closures.
   */
  readonly canRepeat = signal(false);
  readonly kept = keepInput(
    () => `bin_${this.bin()}`,
    () => this.cases(),
    undefined,
    this.canRepeat,
  );
}

describe('unsent input of a page', () => {
  const logIn = (associateId: number) =>
    (appState.userInfo = { credential: { associateId } } as UserInfo);
  const stored = () => TestBed.inject(StorageService).offlineTaskFileNames();
  const open = () => TestBed.createComponent(InputPage);
  /** Opens a page and enters something; resolves once the device has it. */
  const enter = async (cases: number[]) => {
    const page = open();
    // Needed before the input: until `restore()` has set the draft's file, `store()` returns
    // without writing.
    expect(await page.componentInstance.kept.restore()).toBeUndefined();
    page.componentInstance.cases.set(cases);
    page.detectChanges();
    // Counts every stored file, so a test that enters twice must first wait until the earlier
    // draft is gone.
    await vi.waitFor(async () => expect(await stored()).toHaveLength(1), { timeout: 5000 });
    return page;
  };
  // The old page keeps existing, but its lock no longer stops another page from restoring the
  // draft.
  const endApp = () => useLocks();

  beforeEach(async () => {
    await openDevice(() => {
      throw new Error('Nothing is sent.');
    });
    logIn(5);
    vi.spyOn(TestBed.inject(UiTool), 'toast').mockReturnValue();
    vi.spyOn(TestBed.inject(UiTool), 'warn').mockReturnValue();
  });

  it('is there again after the app was ended, for its user and its choice', async () => {
    await enter([1, 2]);
    // The first page still holds the lock of this draft, so the second one gets nothing.
    expect(await open().componentInstance.kept.restore()).toBeUndefined();
    endApp();
    logIn(6);
    expect(await open().componentInstance.kept.restore()).toBeUndefined();
    logIn(5);
    const page = open().componentInstance;
    page.bin.set(2);
    expect(await page.kept.restore()).toBeUndefined();
    // The same page changes its draft: `restore()` lets go of the one for `bin_2` and reads
    // `bin_1`.
    page.bin.set(1);
    expect(await page.kept.restore()).toEqual([1, 2]);
  });

  it('is not removed while a slow device reads it', async () => {
    await enter([1]);
    endApp();
    const storage = TestBed.inject(StorageService);
    const read = storage.getOfflineTaskFile.bind(storage);
    vi.spyOn(storage, 'getOfflineTaskFile').mockImplementation(async (name) => {
      await pause(700);
      return read(name);
    });
    const page = open();
    // Reports a change while `cases` is still undefined. Were the draft's file set before the read
    // ends, `store()` would take this for emptied input and remove it.
    page.detectChanges();
    expect(await page.componentInstance.kept.restore()).toEqual([1]);
  });

  it('goes with its page, but outlives the time-out of a shared device', async () => {
    (await enter([1])).destroy();
    await vi.waitFor(async () => expect(await stored()).toEqual([]));
    const page = await enter([2]);
    // After this, closing the page only releases the lock; the file stays.
    await TestBed.inject(SessionEnd).keepUnsaved();
    page.destroy();
    // The lock is released shortly after `destroy()`, so an early attempt may come back empty.
    await vi.waitFor(async () =>
      expect(await open().componentInstance.kept.restore()).toEqual([2]),
    );
  });

  it('does not come back when the device was still writing as its page closed', async () => {
    const storage = TestBed.inject(StorageService);
    const write = storage.changeOfflineTaskFiles.bind(storage);
    const slow = vi
      .spyOn(storage, 'changeOfflineTaskFiles')
      .mockImplementation(async (...files) => {
        await pause(300);
        return write(...files);
      });
    const page = open();
    await page.componentInstance.kept.restore();
    page.componentInstance.cases.set([1]);
    page.detectChanges();
    await vi.waitFor(() => expect(slow).toHaveBeenCalled(), { timeout: 5000 });
    page.destroy();
    // A fixed wait, since the list is also empty before the write lands. The removal queues behind
    // the write and is slowed too: 300 + 300 ms, well within 1000.
    await pause(1000);
    expect(await stored()).toEqual([]);
  });

  it('says when it may have arrived', async () => {
    const { kept } = (await enter([1])).componentInstance;
    const lost = new Unanswered({ status: 0 }, true);
    // `sending` stores the draft as sent before it calls this function, so the mark is on the
    // device whatever the answer.
    await expect(kept.sending(() => Promise.reject(lost))).rejects.toBe(lost);
    endApp();
    expect(await open().componentInstance.kept.restore()).toEqual([1]);
    expect(TestBed.inject(UiTool).warn).toHaveBeenCalledWith('common.keptUnanswered');
  });

  it('outlives its page after a finalization without an answer, which can be repeated', async () => {
    const page = await enter([1]);
    page.componentInstance.canRepeat.set(true);
    // With `canRepeat` set, closing stores the draft once more instead of removing it.
    page.destroy();
    await vi.waitFor(async () =>
      expect(await open().componentInstance.kept.restore()).toEqual([1]),
    );
    expect(TestBed.inject(UiTool).warn).toHaveBeenCalledWith('common.keptFinalized');
  });

  it('is sent under the same id after a restart, unless it was changed or refused', async () => {
    const { kept } = (await enter([1])).componentInstance;
    const first = kept.transport();
    await kept.sending(() => Promise.reject(new Unanswered({ status: 0 }, true))).catch(() => null);
    endApp();
    const page = open().componentInstance;
    // The id is made from the restored beginning and a digest of the current input, so `cases`
    // must hold [1] again before the two can match.
    page.cases.set(await page.kept.restore());
    expect(page.kept.transport()).toEqual(first);
    page.cases.set([1, 2]);
    expect(page.kept.transport()).not.toEqual(first);
    // Back to the input of `first`, so that only the new beginning drawn after the refusal can
    // make the ids differ.
    page.cases.set([1]);
    await page.kept.sending(() => Promise.reject(new Refusal('Full.'))).catch(() => null);
    expect(page.kept.transport()).not.toEqual(first);
  });
});
