/*
 * Draws one check box for each employee type of a surrendered shift and writes each choice back
 * into the `surrender` model. The boxes are computed from that model, so a change goes through
 * `choose` into a new object and comes back as the new state of the boxes. A portal setting can
 * leave the whole section out.
 */
import { Component, computed, inject, model } from '@angular/core';
import { CheckField } from '@app/components/controls/form-field/check-field';
import type { SurrenderToDecide } from '@app/domain/management/request-detail';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';

/**
 * The fields are keys of the surrender itself. `as const` keeps them as literal types, so `choose`
 * accepts these names and no other string.
 */
const TYPES = [
  { field: 'primaryTypeSelected', label: 'additionalTranslation.Primary' },
  { field: 'borrowedTypeSelected', label: 'additionalTranslation.Borrowed' },
  { field: 'gigTypeSelected', label: 'additionalTranslation.Gig' },
  { field: 'crowdSourcedTypeSelected', label: 'additionalTranslation.Crowdsourced' },
] as const;

/** Who may bid on a surrendered shift once it is posted. Some portals decide that themselves, and then it is empty. */
@Component({
  selector: 'app-employee-types',
  imports: [CheckField, TranslatePipe],
  template: `
    @if (isAsked) {
      <section class="card">
        <h3>{{ 'additionalTranslation.EmployeeType' | translate }}</h3>
        @for (type of types(); track type.field) {
          <app-check-field
            [label]="type.label | translate"
            [value]="type.isChosen"
            [disabled]="type.isFixed"
            (valueChange)="choose(type.field, $event)"
          />
        }
      </section>
    }
  `,
  styles: ':host { display: block; }',
})
export class EmployeeTypes {
  readonly surrender = model.required<SurrenderToDecide>();

  /**
   * Read once at creation: with the setting on, nothing is drawn and `surrender` stays as it was
   * given.
   */
  protected readonly isAsked = !inject(AppDataService).getBoolean(
    'IS_BID_SHIFT_REQUEST_FLEXIBLE_NEW',
  );
  /**
   * Only the gig box can be fixed. It still shows its value then, but cannot be changed.
   */
  protected readonly types = computed(() =>
    TYPES.map((type) => ({
      ...type,
      isChosen: this.surrender()[type.field],
      isFixed: type.field === 'gigTypeSelected' && !!this.surrender().disabledGigOfEmployeeType,
    })),
  );

  protected choose(field: (typeof TYPES)[number]['field'], isChosen: boolean): void {
    // A copy is needed, since a signal that gets the same object back does not report a change.
    this.surrender.update((surrender) => ({ ...surrender, [field]: isChosen }));
  }
}
