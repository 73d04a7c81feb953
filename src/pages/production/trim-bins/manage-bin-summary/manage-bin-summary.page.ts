/*
 * Lists the filed cases of the current bin, lets the user edit or remove each one, and submits
 * them all after a confirmation. The list, the count and the bin's name come from the shared
 * filling, so changes made here are seen by the other pages too. Scanning goes on as well: codes
 * are passed to the same `take()` as on the case page.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { NoRecords } from '@app/components/production/no-records';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { formatPackDate } from '@app/domain/production/case-labels/pack-date';
import { withoutRecord } from '@app/domain/production/record-list';
import type { TrimBinItem } from '@app/domain/production/trim-bins/bin-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ScanSession } from '@app/providers/production/scan-session';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { currentFilling } from '../bin-filling';
import { BinHeader } from '../bin-header';
import { BinRow } from '../bin-row';

/** The cases of a bin before they are submitted. */
@Component({
  selector: 'app-manage-bin-summary',
  imports: [BinHeader, BinRow, IonContent, PageFooter, ListEnd, NoRecords, TranslatePipe],
  templateUrl: './manage-bin-summary.page.html',
  styles: 'ion-footer > .choices { flex: 100%; }',
})
export class ManageBinSummaryPage {
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  protected readonly filling = currentFilling();
  protected readonly scans = new ScanSession((code) => this.filling.take(code));
  /**
   * Gets the records signal itself, not its present value, so that the list can follow cases that
   * are added or removed.
   */
  protected readonly list = longList(this.filling.draft.records);
  protected readonly formatPackDate = formatPackDate;

  protected offerActions(item: TrimBinItem): Promise<void> {
    // The timestamp tells cases apart, as it does when `OpenBinCase` files them. Two cases of the
    // same product stay separate records.
    const remove = () =>
      this.filling.draft.update((items) => withoutRecord(items, item, 'timestamp'));
    return this.uiTool.menu(
      item.itemName || item.gtin,
      recordActions(() => this.filling.edit(item), remove),
    );
  }

  protected async finalize(): Promise<void> {
    // Checked before the sheet opens, so that nobody confirms totals that cannot be sent.
    if (!this.filling.canSubmit()) return;
    const isConfirmed = await this.sheets.open(TotalsSheet, {
      figures: [['manage.trim.bins.summary.label.itemsAdded', this.filling.count()]],
      facts: [['manage.trim.bins.list.binNameLabel', this.filling.bin()?.name ?? '']],
    });
    // Closing the sheet without confirming sends nothing and leaves the draft as it was.
    if (isConfirmed) await this.filling.submit();
  }
}
