/*
 * Shows the facts that `inventoryFacts` derives from an item as a table with one row each. The
 * sheet only informs: its single button cancels, and the `never` in its base type says that it has
 * no result to hand back.
 */
import { Component, computed, input } from '@angular/core';
import { type DetailedItem, inventoryFacts } from '@app/domain/production/kinds/inventory';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** Stock, orders and prices of an item. */
@Component({
  selector: 'app-item-details',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ heading() | translate }}</h2>
      <h3>{{ item().itemName }}</h3>
      <table class="table">
        @for (fact of facts(); track fact[0]) {
          <tr>
            <th scope="row">
              {{ fact[0] | translate }}
              @if (fact[2]; as note) {
                <br />
                <small>{{ note | translate }}</small>
              }
            </th>
            <td>{{ fact[1] }}</td>
          </tr>
        }
      </table>
      <div class="choices">
        <button type="button" class="btn" (click)="cancel()">
          {{ 'common.close' | translate }}
        </button>
      </div>
    </section>
  `,
  styles: `
    .table th {
      white-space: normal;
    }
    .table td {
      padding-inline-end: 0;
      text-align: end;
      white-space: nowrap;
    }
  `,
})
export class ItemDetailsSheet extends Sheet<never> {
  /** A text key. */
  readonly heading = input('ImsTask.Inventory.Detail.Title');
  readonly item = input.required<DetailedItem>();

  /**
   * In each fact the first entry is the label's text key, the second the value, printed as it is,
   * and the third an optional text key for a note below the label. Rows are tracked by the label
   * key, so it should be unique within the list.
   */
  protected readonly facts = computed(() => inventoryFacts(this.item()));
}
