import {
  DestroyRef,
  effect,
  EnvironmentInjector,
  inject,
  Injectable,
  untracked,
} from '@angular/core';
import { digestOf } from '@app/common/digest';
import { reasonOf, Unanswered } from '@app/common/error-text';
import { decryptFile, encryptFile } from '@app/device/storage/file-cipher';
import { storeGet, storeRemove } from '@app/device/storage/key-value-store';
import { holdLockIfFree, withLock } from '@app/device/storage/locks';
import { isRejected } from '@app/domain/portal/sending';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { currentRole } from '@app/providers/session/current-role';
import { beforeTimeOut } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';
import { LogService } from './log.service';
import { StorageService } from './storage.service';
import { storeSoon } from './store-soon';

const KEPT_DAYS = 7;
const DAY_MS = 24 * 60 * 60_000;
const PREFIX = 'draft ';

interface Kept {
  input: unknown;
  /** It was sent, and the app has ended before the answer. */
  isSent: boolean;
  /** It was sent under an id that it contains, so sending it again is safe. */
  canRepeat?: boolean;
  /** Begins the ids under which it is sent. */
  id?: string;
}

/** What the user has entered on one page, see `keepInput`. */
export interface InputDraft<T> {
  /**
   * Gives what the same user had entered when the app was ended, or when a shared device logged them out. Call it once
   * the page has loaded what the input belongs to, and again after another choice in `name`: from then on the page's
   * input is kept. Nothing comes back while another page or tab has it. Of `silent` input the user is not told.
   */
  restore(options?: { silent?: (input: T) => boolean }): Promise<T | undefined>;
  /** Ends keeping it, as the end of the page does. Call it before another choice clears what outlives the page. */
  close(): void;
  /** Call it after changes that no signal tells. */
  changed(): void;
  /** Runs what sends the input. If the app ends before the answer, the user reads so when they continue. */
  sending<Reply>(send: () => Promise<Reply>): Promise<Reply>;
  /**
   * For the request: the portal then recognizes the same input when it is sent again, even after a restart. Give what is
   * sent where the input can differ in more, such as the times of its answers.
   */
  transport(content?: unknown): { sendingId: string };
}

/**
 * Keeps the unsent input of a long page on the device, where it outlives an app that the system ends. `input` gives
 * nothing once there is nothing to keep; a page that closes gives its input up. Call it in a field initializer:
 *
 *     private readonly kept = keepInput(() => `bin_${this.bin().id}`, () => this.cases().length ? this.cases() : undefined);
 *
 * `handOver` runs at the time-out of a shared device, and saves the input where the next user continues it. What `input`
 * still gives afterwards stays on the device for this one.
 *
 * `canRepeat` tells that the input was sent without an answer, and contains the id under which the portal recognizes a
 * repetition. Such input outlives its page: entered anew, it would be recorded twice.
 */
export function keepInput<T>(
  name: () => string,
  input: () => T | undefined,
  handOver?: () => Promise<unknown>,
  canRepeat = () => false,
): InputDraft<T> {
  const destroyRef = inject(DestroyRef);
  const files = inject(DraftFiles);
  const uiTool = inject(UiTool);
  let file: { name: string; release: () => void } | undefined;
  let id = newSendingId();
  let isSent = false;
  let isTimedOut = false;

  const store = async (): Promise<boolean> => {
    const content = input();
    if (!file) return true;
    return content === undefined
      ? files.remove(file.name)
      : files.write(file.name, { input: content, isSent, canRepeat: canRepeat(), id });
  };
  const letGo = (): void => {
    const old = file;
    if (!old) return;
    const last = isTimedOut || (canRepeat() ? store() : files.remove(old.name));
    void Promise.resolve(last).then(old.release);
    file = undefined;
  };
  const stored = storeSoon(store);
  // Not an effect of the page: that would sleep while another one, such as a summary, lies on top and changes the input.
  const changes = effect(
    () => {
      input();
      untracked(() => stored.changed());
    },
    { injector: inject(EnvironmentInjector), manualCleanup: true },
  );
  beforeTimeOut(async () => {
    isTimedOut = true;
    await store();
    if (!handOver) return;
    await handOver();
    await store();
  });
  destroyRef.onDestroy(() => {
    changes.destroy();
    letGo();
  });

  return {
    async restore({ silent = () => false } = {}) {
      const key = `${name()} ${currentRole()}`;
      if (file?.name === key) return undefined;
      letGo();
      const release = await holdLockIfFree(PREFIX + key);
      if (!release) return undefined;
      const kept = await files.read(key);
      // Not earlier: an early change of the page, or its end, would remove the file while it is read.
      if (destroyRef.destroyed) return void release();
      file = { name: key, release };
      id = kept?.id ?? newSendingId();
      if (!kept) {
        stored.changed();
        return undefined;
      }
      isSent = kept.isSent;
      if (silent(kept.input as T)) return kept.input as T;
      if (kept.canRepeat) uiTool.warn('common.keptFinalized');
      else if (isSent) uiTool.warn('common.keptUnanswered');
      else uiTool.toast('common.keptInput');
      return kept.input as T;
    },
    close: letGo,
    changed: () => stored.changed(),
    async sending(send) {
      const wasSent = isSent;
      isSent = true;
      await store();
      try {
        const reply = await send();
        isSent = false;
        id = newSendingId();
        // At once: the app can end before the page has closed, and what has arrived must not come back as unsent.
        if (file) void files.remove(file.name);
        return reply;
      } catch (error) {
        if (isRejected(error)) id = newSendingId();
        // An attempt that never left the device says nothing about the one before.
        isSent = error instanceof Unanswered || (wasSent && !isRejected(error));
        stored.changed();
        throw error;
      }
    },
    transport: (content = input()) => ({ sendingId: id + digestOf(JSON.stringify([content])) }),
  };
}

/** The encrypted files of the drafts. Their names tell the day, so that old ones are found without reading them. */
@Injectable({ providedIn: 'root' })
class DraftFiles {
  private readonly log = inject(LogService);
  private readonly storage = inject(StorageService);

  /** False where the device could not write. */
  async write(name: string, kept: Kept): Promise<boolean> {
    return this.logged(async () => {
      const fileName = `${PREFIX}${name} ${today()}`;
      const file = await encryptFile(JSON.stringify(kept));
      const old = (await this.find(name)).filter((one) => one !== fileName);
      await this.storage.changeOfflineTaskFiles([{ fileName, file }], old);
      return true;
    }, false);
  }

  async remove(name: string): Promise<boolean> {
    return this.logged(async () => {
      const old = await this.find(name);
      if (old.length) await this.storage.changeOfflineTaskFiles([], old);
      return true;
    }, false);
  }

  async read(name: string): Promise<Kept | undefined> {
    return this.logged(async () => {
      const [fileName] = (await this.find(name)).filter((one) => !isPast(one));
      if (!fileName) return readOlder(name);
      const { file } = await this.storage.getOfflineTaskFile(fileName);
      return JSON.parse(await decryptFile(file)) as Kept;
    }, undefined);
  }

  /** The files of this draft, and all that are past. */
  private async find(name: string): Promise<string[]> {
    const drafts = (await this.storage.offlineTaskFileNames()).filter((one) =>
      one.startsWith(PREFIX),
    );
    return drafts.filter((one) => isPast(one) || one.startsWith(`${PREFIX}${name} `));
  }

  /** One after another: a slow write must not bring back what was removed after it. */
  private async logged<R>(work: () => Promise<R>, otherwise: R): Promise<R> {
    try {
      return await withLock('drafts', work);
    } catch (error) {
      this.log.logToLocal(`A draft: ${reasonOf(error)}`, 'error');
      return otherwise;
    }
  }
}

/** Earlier versions kept lists of records, and only over a time-out. */
async function readOlder(name: string): Promise<Kept | undefined> {
  const key = `unsent_${name.replace(/ (?=[^ ]*$)/, '_')}`;
  const json = await storeGet(key);
  if (!json) return undefined;
  await storeRemove(key);
  return { input: JSON.parse(json), isSent: false };
}

function today(): number {
  return Math.floor(Date.now() / DAY_MS);
}

function isPast(fileName: string): boolean {
  return Number(fileName.split(' ').at(-1)) < today() - KEPT_DAYS;
}
