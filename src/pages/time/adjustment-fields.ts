/*
 * Shows the fields of an adjustment and writes each change back through a two-way binding. The
 * adjustment is the single source: the charge, the label of the amount and its error are computed
 * from it, so they can't drift apart. The parent decides with `validated` whether missing or wrong
 * entries are reported, and hears of a new pay type through an output. It loads nothing itself.
 */
import { booleanAttribute, Component, computed, input, model, output } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { ChargeFields } from '@app/components/time/charge-fields';
import {
  type AdjustmentData,
  adjustmentWithCharge,
  amountLabel,
  chargeOfAdjustment,
  hasValidAmount,
} from '@app/domain/time/adjustment';
import type { Charge, ChargeId } from '@app/domain/time/charge';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Translation keys by field name. The template looks up the type and the pay type here and passes
 * the whole object on to the charge fields for the other three.
 */
const REQUIRED = {
  adjustmentCodeId: 'supervisor.ta.adjustment.PleaseSelectType',
  storeId: 'supervisor.ta.adjustment.PleaseSelectStore',
  deptId: 'supervisor.ta.adjustment.PleaseSelectDepartment',
  jobCodeId: 'supervisor.ta.adjustment.PleaseSelectJobCode',
  payTypeId: 'supervisor.ta.adjustment.PleaseSelectPayType',
};

/** The fields for a new or existing adjustment. The field for its day is projected as content. */
@Component({
  selector: 'app-adjustment-fields',
  imports: [ChargeFields, ChoiceField, TextField, TranslatePipe],
  template: `
    @let shown = adjustment();
    <app-choice-field
      [label]="'supervisor.ta.adjustment.AdjustmentType' | translate"
      [requiredText]="required().adjustmentCodeId ?? '' | translate"
      [options]="shown.adjustmentCodeList ?? []"
      [value]="shown.adjustmentCodeId"
      (confirmed)="change({ adjustmentCodeId: $event })"
    />
    <ng-content />
    <app-charge-fields
      [charge]="charge()"
      [associateId]="shown.associateId"
      [weekId]="weekId()"
      [requiredKeys]="required()"
      (chargeChange)="changeCharge($event)"
    />
    <app-choice-field
      [label]="'supervisor.ta.PayType' | translate"
      [requiredText]="required().payTypeId ?? '' | translate"
      [options]="shown.payTypeList ?? []"
      [value]="shown.payTypeId"
      (confirmed)="choosePayType($event)"
    />
    <app-text-field
      [label]="amountLabel() | translate"
      [error]="amountError() | translate"
      [value]="shown.hour"
      (valueChange)="change({ hour: $event })"
    />
    <app-choice-field
      [label]="'supervisor.ta.adjustment.AuditReason' | translate"
      [options]="shown.auditReasonCodeList ?? []"
      [value]="shown.auditReasonCodeId"
      (confirmed)="change({ auditReasonCodeId: $event })"
    />
  `,
  styles: ':host { display: grid; gap: 12px; }',
})
export class AdjustmentFields {
  /**
   * Always replaced by a new object and never changed in place. Signals notice the change by that,
   * and `AdjustmentEditPage` finds unsaved entries by it.
   */
  readonly adjustment = model.required<AdjustmentData>();
  readonly weekId = input.required<ChargeId>();
  /** Whether the form checks the entries. Otherwise only the portal does. */
  readonly validated = input(false, { transform: booleanAttribute });
  /**
   * Emitted after the adjustment has been updated, so a listener that reads the adjustment already
   * finds the new pay type.
   */
  readonly payTypeChanged = output();

  /**
   * A view of the adjustment, not a second copy. Edits come back through `changeCharge` and show
   * up here again.
   */
  protected readonly charge = computed(() => chargeOfAdjustment(this.adjustment()));
  /**
   * Without `validated` this is an empty object, so each lookup in the template falls back to an
   * empty text instead of a message.
   */
  protected readonly required = computed((): Partial<typeof REQUIRED> =>
    this.validated() ? REQUIRED : {},
  );
  protected readonly amountLabel = computed(() => amountLabel(this.adjustment()));
  /**
   * Follows the amount as it is typed and doesn't wait for the form to be sent.
   */
  protected readonly amountError = computed(() =>
    this.validated() && !hasValidAmount(this.adjustment())
      ? 'supervisor.ta.adjustment.PleaseinputNumber'
      : '',
  );

  /**
   * Fields missing from the change keep their value: passing just an `hour` leaves the type,
   * charge and pay type alone.
   */
  protected change(change: Partial<AdjustmentData>): void {
    this.adjustment.update((adjustment) => ({ ...adjustment, ...change }));
  }

  protected changeCharge(charge: Charge): void {
    this.adjustment.update((adjustment) => adjustmentWithCharge(adjustment, charge));
  }

  protected choosePayType(payTypeId: ChargeId): void {
    // Confirming the same pay type again must do nothing. Otherwise `AdjustmentPage` would ask for
    // a new amount and overwrite one that the user had typed.
    if (isSameValue(payTypeId, this.adjustment().payTypeId)) return;
    this.change({ payTypeId });
    this.payTypeChanged.emit();
  }
}
