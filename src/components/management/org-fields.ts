import { Component, computed, input, output } from '@angular/core';
import { leavesOut } from '@app/common/records';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import {
  idsOf,
  ORG_LEVELS,
  type OrgField,
  type OrgFilter,
  type OrgId,
  type OrgIds,
} from '@app/domain/management/org-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';

type Chosen = OrgId | OrgIds | undefined;

/**
 * Store, department and sub-department of a filter. They show what their page holds: it takes a change only once
 * `OrgLists` has brought the lists that follow from it.
 */
@Component({
  selector: 'app-org-fields',
  imports: [ChoiceField, TranslatePipe],
  template: `
    @for (level of levels(); track level.field) {
      <app-choice-field
        #choice
        [abbreviated]="level.several"
        [several]="level.several"
        [label]="level.label | translate"
        [options]="level.options"
        [disabled]="!level.options.length"
        [placeholder]="level.several ? ('common.all' | translate) : ''"
        [summary]="level.isAll ? ('common.all' | translate) : ''"
        [value]="level.chosen"
        (confirmed)="choice.value.set(level.chosen); choose(level.field, $event)"
      />
    }
  `,
  styles: ':host { display: grid; grid-template-columns: minmax(0, 1fr); gap: 12px; }',
})
export class OrgFields {
  readonly filter = input.required<OrgFilter>();
  readonly fields = input<readonly OrgField[]>([
    'selectedStoreIdList',
    'selectedDeptIdList',
    'selectedSubDeptIdList',
  ]);
  readonly changed = output<OrgFilter>();

  protected readonly levels = computed(() =>
    this.fields().map((field) => {
      const { items, ...level } = ORG_LEVELS[field];
      const chosen = this.filter()[field];
      const options = this.filter()[items] ?? [];
      const ids = Array.isArray(chosen) ? idsOf(chosen) : chosen;
      // The name of an only option says more than "all".
      const isAll = level.several && options.length > 1 && !leavesOut(options, ids);
      return { ...level, field, options, chosen: ids, isAll };
    }),
  );

  /** An empty list would mean all to the portal, so it is not accepted. */
  protected choose(field: OrgField, chosen: Chosen): void {
    if (Array.isArray(chosen) && !chosen.length) return;
    this.changed.emit({ [field]: chosen });
  }
}
