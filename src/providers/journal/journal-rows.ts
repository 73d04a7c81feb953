import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { JournalData, ViewId } from '@app/domain/journal/journal';
import { roleKey } from '@app/domain/session/credential';
import { onSessionEnd } from '@app/providers/session/session-end';
import { JournalService } from './journal.service';

/** Lists the journal, and remembers the view for the user's next visit. */
@Injectable({ providedIn: 'root' })
export class JournalRows {
  private readonly journal = inject(JournalService);
  /** By role: another store, or another person for whom the session speaks, has views of its own. */
  private readonly lastViews = new Map<string, ViewId | null>();

  constructor() {
    onSessionEnd(() => this.lastViews.clear());
  }

  async load(chosen?: ViewId | null): Promise<JournalData> {
    const role = roleKey(requestCredential());
    const view = chosen === undefined ? (this.lastViews.get(role) ?? null) : chosen;
    const data = await this.journal.enterJournalLog(requestCredential({ paramLong2: view }));
    this.lastViews.set(role, view);
    return data;
  }
}
