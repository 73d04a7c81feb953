/*
 * Shows the item being recorded with one quantity field, or with one for each batch when
 * production is recorded. The card keeps no copy of the item: each entry emits a changed item, and
 * the parent has to pass it back in for the card to show it. Deleting is only reported, too.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { refreshOutline, trashOutline } from 'ionicons/icons';
import { QuantityInput } from '@app/components/production/quantity-input';
import { ImsSurveyType } from '@app/domain/production/envelope';
import type { ImsUpcInfo, Quantity } from '@app/domain/production/item';
import { type ItemKind, unitOf } from '@app/domain/production/kinds/item-kind';
import { withBatchValue } from '@app/domain/production/kinds/production';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The item that is being recorded, with its quantity or those of its batches. */
@Component({
  selector: 'app-item-card',
  imports: [IonIcon, QuantityInput, TranslatePipe],
  host: { class: 'card' },
  template: `
    <div class="row">
      <span role="status">
        <small>{{ 'ImsTask.Conversion.Item' | translate }}</small>
        <b>{{ item().itemName || item().upc }}</b>
      </span>
      <button
        type="button"
        class="icon"
        [attr.aria-label]="'ImsTask.Button.Reset' | translate"
        (click)="reset()"
      >
        <ion-icon name="refresh-outline" />
      </button>
      <button
        type="button"
        class="icon"
        [attr.aria-label]="'ImsTask.Button.Delete' | translate"
        (click)="deleted.emit()"
      >
        <ion-icon name="trash-outline" />
      </button>
    </div>
    @let label = kind().qtyLabel | translate;
    @for (batch of batches(); track $index) {
      <app-quantity-input
        useNativeKeyboard
        [leftLabel]="batch.ifShowTime ? label + ': ' + batch.offsetIdDesc : label"
        [value]="batch.value"
        [unit]="unit()"
        (valueChange)="setBatch($index, $event)"
      />
    } @empty {
      <app-quantity-input
        [leftLabel]="label"
        [value]="item().qty"
        [unit]="unit()"
        [useNativeKeyboard]="useNativeKeyboard()"
        (valueChange)="setQuantity($event)"
        (keyboardStateChange)="keyboardStateChange.emit($event)"
      />
    }
    <ng-content />
  `,
})
export class ItemCard {
  readonly item = input.required<ImsUpcInfo>();
  readonly kind = input.required<ItemKind>();
  /**
   * Applies to the single quantity field only. Batch fields always use the native keyboard and do
   * not report its state through `keyboardStateChange`.
   */
  readonly useNativeKeyboard = input(false);
  readonly itemChange = output<ImsUpcInfo>();
  readonly deleted = output();
  readonly keyboardStateChange = output<boolean>();

  protected readonly unit = computed(() => unitOf(this.item()));
  /** The batches with quantities of their own. Shrink has batches too, but one quantity for all of them. */
  protected readonly batches = computed(() =>
    this.kind().type === ImsSurveyType.production ? (this.item().batchProdList ?? []) : [],
  );

  constructor() {
    // The template refers to both icons by name, so they must be registered before it is drawn.
    addIcons({ refreshOutline, trashOutline });
  }

  /**
   * Emits a copy, since the item belongs to the parent and signals notice a new object, not a
   * changed one.
   */
  protected setQuantity(qty: Quantity): void {
    this.itemChange.emit({ ...this.item(), qty });
  }

  /**
   * The index is the position in `batchProdList`, because `batches` returns that array unfiltered.
   * Filtering or sorting it there would send values to the wrong batch.
   */
  protected setBatch(index: number, value: Quantity): void {
    this.itemChange.emit(withBatchValue(this.item(), index, value));
  }

  protected reset(): void {
    // Batches are emptied for every kind, even where the card shows a single quantity. Batch
    // values 3 and 5 with a quantity of 8 become 0, 0 and 0; the batches themselves stay. An item
    // without batches keeps undefined here.
    const batchProdList = this.item().batchProdList?.map((batch) => ({ ...batch, value: 0 }));
    this.itemChange.emit({ ...this.item(), qty: 0, batchProdList });
  }
}
