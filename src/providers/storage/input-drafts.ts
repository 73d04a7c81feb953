import { DestroyRef, effect, inject, Injectable, untracked } from '@angular/core';
import { reasonOf, Unanswered } from '@app/common/error-text';
import { decryptFile, encryptFile } from '@app/device/storage/file-cipher';
import { storeGet, storeRemove } from '@app/device/storage/key-value-store';
import { holdLockIfFree } from '@app/device/storage/locks';
import { currentOwner } from '@app/providers/portal/outbox';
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
}

/** What the user has entered on one page, see `keepInput`. */
export interface InputDraft<T> {
  /**
   * Gives what the same user had entered when the app was ended, or when a shared device logged them out. Call it once
   * the page has loaded what the input belongs to, and again after another choice in `name`: from then on the page's
   * input is kept. Nothing comes back while another page or tab has it. With `silent` the page tells the user itself.
   */
  restore(options?: { silent?: boolean }): Promise<T | undefined>;
  /** Call it after changes that no signal tells. */
  changed(): void;
  /** Runs what sends the input. If the app ends before the answer, the user reads so when they continue. */
  sending<Reply>(send: () => Promise<Reply>): Promise<Reply>;
}

/**
 * Keeps the unsent input of a long page on the device, where it outlives an app that the system ends. `input` gives
 * nothing once there is nothing to keep; a page that closes gives its input up. Call it in a field initializer:
 *
 *     private readonly kept = keepInput(() => `bin_${this.bin().id}`, () => this.cases().length ? this.cases() : undefined);
 */
export function keepInput<T>(name: () => string, input: () => T | undefined): InputDraft<T> {
  const destroyRef = inject(DestroyRef);
  const files = inject(DraftFiles);
  const uiTool = inject(UiTool);
  let file: { name: string; release: () => void } | undefined;
  let isSent = false;
  let isTimedOut = false;
  /** A slow write must not bring back what was removed meanwhile. */
  let writing = Promise.resolve(true);

  const store = (): Promise<boolean> => {
    const content = input();
    if (!file) return Promise.resolve(true);
    const { name } = file;
    const kept = { input: content, isSent };
    writing = writing.then(() =>
      content === undefined ? files.remove(name) : files.write(name, kept),
    );
    return writing;
  };
  const letGo = (): void => {
    const old = file;
    file = undefined;
    if (old) void writing.then(() => isTimedOut || files.remove(old.name)).then(old.release);
  };
  const stored = storeSoon(store);
  effect(() => {
    input();
    untracked(() => stored.changed());
  });
  beforeTimeOut(async () => {
    isTimedOut = true;
    await store();
  });
  destroyRef.onDestroy(letGo);

  return {
    async restore({ silent = false } = {}) {
      const key = `${name()} ${currentOwner()}`;
      if (file?.name === key) return undefined;
      letGo();
      const release = await holdLockIfFree(PREFIX + key);
      if (!release) return undefined;
      const kept = await files.read(key);
      // Not earlier: an early change of the page, or its end, would remove the file while it is read.
      if (destroyRef.destroyed) return void release();
      file = { name: key, release };
      if (!kept) {
        stored.changed();
        return undefined;
      }
      isSent = kept.isSent;
      if (silent) return kept.input as T;
      if (isSent) uiTool.warn('common.keptUnanswered');
      else uiTool.toast('common.keptInput');
      return kept.input as T;
    },
    changed: () => stored.changed(),
    async sending(send) {
      isSent = true;
      await store();
      try {
        const reply = await send();
        isSent = false;
        return reply;
      } catch (error) {
        isSent = error instanceof Unanswered;
        stored.changed();
        throw error;
      }
    },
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

  private async logged<R>(work: () => Promise<R>, otherwise: R): Promise<R> {
    try {
      return await work();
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
