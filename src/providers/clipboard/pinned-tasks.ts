/*
 * Keeps one record of pinned ids per user in a signal and stores the whole record under a single
 * key. The record is restored once, at creation, and toggle waits for that before it changes and
 * saves anything; ids shows the current user's share as a set.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { toggled } from '@app/common/records';
import { storeGet, storeSet } from '@app/device/storage/key-value-store';
import { LogService } from '@app/providers/storage/log.service';

const KEY = 'SOLLANT30_ONDEMAND_PINNED_IDS';

/** The on-demand tasks that the user has pinned on this device. Colleagues who share it each have their own. */
@Injectable({ providedIn: 'root' })
export class PinnedTasks {
  private readonly log = inject(LogService);
  private readonly pinned = signal<Partial<Record<string, string[]>>>({});
  private readonly restored = this.restore().catch((error: unknown) => this.logFailure(error));

  readonly ids = computed<ReadonlySet<string>>(() => new Set(this.pinned()[userKey()]));

  async toggle(id: string): Promise<void> {
    // Read before the wait, so that the pin goes to the user who tapped even if the login changes
    // meanwhile.
    const user = userKey();
    // Without this wait, the restore could finish later and overwrite the new pin.
    await this.restored;
    this.pinned.update((all) => ({ ...all, [user]: [...toggled(new Set(all[user]), id)] }));
    const stored = JSON.stringify(this.pinned());
    await storeSet(KEY, stored).catch((error: unknown) => this.logFailure(error));
  }

  private async restore(): Promise<void> {
    const stored = JSON.parse((await storeGet(KEY)) ?? '{}') as Record<string, string[]>;
    // Drops entries that are not lists, since a Set could not be built from, say, a number.
    const lists = Object.entries(stored).filter(([, ids]) => Array.isArray(ids));
    this.pinned.set(Object.fromEntries(lists));
  }

  private logFailure(error: unknown): void {
    this.log.logToLocal(`Pinned tasks: ${String(error)}`, 'error');
  }
}

function userKey(): string {
  return String(appState.userInfo?.credential.associateId);
}
