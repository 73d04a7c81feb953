import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CodeField } from '@app/components/production/code-field';
import { FixedParameters } from '@app/components/production/fixed-parameters';
import { ItemDetailsSheet } from '@app/components/production/item-details.sheet';
import { QuantityInput } from '@app/components/production/quantity-input';
import { RecordCount } from '@app/components/production/record-count';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { INVALID_QUANTITY } from '@app/domain/production/kinds/item-kind';
import { itemDetails, type OrderReviewItem } from '@app/domain/production/orders/order-item';
import { countWith } from '@app/domain/production/record-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { asScanned, ScanSession } from '@app/providers/production/scan-session';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { OrderReview } from '../order-review';
import { LatestItemSheet } from './latest-item.sheet';

/** The items of an order, one after the other: each code keeps the item shown before it. The summary edits one here. */
@Component({
  selector: 'app-order-view-scan',
  imports: [
    CodeField,
    CommonHeader,
    FixedParameters,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    QuantityInput,
    RecordCount,
    TranslatePipe,
  ],
  templateUrl: './order-view-scan.page.html',
})
export class OrderViewScanPage {
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  /** True while the latest item is edited: it keeps its position in the list. */
  private editsInPlace = false;

  protected readonly page = currentPage('order-view-scan');
  protected readonly review = new OrderReview(this.page.parameters.orderInfo);
  protected readonly scans = new ScanSession((code) => this.take(code), asScanned);
  protected readonly code = signal('');
  protected readonly shown = signal<OrderReviewItem | undefined>(undefined);
  /** The quantity as typed. */
  protected readonly quantity = signal('');
  protected readonly latest = signal<OrderReviewItem | undefined>(undefined);
  protected readonly showsParameters = signal(true);
  protected readonly count = computed(() => countWith(this.review.items(), this.shown(), 'upc'));

  constructor() {
    // Back ends the review, except from an item that the summary has opened here: that returns to the summary.
    holdsUnsaved(
      () => this.hasInput() || (!this.page.parameters.editItem && this.review.isUnsaved()),
    );
    addIcons({ closeOutline });
    this.show(this.page.parameters.editItem);
    // A page that edits one item lies on top of the page that keeps the whole review.
    if (this.page.parameters.editItem) return;
    const restore = this.review.keepInput(
      () => (this.hasInput() ? (this.typedItem() ?? this.shown()) : undefined),
      () => this.saveForNext(),
    );
    void this.scans.enqueue(async () => this.show(await restore()));
  }

  protected show(item: OrderReviewItem | undefined): void {
    this.editsInPlace = false;
    this.shown.set(item);
    this.code.set(item?.barcode ?? '');
    this.quantity.set(quantityText(item));
    if (item) this.showsParameters.set(false);
  }

  protected setQuantity(typed: string): void {
    this.quantity.set(typed);
    const item = this.typedItem();
    if (item && this.editsInPlace) this.review.add(item);
  }

  protected async addAndScan(): Promise<void> {
    if (await this.scans.enqueue(() => this.add())) await this.scans.scan();
  }

  protected save(): void {
    this.scans.openPageOnce(async () => {
      if (!this.add()) return;
      if (this.review.items().length) await this.review.save();
      else this.uiTool.warn('ImsTask.Order.Review.NothingToSave');
    });
  }

  protected goSummary(): void {
    this.scans.openPageOnce(async () => {
      if (!this.add()) return;
      const { orderInfo, editItem } = this.page.parameters;
      if (editItem) return this.page.close();
      // The summary can change or delete the latest item.
      this.latest.set(undefined);
      await this.pages.open('order-view-summary', { orderInfo });
    });
  }

  protected async showDetails(item: OrderReviewItem): Promise<void> {
    const heading = 'ImsTask.Order.Review.Detail.modal.title';
    await this.sheets.open(ItemDetailsSheet, { heading, item: itemDetails(item) });
  }

  protected async showLatest(item: OrderReviewItem): Promise<void> {
    const action = await this.sheets.open(LatestItemSheet, { item });
    if (action === 'edit') await this.scans.enqueue(() => this.editLatest(item));
    if (action === 'delete' && (await this.review.askAndRemove(item))) this.latest.set(undefined);
  }

  private editLatest(item: OrderReviewItem): void {
    if (!this.add()) return;
    this.show(this.review.items().find(({ upc }) => upc === item.upc));
    this.editsInPlace = true;
    this.latest.set(undefined);
  }

  private async take(code: BarcodeEvent): Promise<void> {
    if (!this.add() || !code.format) return;
    this.code.set(code.text);
    const item = await this.review.lookUp(code);
    if (item) this.show(item);
  }

  /** True if the shown item differs from its entry in the list. */
  private hasInput(): boolean {
    const item = this.shown();
    const { editItem } = this.page.parameters;
    const isListed = item?.upc === editItem?.upc && this.quantity() === quantityText(editItem);
    return !!item && !isListed;
  }

  /** Saves the review like the Save button, so that the next reviewer in this store can continue it. */
  private saveForNext(): Promise<void> {
    const item = this.typedItem();
    if (item) {
      this.review.add(item);
      this.show(undefined);
    }
    return this.review.keep();
  }

  /** Moves the shown item, if there is one, into the list. False when its quantity has to be corrected first. */
  private add(): boolean {
    if (!this.shown()) return true;
    const item = this.typedItem();
    if (!item) {
      this.uiTool.warn(INVALID_QUANTITY);
      return false;
    }
    this.review.add(item);
    this.latest.set(item);
    this.show(undefined);
    return true;
  }

  /** An empty quantity counts as 0. Undefined if the quantity is not a number. */
  private typedItem(): OrderReviewItem | undefined {
    const item = this.shown();
    const orderCase = Number(this.quantity());
    return item && Number.isFinite(orderCase) ? { ...item, orderCase } : undefined;
  }
}

function quantityText(item: OrderReviewItem | undefined): string {
  return String(item?.orderCase ?? '');
}
