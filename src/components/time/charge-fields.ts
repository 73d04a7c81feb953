import { ChangeDetectorRef, Component, inject, input, model } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import {
  type Charge,
  type ChargeId,
  withDepts,
  withJobCodes,
  withSameWorkOrg,
  withWorkDepts,
} from '@app/domain/time/charge';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Load, Portal } from '@app/providers/portal/portal';
import { TaService } from '@app/providers/time/ta.service';

type Field = 'storeId' | 'deptId' | 'jobCodeId' | 'workStoreId' | 'workDeptId';

/** Store, department and job code that hours are charged to, and where they were worked. Each choice loads the next list. */
@Component({
  selector: 'app-charge-fields',
  imports: [CheckField, ChoiceField, TranslatePipe],
  templateUrl: './charge-fields.html',
  styles: ':host { display: grid; gap: 12px; }',
})
export class ChargeFields {
  private readonly portal = inject(Portal);
  private readonly ta = inject(TaService);
  private readonly view = inject(ChangeDetectorRef);
  private readonly load = new Load();

  readonly charge = model.required<Charge>();
  readonly associateId = input.required<ChargeId>();
  /** The calendar id of the week. */
  readonly weekId = input.required<ChargeId>();
  readonly showJobCode = input(true);
  /** The key of the tick box. */
  readonly sameOrgLabel = input('supervisor.ta.chargeOrgChange.WorkOrgsameasChargeOrg');
  /** The fields that must be filled in, each with the key of its error. */
  readonly requiredKeys = input<Partial<Record<Field, string>>>({});

  protected chooseStore(storeId: ChargeId): Promise<void> {
    return this.chooseAndLoad('storeId', storeId, async (charge) => {
      const changed = withDepts(charge, await this.deptsOf(storeId));
      return this.showJobCode() ? changed : { ...changed, jobCodeId: charge.jobCodeId };
    });
  }

  protected async chooseDept(deptId: ChargeId): Promise<void> {
    if (!this.showJobCode()) return this.choose('deptId', deptId);
    const slots = { paramLong1: deptId, paramLong3: this.associateId() };
    await this.chooseAndLoad('deptId', deptId, async (charge) => {
      const { jobCodeItems } = await this.ta.baseQueryJobCodeItemsByOrgId(requestCredential(slots));
      return withJobCodes(charge, jobCodeItems);
    });
  }

  protected chooseWorkStore(storeId: ChargeId): Promise<void> {
    return this.chooseAndLoad('workStoreId', storeId, async (charge) =>
      withWorkDepts(charge, await this.deptsOf(storeId)),
    );
  }

  protected choose(field: Field, id: ChargeId): void {
    this.charge.update((charge) => ({ ...charge, [field]: id }));
  }

  protected setSameWorkOrg(isSame: boolean): void {
    this.charge.update((charge) => withSameWorkOrg(charge, isSame));
  }

  /**
   * Restores the previous choice if the list that depends on the new one could not be loaded: the fields must not
   * combine lists of two stores.
   */
  private async chooseAndLoad(
    field: Field,
    id: ChargeId,
    withList: (charge: Charge) => Promise<Charge>,
  ): Promise<void> {
    const before = this.charge();
    if (isSameValue(before[field], id)) return;
    this.choose(field, id);
    // The field must have been given the new id, or it would not notice the old one coming back.
    this.view.detectChanges();
    const result = await this.portal.call(() => withList(this.charge()), { load: this.load });
    if (result.ok) this.charge.set(result.reply);
    else if (result.error !== undefined) this.charge.set(before);
  }

  private async deptsOf(storeId: ChargeId) {
    const slots = {
      paramLong1: this.weekId(),
      paramLong2: storeId,
      paramLong3: this.associateId(),
    };
    return (await this.ta.baseQueryDeptItemsByStoreId(requestCredential(slots))).deptItems;
  }
}
