import { inject } from '@angular/core';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { type OrderReviewItem, reviewItem } from '@app/domain/production/orders/order-item';
import {
  type OrderReviewBaseInfo,
  type OrderReviewRecord,
  reviewEnvelope,
  reviewMergeRules,
  savedItems,
} from '@app/domain/production/orders/review';
import { withoutRecord, withRecord } from '@app/domain/production/record-list';
import { Portal } from '@app/providers/portal/portal';
import { currentDraft } from '@app/providers/production/production-draft';
import { OrdersService } from '@app/providers/production/orders.service';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The items of one order, for the scan page and the summary. Create it in a field initializer. */
export class OrderReview {
  private readonly draft = currentDraft<OrderReviewItem>();
  private readonly taskExit = inject(ProductionTaskExit);
  private readonly orders = inject(OrdersService);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private isSending = false;

  readonly items = this.draft.records;

  constructor(readonly orderInfo: OrderReviewBaseInfo) {}

  /** True if items were added, changed or removed since the server sent the review. */
  isUnsaved(): boolean {
    return this.draft.isChanged();
  }

  async lookUp(code: BarcodeEvent): Promise<OrderReviewItem | undefined> {
    const { selectedOrgId: orgId, selectedOrder } = this.orderInfo;
    const request = {
      codeText: code.text,
      codeType: code.format,
      orgId,
      orderNo: selectedOrder.orderNo,
    };
    const { reply } = await this.portal.call(() => this.orders.getItemInfoFromOrder(request));
    return reply && reviewItem(reply, code, this.items());
  }

  add(item: OrderReviewItem): void {
    this.draft.update((items) => withRecord(items, item, 'upc'));
  }

  async askAndRemove(item: OrderReviewItem): Promise<boolean> {
    const isConfirmed = await this.uiTool.confirm('ImsTask.Order.Review.Summary.DelModal.Msg', {
      title: item.itemName,
      yes: 'common.delete',
      danger: true,
    });
    if (isConfirmed) this.draft.update((items) => withoutRecord(items, item, 'upc'));
    return isConfirmed;
  }

  /** Adds what colleagues have saved meanwhile. False if that could not be loaded. */
  async refresh(): Promise<boolean> {
    return (await this.portal.call(() => this.catchUp())).ok;
  }

  save(): Promise<void> {
    return this.sendAndExit(() => this.saveMerged(), 'ImsTask.Saved');
  }

  /** Saves without a message, since nobody reads it after a time-out. */
  async keep(): Promise<void> {
    if (this.items().length) await this.saveMerged();
  }

  submit(): Promise<void> {
    return this.sendAndExit(() => this.orders.submitOrderItems(this.record()), 'ImsTask.Submitted');
  }

  /** The server replaces a saved review as a whole, also one that a colleague has saved meanwhile. */
  private async saveMerged(): Promise<unknown> {
    await this.catchUp();
    this.draft.markSent();
    return this.orders.saveOrderItems(this.record());
  }

  private async catchUp(): Promise<void> {
    const { selectedOrgId: orgId, selectedOrder } = this.orderInfo;
    const { data } = await this.orders.getSavedOrderItems({ orgId });
    const saved = savedItems(data ?? [], selectedOrder);
    // Nothing is saved for an order that was submitted, even if the reply to that was lost.
    if (saved.length) this.draft.catchUp(saved, reviewMergeRules);
  }

  private record(): OrderReviewRecord {
    return reviewEnvelope(this.orderInfo, this.items());
  }

  private async sendAndExit(send: () => Promise<unknown>, toast: string): Promise<void> {
    if (this.isSending) return;
    this.isSending = true;
    await this.taskExit.submitAndExit(send, toast).finally(() => (this.isSending = false));
  }
}
