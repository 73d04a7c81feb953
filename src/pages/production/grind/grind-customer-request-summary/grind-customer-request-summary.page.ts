/*
 * Works on the draft that the customer request page has begun and on a local copy of what was
 * loaded for it. The user can return to edit the item, delete it here, or finalize the request.
 * Finalizing checks the item and the primals, shows the totals in a sheet, and submits through the
 * draft only after that sheet is confirmed. Each earlier exit leaves the user on this page with
 * the data as it was.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { FixedParameters } from '@app/components/production/fixed-parameters';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { formatPackDate } from '@app/domain/production/case-labels/pack-date';
import {
  customerEnvelope,
  type GrindCustomerItem,
  requestTotals,
} from '@app/domain/production/grind/requests';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { GrindService } from '@app/providers/production/grind.service';
import { currentDraft } from '@app/providers/production/production-draft';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { confirmDeletion } from '../confirm-deletion';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';

/** Shows the cases that a customer's product was ground from, and submits the request. */
@Component({
  selector: 'app-grind-customer-request-summary',
  imports: [
    FixedParameters,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TranslatePipe,
  ],
  templateUrl: './grind-customer-request-summary.page.html',
})
export class GrindCustomerRequestSummaryPage {
  private readonly draft = currentDraft<GrindCustomerItem>();
  private readonly grind = inject(GrindService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  private readonly page = currentPage('grind-customer-request-summary');

  protected readonly taskExit = inject(ProductionTaskExit);
  protected readonly baseInfo = this.page.parameters.baseInfo;
  /**
   * A signal, since a deletion has to show on this page. The update copies the object, so the
   * page's parameters keep their item.
   */
  protected readonly data = signal(this.page.parameters.currentData);
  protected readonly formatPackDate = formatPackDate;

  protected offerActions({ itemName }: GrindCustomerItem): Promise<void> {
    // Closing this page is enough: the item is still on the page below.
    const edit = () => this.page.close();
    return this.uiTool.menu(
      itemName || '-',
      recordActions(edit, () => this.deleteItem(itemName)),
    );
  }

  protected async finalize(): Promise<void> {
    // The item is checked before the primals because its absence ends the attempt, while an empty
    // list of primals is allowed once the user confirms it.
    const { item, primalList } = this.data();
    if (!item) return this.uiTool.toast('ImsTask.Grind.Request.customer.empty');
    if (
      !primalList.length &&
      !(await this.uiTool.confirm('ImsTask.Grind.Request.customer.finalize.confim'))
    )
      return;
    // The totals are made for a list of items, so the single item is wrapped in one.
    const figures = requestTotals([item]);
    const yes = 'ImsTask.Grind.Request.modal.button.finalize';
    // The envelope takes its item from the draft's first record, and the primals and the timestamp
    // from `data`. The timestamp is that of the lookup, so submitting again does not give the
    // request a new one.
    if (await this.sheets.open(TotalsSheet, { figures, yes }))
      await this.taskExit.submitAndExit(() =>
        this.draft.submit(
          ([sold]) => customerEnvelope(this.baseInfo, { ...this.data(), item: sold }),
          this.grind.submitGrindCustomerData,
        ),
      );
  }

  /**
   * After a confirmed deletion `finalize` stops at its first check, so the removed item can't be
   * submitted from here. If the user declines, nothing changes.
   */
  private async deleteItem(name: string): Promise<void> {
    if (await confirmDeletion(this.uiTool, name))
      this.data.update((data) => ({ ...data, item: null }));
  }
}
