/*
 * Shows the primal of the open test as five fields and writes each typed value straight into that
 * test. A field is an input only while its own `ifModify` flag is set. The new record comes back
 * from `YieldTests` through the template, so the card holds no copy; looking up the GTIN and
 * confirming are left to the parent.
 */
import { Component, computed, inject, output } from '@angular/core';
import type { YieldRecord } from '@app/domain/production/yield/record';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { focusFirstGap } from './focus-first-gap';
import { YieldField } from './yield-field';
import { YieldTests } from './yield-tests';

/** The primal of the open test, with inputs for what its label or the server did not tell. */
@Component({
  selector: 'app-primal-card',
  imports: [TranslatePipe, YieldField],
  host: { class: 'card' },
  template: `
    @let primal = tests.record();
    <app-yield-field
      label="manage.trim.bins.detail.bin.label"
      kind="code"
      [value]="primal.upc"
      [editable]="primal.ifModifyGtin"
      (typed)="set({ upc: $event })"
      (left)="gtinLeft.emit()"
    />
    <app-yield-field
      label="ImsTask.Order.Review.Vendor.label"
      [value]="primal.vendor"
      [editable]="primal.ifModifyVendor"
      (typed)="set({ vendor: $event })"
    />
    <app-yield-field
      label="record.yield.productDescription"
      [value]="primal.itemName"
      [editable]="primal.ifModifyItemName"
      (typed)="set({ itemName: $event })"
    />
    <div class="pair">
      <app-yield-field
        label="manage.trim.bins.detail.est.label"
        kind="establishment"
        [value]="primal.establishmentNumber"
        [editable]="primal.ifModifyEstablishmentNumber"
        (typed)="set({ establishmentNumber: $event })"
      />
      <app-yield-field
        label="record.grind.trim.bin.weight.label"
        kind="weight"
        [value]="primal.weight"
        [editable]="primal.ifModifyWeight"
        (typed)="set({ weight: $event })"
      />
    </div>
    @if (canConfirm()) {
      <div class="choices">
        <button type="button" class="btn" (click)="confirmed.emit()">
          {{ 'common.confirm' | translate }}
        </button>
      </div>
    }
  `,
  styles: `
    .pair {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(13rem, 1fr));
      gap: 12px;
    }
  `,
})
export class PrimalCard {
  protected readonly tests = inject(YieldTests);

  /**
   * Emits each time the GTIN input loses focus, changed or not. The trimmed text has been written
   * to the record by then.
   */
  readonly gtinLeft = output();
  /** Emits when the fields shall be checked and locked. They are saved with the first cut. */
  readonly confirmed = output();

  /**
   * An open GTIN alone shows no button. The flags decide, not the values, so the button is also
   * there while fields are empty.
   */
  protected readonly canConfirm = computed(() => {
    const { ifModifyVendor, ifModifyItemName, ifModifyEstablishmentNumber, ifModifyWeight } =
      this.tests.record();
    return ifModifyVendor || ifModifyItemName || ifModifyEstablishmentNumber || ifModifyWeight;
  });

  constructor() {
    // Typing replaces the record but leaves this flag equal, so the focus stays put. Once a lookup
    // clears the flag, the focus moves to the first input that is still empty.
    focusFirstGap(() => this.tests.record().ifModifyGtin);
  }

  protected set(fields: Partial<YieldRecord>): void {
    // Makes a new object for each change; `PrimalEntry.lookUpGtin` relies on that to notice typing
    // during its request.
    this.tests.put({ ...this.tests.record(), ...fields });
  }
}
