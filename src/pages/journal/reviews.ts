import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { aboutRow, type JournalData, type JournalItem } from '@app/domain/journal/journal';
import { JournalService } from '@app/providers/journal/journal.service';
import { Portal } from '@app/providers/portal/portal';

/** The two steps of a review. Each resolves with the row as the portal now has it, or with nothing. */
@Injectable({ providedIn: 'root' })
export class Reviews {
  private readonly journal = inject(JournalService);
  private readonly portal = inject(Portal);

  begin(data: JournalData, item: JournalItem): Promise<JournalItem | undefined> {
    return this.ask(this.journal.reviewManyRowsForSelectedItem, aboutRow(data, item));
  }

  store(data: JournalData, item: JournalItem): Promise<JournalItem | undefined> {
    return this.ask(this.journal.reviewForSelectedItemReal, aboutRow(data, item));
  }

  private async ask(
    operation: (request: JournalData) => Promise<JournalData>,
    request: JournalData,
  ): Promise<JournalItem | undefined> {
    const { reply } = await this.portal.call(() =>
      operation({ ...request, credential: requestCredential() }),
    );
    return reply?.selectedMobileJournalItem ?? undefined;
  }
}
