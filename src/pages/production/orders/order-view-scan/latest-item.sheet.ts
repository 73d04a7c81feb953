/*
 * Shows the name, stock in cases and UPC of one order item and hands back which button was
 * pressed. Nothing is changed here: 'edit' or 'delete' goes to the code that opened the sheet, and
 * the scan page then loads the item for editing or asks and removes it.
 */
import { Component, input } from '@angular/core';
import type { OrderReviewItem } from '@app/domain/production/orders/order-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The item that was added last, to edit or to delete. */
@Component({
  selector: 'app-latest-item',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'ImsTask.Order.Review.Detail.lastestContainer.title' | translate }}</h2>
      <h3>{{ item().itemName }}</h3>
      <dl class="facts">
        <dt>{{ 'ImsTask.Order.Review.Detail.lastestContainer.label.Inventory' | translate }}</dt>
        <dd>{{ item().stockOnHand }} {{ 'ImsTask.Order.Review.Cases' | translate }}</dd>
        <dt>{{ 'ImsTask.Order.Review.Detail.modal.label.UPC' | translate }}</dt>
        <dd>{{ item().upc }}</dd>
      </dl>
      <div class="choices">
        <button type="button" class="btn danger" (click)="confirm('delete')">
          {{ 'common.delete' | translate }}
        </button>
        <button type="button" class="btn primary" (click)="confirm('edit')">
          {{ 'common.edit' | translate }}
        </button>
      </div>
    </section>
  `,
  styles: '.facts { margin-block: 12px; }',
})
export class LatestItemSheet extends Sheet<'edit' | 'delete'> {
  /**
   * Required, so whoever opens the sheet has to pass it along; the scan page passes the entry it
   * added last.
   */
  readonly item = input.required<OrderReviewItem>();
}
