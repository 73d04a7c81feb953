/*
 * Shows the labels of the open draft with their totals and leads on from there: back to the page
 * that opened it, with an item, or out of the task by submitting. The draft is the shared state:
 * the list and the totals both derive from its records, so a change made through draft.update
 * reaches both. Editing and scanning end in page.answer, whose ifEditModel flag tells the opener
 * whether the item came from the list or from a scan.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { NoRecords } from '@app/components/production/no-records';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import {
  type OverPrintedLabelItem,
  overPrintedRecord,
  overPrintedTotals,
} from '@app/domain/labels/over-printed';
import { withoutRecord, withRecord } from '@app/domain/production/record-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { LabelsService } from '@app/providers/labels/labels.service';
import { currentPage } from '@app/providers/navigation/pages';
import { currentDraft } from '@app/providers/production/production-draft';
import { asScanned, ScanSession } from '@app/providers/production/scan-session';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OverPrintedLookup } from '../over-printed-lookup';

/** The over-printed labels of the open draft: edit, delete, scan more, finalize. */
@Component({
  selector: 'app-over-printed-labels-summary',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    ListEnd,
    NoRecords,
    TranslatePipe,
  ],
  templateUrl: './over-printed-labels-summary.page.html',
})
export class OverPrintedLabelsSummaryPage {
  private readonly labels = inject(LabelsService);
  private readonly lookup = inject(OverPrintedLookup);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  private readonly page = currentPage('over-printed-labels-summary');

  protected readonly taskExit = inject(ProductionTaskExit);
  protected readonly draft = currentDraft<OverPrintedLabelItem>();
  protected readonly scans = new ScanSession((code) => this.take(code), asScanned);
  protected readonly totals = computed(() => overPrintedTotals(this.draft.records()));
  protected readonly list = longList(this.draft.records);

  protected offerActions(info: OverPrintedLabelItem): Promise<void> {
    // Editing changes nothing here: the item is handed to the opening page. Removing works on the
    // draft by itemId and leaves this page open.
    const edit = () => this.page.answer({ info, ifEditModel: true });
    const remove = () => this.draft.update((records) => withoutRecord(records, info, 'itemId'));
    return this.uiTool.menu(info.itemName, recordActions(edit, remove));
  }

  protected async deleteAll(): Promise<void> {
    if (await this.uiTool.confirm('record.over.printed.Summary.DeleteAll', { danger: true }))
      this.draft.update(() => []);
  }

  /** Scans wait while the totals are shown: a scan closes this page. */
  protected finalize(): void {
    this.scans.openPageOnce(async () => {
      // Read before the sheet opens, so the org that passes the check below is also the one
      // written into the submitted record. An empty list or an undefined org ends in the warning.
      const orgId = this.draft.orgId();
      const records = this.draft.records();
      if (!records.length || orgId === undefined)
        return this.uiTool.warn('record.over.printed.Summary.Empty');
      const isConfirmed = await this.sheets.open(TotalsSheet, {
        title: 'record.over.printed.Summary.modal.do.title',
        figures: this.totals(),
        yes: 'record.over.printed.Summary.modal.button.finalize',
      });
      // Without a confirmation the draft stays as it is. The record is built from the labels that
      // submit passes to the callback; the records read above serve only the check for an empty
      // list.
      if (isConfirmed)
        await this.taskExit.submitAndExit(() =>
          this.draft.submit(
            (labels) => overPrintedRecord(orgId, labels),
            this.labels.submitOverprintedLabels,
          ),
        );
    });
  }

  /**
   * The scan in hand counts as pending. If three scans wait and each finds an item, the count goes
   * 3, 2, 1: the first two are merged into the draft here, and the third closes the page with its
   * item.
   */
  private async take(code: BarcodeEvent): Promise<void> {
    const info = await this.lookup.find(code, this.draft);
    if (!info) return;
    // Comes after the lookup, so a code without a result leaves an open menu or question alone. It
    // comes before the draft changes or the page closes, as such an overlay may refer to an entry
    // of the list.
    await this.uiTool.dismissOpenOverlays();
    // Closing the page would drop the scans that wait, so only the last one closes it.
    if (this.scans.pending() > 1)
      this.draft.update((records) => withRecord(records, info, 'itemId'));
    else await this.page.answer({ info, ifEditModel: false });
  }
}
