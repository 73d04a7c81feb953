/*
 * Shows one choice field per picker that setupPickers derives from the setup, and disables those
 * without options. A confirmed choice goes to narrow, which asks the portal what follows from it
 * and writes the result back into the setup, from which the pickers are computed again. The setup
 * is a two-way model, so the parent receives the interim choice as well as the final state.
 */
import { Component, computed, inject, model } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { ChoiceValue, SupRequestSetup } from '@app/domain/requests/request-form';
import {
  afterLookup,
  SETUP_LOOKUPS,
  type SetupLevel,
  setupPickers,
} from '@app/domain/requests/request-setup';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementService } from '@app/providers/management/management.service';
import { Portal } from '@app/providers/portal/portal';

/** Store, department and sub-department of the employee for whom a supervisor makes a request. */
@Component({
  selector: 'app-setup-fields',
  imports: [ChoiceField, TranslatePipe],
  host: { class: 'rows' },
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
  `,
})
export class SetupFields {
  private readonly management = inject(ManagementService);
  private readonly portal = inject(Portal);

  readonly setup = model.required<SupRequestSetup>();

  protected readonly pickers = computed(() => setupPickers(this.setup()));

  /** The choice shows at once, and is taken back when the lookup fails. */
  protected async narrow(level: SetupLevel, value: ChoiceValue | undefined): Promise<void> {
    // Must be read before the choice is set, since it is what a failed lookup restores.
    const before = this.setup();
    const chosen = { ...before, [level]: value };
    this.setup.set(chosen);
    // The level selects which method of the management service is called. It gets the chosen
    // setup, including the new value, and a credential that is built when the call runs.
    const { ok, reply } = await this.portal.call(() =>
      this.management[SETUP_LOOKUPS[level]]({ ...chosen, credential: requestCredential() }),
    );
    this.setup.set(ok ? afterLookup(level, reply) : before);
  }
}
