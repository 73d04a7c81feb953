import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { JournalData, ViewId } from '@app/domain/journal/journal';
import { onSessionEnd } from '@app/providers/session/session-end';
import { JournalService } from './journal.service';

/** Lists the journal, and remembers the view for the user's next visit. */
@Injectable({ providedIn: 'root' })
export class JournalRows {
  private readonly journal = inject(JournalService);
  /** Views belong to one person: in a reduced role the session speaks for another. */
  private readonly lastViews = new Map<number, ViewId | null>();

  constructor() {
    onSessionEnd(() => this.lastViews.clear());
  }

  async load(chosen?: ViewId | null): Promise<JournalData> {
    const { associateId } = requestCredential();
    const view = chosen === undefined ? (this.lastViews.get(associateId) ?? null) : chosen;
    const data = await this.journal.enterJournalLog(requestCredential({ paramLong2: view }));
    this.lastViews.set(associateId, view);
    return data;
  }
}
