import { inject } from '@angular/core';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { mergedRecords } from '@app/domain/production/merged-records';
import { type OrderReviewItem, reviewItem } from '@app/domain/production/orders/order-item';
import {
  type OrderReviewBaseInfo,
  type OrderReviewRecord,
  reviewEnvelope,
  reviewRules,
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

  /** Merges what colleagues have saved meanwhile. False if that could not be loaded, or the user cancels. */
  async refresh(): Promise<boolean> {
    const { ok, reply } = await this.portal.call(() => this.saved());
    // Nothing is saved for an order that was submitted, even if the reply to that was lost.
    return ok && (!reply.length || !!(await this.draft.catchUp(reply)));
  }

  /** The server replaces a saved review as a whole, also one that a colleague has saved meanwhile. */
  async save(): Promise<void> {
    if (!(await this.refresh())) return;
    this.draft.markSent();
    await this.sendAndExit(() => this.orders.saveOrderItems(this.record()), 'ImsTask.Saved');
  }

  /** Keeps the review on the device, with what `shown` gives. The returned function restores it, see `ProductionDraft`. */
  keepInput(
    shown: () => OrderReviewItem | undefined,
    handOver: () => Promise<unknown>,
  ): () => Promise<OrderReviewItem | undefined> {
    const { selectedOrgId, selectedOrder } = this.orderInfo;
    const name = () => `order_${selectedOrgId}_${selectedOrder.orderNo}`;
    const restore = this.draft.keepList(name, shown, handOver);
    return async () => {
      const saved = this.items();
      const item = await restore();
      const isItem = ({ upc }: OrderReviewItem) => upc === item?.upc;
      // In the list it is merged with what a colleague has made of the same item since.
      const isListed = saved.some(isItem);
      if (item && isListed) this.add(item);
      if (saved.length && saved !== this.items()) await this.draft.catchUp(saved);
      return isListed ? this.items().find(isItem) : item;
    };
  }

  /** Saves without a message or a question, since nobody reads it after a time-out. */
  async keep(): Promise<void> {
    if (!this.isUnsaved() || !this.items().length) return;
    const saved = await this.saved();
    const items = saved.length
      ? mergedRecords(reviewRules, this.draft.changes(), saved)
      : this.items();
    await this.orders.saveOrderItems(this.record(items));
    this.draft.load(items);
  }

  submit(): Promise<void> {
    const submit = () => this.orders.submitOrderItems(this.record());
    return this.sendAndExit(() => this.draft.sending(submit), 'ImsTask.Submitted');
  }

  private async saved(): Promise<OrderReviewItem[]> {
    const { selectedOrgId: orgId, selectedOrder } = this.orderInfo;
    const { data } = await this.orders.getSavedOrderItems({ orgId });
    return savedItems(data ?? [], selectedOrder);
  }

  private record(items = this.items()): OrderReviewRecord {
    return reviewEnvelope(this.orderInfo, items);
  }

  private async sendAndExit(send: () => Promise<unknown>, toast: string): Promise<void> {
    if (this.isSending) return;
    this.isSending = true;
    await this.taskExit.submitAndExit(send, toast).finally(() => (this.isSending = false));
  }
}
