import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { IonFooter, IonHeader } from '@app/components/controls/page-bars';
import { NoRecords } from '@app/components/production/no-records';
import { recordActions } from '@app/components/production/record-actions';
import { RecordCount } from '@app/components/production/record-count';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { formatPackDate } from '@app/domain/production/case-labels/pack-date';
import { withoutRecord } from '@app/domain/production/record-list';
import type { TrimBinItem } from '@app/domain/production/trim-bins/bin-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ScanSession } from '@app/providers/production/scan-session';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { BinActions } from '../bin-actions';
import { currentFilling } from '../bin-filling';
import { BinRow } from '../bin-row';

/** The cases of a bin before they are submitted. */
@Component({
  selector: 'app-manage-bin-summary',
  imports: [
    BinRow,
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ListEnd,
    NoRecords,
    RecordCount,
    TranslatePipe,
  ],
  templateUrl: './manage-bin-summary.page.html',
  styles: 'ion-footer > .choices { flex: 100%; }',
})
export class ManageBinSummaryPage {
  private readonly actions = inject(BinActions);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  protected readonly filling = currentFilling();
  protected readonly scans = new ScanSession((code) => this.filling.take(code));
  protected readonly list = longList(this.filling.draft.records);
  protected readonly formatPackDate = formatPackDate;

  protected offerActions(item: TrimBinItem): Promise<void> {
    const remove = () =>
      this.filling.draft.update((items) => withoutRecord(items, item, 'timestamp'));
    return this.uiTool.menu(
      item.itemName || item.gtin,
      recordActions(() => this.filling.edit(item), remove),
    );
  }

  protected async finalize(): Promise<void> {
    if (!this.filling.canSubmit()) return;
    const isConfirmed = await this.sheets.open(TotalsSheet, {
      figures: [['manage.trim.bins.summary.label.itemsAdded', this.filling.count()]],
      facts: [['manage.trim.bins.list.binNameLabel', this.filling.bin()?.name ?? '']],
    });
    if (isConfirmed) await this.filling.submit();
  }

  protected exit(): Promise<void> {
    return this.actions.askAndExit(this.filling.count());
  }
}
