/*
 * Lists the items of an order review with their total of cases and lets the user edit, delete or
 * submit them. The list, the total and the figures in the question before submitting come from the
 * same items signal of the review. Editing leaves for the scan page, while deleting and submitting
 * go through the review itself.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { text } from '@app/common/text';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { NoRecords } from '@app/components/production/no-records';
import { TotalsSheet } from '@app/components/production/totals.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { OrderReviewItem } from '@app/domain/production/orders/order-item';
import { totalCases } from '@app/domain/production/orders/review';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OrderReview } from '../order-review';

/** The reviewed items with their totals, to be saved for later or submitted. */
@Component({
  selector: 'app-order-view-summary',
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
  templateUrl: './order-view-summary.page.html',
})
export class OrderViewSummaryPage {
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  protected readonly page = currentPage('order-view-summary');
  protected readonly review = new OrderReview(this.page.parameters.orderInfo);
  protected readonly list = longList(this.review.items);
  /**
   * Sums the items of the review rather than `list`, and follows each change of them, such as a
   * deletion from the menu.
   */
  protected readonly totalQty = computed(() => totalCases(this.review.items()));

  protected offerActions(editItem: OrderReviewItem): Promise<void> {
    const { orderInfo } = this.review;
    // With `editItem` the scan page shows that item at once, restores no earlier input, and its
    // way to the summary closes it instead of opening a second summary.
    const edit = () => this.pages.open('order-view-scan', { orderInfo, editItem });
    return this.uiTool.menu(
      editItem.itemName,
      recordActions(edit, () => this.review.askAndRemove(editItem), {
        remove: 'ImsTask.Button.Delete',
      }),
    );
  }

  protected async submit(): Promise<void> {
    // Has to run before the sheet opens, because the count and the total are read once, at that
    // moment. A falsy result ends here, without a question.
    if (!(await this.review.refresh())) return;
    const isConfirmed = await this.sheets.open(TotalsSheet, {
      title: 'ImsTask.Order.Review.Summary.ConfirmModal.Title',
      figures: [
        ['ImsTask.label.Total.Items', this.review.items().length],
        ['ImsTask.label.Total.Quantity', this.totalQty() + text('ImsTask.Order.Review.Cases')],
      ],
      question: 'ImsTask.Order.Review.Summary.ConfirmModal.Msg',
      yes: 'common.yes',
    });
    // Without a yes the review stays as it is and can still be edited.
    if (isConfirmed) await this.review.submit();
  }
}
