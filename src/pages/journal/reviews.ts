import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import {
  aboutRow,
  CANCELLED_REVIEW,
  hasUnsentReview,
  type JournalData,
  type JournalItem,
  type ReviewState,
} from '@app/domain/journal/journal';
import { JournalService } from '@app/providers/journal/journal.service';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The steps of a review. Each resolves with the row's new state, or with undefined if it was not changed. */
@Injectable({ providedIn: 'root' })
export class Reviews {
  private readonly journal = inject(JournalService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);

  begin(data: JournalData, item: JournalItem): Promise<JournalItem | undefined> {
    return this.ask(this.journal.reviewManyRowsForSelectedItem, aboutRow(data, item));
  }

  store(data: JournalData, item: JournalItem): Promise<JournalItem | undefined> {
    return this.ask(this.journal.reviewForSelectedItemReal, aboutRow(data, item));
  }

  /** Cancels a review. The user has to confirm that if they have typed a comment. */
  async cancel(item: JournalItem): Promise<ReviewState | undefined> {
    const mayDrop =
      !hasUnsentReview(item) || (await this.uiTool.confirm('common.leaveUnsent', { danger: true }));
    return mayDrop ? CANCELLED_REVIEW : undefined;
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
