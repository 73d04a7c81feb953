/*
 * Lets a supervisor choose whom a request is for. The setup comes in from the parent, but changes
 * go straight to the shared draft: a new store or department replaces its whole setup, and an
 * employee goes through `chooseEmployee`, with null for a cleared choice.
 */
import { Component, inject, input } from '@angular/core';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { SetupFields } from '@app/components/requests/setup-fields';
import type { SupRequestSetup } from '@app/domain/requests/request-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { RequestDraft } from './request-draft';

/** Store, department and employee of the request that a supervisor makes. */
@Component({
  selector: 'app-employee-pickers',
  imports: [ChoiceField, SetupFields, TranslatePipe],
  host: { class: 'card' },
  template: `
    <app-setup-fields [setup]="setup()" (setupChange)="draft.setup.set($event)" />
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
  protected readonly draft = inject(RequestDraft);

  /**
   * The template reads this without checking for undefined, so the parent may draw the component
   * only once there is a setup.
   */
  readonly setup = input.required<SupRequestSetup>();
}
