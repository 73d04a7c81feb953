import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { reasonOf } from '@app/common/error-text';
import { connectionType, onNetworkChange } from '@app/device/network';
import { storeGet, storeRemove, storeSet } from '@app/device/storage/key-value-store';
import { withLock } from '@app/device/storage/locks';
import { Refusal } from '@app/domain/portal/reply-check';
import type { ImsRecordItem, ImsTaskRecord } from '@app/domain/production/envelope';
import type { ImsUpcInfo } from '@app/domain/production/item';
import { withSavedEntries } from '@app/domain/production/saved-entries';
import { EventsService } from '@app/providers/navigation/events.service';
import { onSessionEnd } from '@app/providers/session/session-end';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsTasksService } from './ims-tasks.service';

interface KeptRecord extends ImsTaskRecord {
  /** It was made without the open records of its store, which the server would replace by it. */
  lacksSaved?: boolean;
}

const REPLAY_INTERVAL_MS = 5 * 60_000;
const SEND_TIMEOUT_MS = 60_000;

/** A 2G connection is too weak for production records. */
export async function isOffline(): Promise<boolean> {
  return ['none', '2g'].includes((await connectionType()) ?? '');
}

/** Production records that were saved without a network wait on the device until their user is online again. */
@Injectable({ providedIn: 'root' })
export class OfflineRecords {
  private readonly events = inject(EventsService);
  private readonly ims = inject(ImsTasksService);
  private readonly log = inject(LogService);
  private readonly uiTool = inject(UiTool);
  private isStarted = false;
  /** A refused envelope is tried again and again; the user reads about it once. */
  private readonly reported = new Set<string>();

  constructor() {
    onSessionEnd(() => this.reported.clear());
  }

  /** Kept as saved, never as finalized: the user has yet to see what the server makes of it. Rejects on failure. */
  async keep(record: ImsTaskRecord, lacksSaved = false): Promise<void> {
    const key = userKey();
    if (!key) throw new Error('Nobody is logged in.');
    const added: KeptRecord = { ...record, action: 'submit', ...(lacksSaved && { lacksSaved }) };
    await change(key, (kept) => [...kept, added]);
  }

  /** From now on they are sent at each login, when the network is back, and every few minutes. */
  start(): void {
    if (this.isStarted) return;
    this.isStarted = true;
    const send = () => void this.send();
    this.events.subscribe('reloadSideMenu', send);
    onNetworkChange(send);
    setInterval(send, REPLAY_INTERVAL_MS);
    send();
  }

  /** Oldest first, and one pass at a time, whichever tab it runs in. Never rejects. */
  async send(): Promise<void> {
    const key = userKey();
    try {
      if (!key || (await isOffline())) return;
      await withLock(`send ${key}`, async () => {
        for (const record of await read(key)) {
          if (userKey() === key) await this.sendOne(key, record);
        }
      });
    } catch (error) {
      this.log.logToLocal(`The kept production records were not sent: ${reasonOf(error)}`, 'error');
    }
  }

  private async sendOne(key: string, kept: KeptRecord): Promise<void> {
    const json = JSON.stringify(kept);
    const { lacksSaved, ...record } = kept;
    try {
      const whole = lacksSaved ? await this.withSaved(record) : record;
      await this.ims.submitData(whole, { timeoutMs: SEND_TIMEOUT_MS });
    } catch (error) {
      // A refusal concerns this envelope alone, so the later ones still go.
      if (!(error instanceof Refusal)) throw error;
      if (!this.reported.has(json))
        this.uiTool.toast('ImsTask.Offline.Refused', { reason: error.message });
      this.reported.add(json);
      return;
    }
    await change(key, (all) => all.filter((other) => JSON.stringify(other) !== json));
  }

  private async withSaved(record: ImsTaskRecord): Promise<ImsTaskRecord> {
    const { orgId, type: surveyType } = record;
    const { list } = await this.ims.getSavedRecords({ orgId, surveyType });
    const made = (record.recordList ?? []) as ImsRecordItem[];
    return { ...record, recordList: withSavedEntries((list ?? []) as ImsUpcInfo[], made) };
  }
}

function userKey(): string | undefined {
  const { userInfo } = appState;
  return userInfo ? `all_task_data_${userInfo.credential.associateId}` : undefined;
}

async function read(key: string): Promise<KeptRecord[]> {
  return JSON.parse((await storeGet(key)) ?? '[]') as KeptRecord[];
}

/** A failed read rejects: writing on would replace what is kept. */
function change(key: string, edit: (kept: KeptRecord[]) => KeptRecord[]): Promise<void> {
  return withLock(key, async () => {
    const kept = edit(await read(key));
    await (kept.length ? storeSet(key, JSON.stringify(kept)) : storeRemove(key));
  });
}
