/*
 * Lists the orders of the chosen store and starts the review of one of them. Orders and saved
 * reviews are loaded together for the store in the draft. Choosing an order fills that draft with
 * its saved items and then opens the scan page, which continues from there.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { NoRecords } from '@app/components/production/no-records';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { OrderReviewItem } from '@app/domain/production/orders/order-item';
import {
  type ImsOrder,
  type OrderReviewSavedRecord,
  reviewRules,
  savedItems,
} from '@app/domain/production/orders/review';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { beginDraft } from '@app/providers/production/production-draft';
import { OrdersService } from '@app/providers/production/orders.service';

/** Chooses the store and the order to review. A saved review of that order is continued. */
@Component({
  selector: 'app-order-view-main',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    ListState,
    NoRecords,
    TaskParameters,
    TranslatePipe,
  ],
  templateUrl: './order-view-main.page.html',
  styles: '.option > span > * { display: block; }',
})
export class OrderViewMainPage {
  private readonly pages = inject(Pages);
  private readonly service = inject(OrdersService);
  /**
   * Holds the saved reviews for the whole store; `savedItems` picks out those of the selected
   * order.
   */
  private savedRecords: readonly OrderReviewSavedRecord[] = [];

  protected readonly home = inject(HomeNavigation);
  protected readonly draft = beginDraft<OrderReviewItem>(
    currentPage('order-view-main').parameters,
    reviewRules,
  );
  protected readonly load = new ListLoad(() => [this.orders]);
  protected readonly orders = signal<readonly ImsOrder[]>([]);
  protected readonly chosen = signal<ImsOrder | undefined>(undefined);

  constructor() {
    void this.loadOrders();
    // Empties the draft when the user comes back, so the items of one order are not carried into
    // the next.
    onReturn(() => this.draft.load([]));
  }

  /** Needs the saved reviews too: saving would otherwise replace a review that was never shown. */
  protected async loadOrders(): Promise<void> {
    const orgId = this.draft.orgId();
    if (orgId === undefined) return;
    this.orders.set([]);
    // The earlier choice may belong to another store's list, so it is cleared along with the
    // orders.
    this.chosen.set(undefined);
    // Both requests share one load: if either fails, `ok` is false and the list stays empty, so no
    // order can be opened without its saved review being known.
    const { ok, reply } = await this.load.call(async () => ({
      orders: (await this.service.getOrdersByStore({ orgId })).data,
      saved: (await this.service.getSavedOrderItems({ orgId })).data,
    }));
    if (!ok) return;
    this.orders.set(reply.orders ?? []);
    this.savedRecords = reply.saved ?? [];
  }

  protected async review(selectedOrder: ImsOrder): Promise<void> {
    const store = this.draft.store();
    if (!store) return;
    // Must come before the page opens, because the review there works on the current draft. Loaded
    // items are the starting point for later changes; an order with no saved review starts with an
    // empty list.
    this.draft.load(savedItems(this.savedRecords, selectedOrder));
    await this.pages.open('order-view-scan', {
      orderInfo: { selectedOrder, selectedOrgId: store.orgId, selectedOrgName: store.orgName },
    });
  }
}
