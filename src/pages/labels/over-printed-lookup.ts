/*
 * Turns a scanned code into an item through one request, for the org that the draft has at that
 * moment. The caller passes in its draft, and the service itself holds no state between calls. An
 * undefined result means that there is nothing to show.
 */
import { inject, Injectable } from '@angular/core';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { foundItem, type OverPrintedLabelItem } from '@app/domain/labels/over-printed';
import { ImsSurveyType } from '@app/domain/production/envelope';
import { Portal } from '@app/providers/portal/portal';
import type { ProductionDraft } from '@app/providers/production/production-draft';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';

/** Looks up scanned codes for both pages of the over-printed labels. */
@Injectable({ providedIn: 'root' })
export class OverPrintedLookup {
  private readonly ims = inject(ImsTasksService);
  private readonly portal = inject(Portal);

  async find(
    { text, format }: BarcodeEvent,
    draft: ProductionDraft<OverPrintedLabelItem>,
  ): Promise<OverPrintedLabelItem | undefined> {
    const orgId = draft.orgId();
    if (orgId === undefined) return undefined;
    const lookup = { surveyType: ImsSurveyType.overPrintedLabels, orgId, upc: text.trim(), format };
    const { reply } = await this.portal.call(() => this.ims.getUpcData(lookup));
    // The org may change during the request: a reply asked for org 12 is dropped if the draft is
    // now at 15. The records are read only now, so changes made meanwhile count.
    return reply && orgId === draft.orgId() ? foundItem(lookup, reply, draft.records()) : undefined;
  }
}
