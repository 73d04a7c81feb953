/*
 * Shows the facts of one inventory item as a table that can only be read and closed. Each fact is
 * a tuple of a label key, a value and an optional key for a note, which appears in small print
 * below the label. Sheet<never> means that the opener gets no choice back.
 */
import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ImsUpcInfo } from '@app/domain/production/item';
import { inventoryFacts } from '@app/domain/production/kinds/inventory';
import { Sheet } from '@app/providers/ui/sheets';

/** Stock, orders and prices of the item that is being counted. */
@Component({
  selector: 'app-inventory-details',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'ImsTask.Inventory.Detail.Title' | translate }}</h2>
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
export class InventoryDetailsSheet extends Sheet<never> {
  readonly item = input.required<ImsUpcInfo>();

  /**
   * Derived again when the item changes. The table tracks its rows by the label key, so each key
   * should occur once among the facts.
   */
  protected readonly facts = computed(() => inventoryFacts(this.item()));
}
