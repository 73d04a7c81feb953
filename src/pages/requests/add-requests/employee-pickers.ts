import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { requestCredential } from '@app/common/credential';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { ChoiceValue, SupRequestSetup } from '@app/domain/requests/request-form';
import {
  afterLookup,
  SETUP_LOOKUPS,
  type SetupLevel,
  setupPickers,
} from '@app/domain/requests/request-setup';
import { ManagementService } from '@app/providers/management/management.service';
import { Portal } from '@app/providers/portal/portal';
import { RequestDraft } from './request-draft';

/** Store, department and employee of the request that a supervisor makes. */
@Component({
  selector: 'app-employee-pickers',
  imports: [ChoiceField, TranslatePipe],
  host: { class: 'card' },
  template: `
    @for (picker of pickers(); track picker.field) {
      <app-choice-field
        [label]="picker.label | translate"
        [options]="picker.options"
        [disabled]="picker.isDisabled || !picker.options.length"
        [value]="setup()[picker.field]"
        (confirmed)="narrow(picker.field, $event)"
      />
    }
    <app-choice-field
      [label]="'schedule.storeSchedules.Employee' | translate"
      [options]="setup().associateSelectItems ?? []"
      [disabled]="!setup().associateSelectItems?.length"
      [value]="setup().selectedFocusIndivId"
      (confirmed)="draft.chooseEmployee($event ?? null)"
    />
  `,
})
export class EmployeePickers {
  private readonly management = inject(ManagementService);
  private readonly portal = inject(Portal);
  protected readonly draft = inject(RequestDraft);

  readonly setup = input.required<SupRequestSetup>();

  protected readonly pickers = computed(() => setupPickers(this.setup()));

  /** The choice shows at once, and is taken back when the lookup fails. */
  protected async narrow(level: SetupLevel, value: ChoiceValue | undefined): Promise<void> {
    const before = this.setup();
    const chosen = { ...before, [level]: value };
    this.draft.setup.set(chosen);
    const { ok, reply } = await this.portal.call(() =>
      this.management[SETUP_LOOKUPS[level]]({ ...chosen, credential: requestCredential() }),
    );
    this.draft.setup.set(ok ? afterLookup(level, reply) : before);
  }
}
