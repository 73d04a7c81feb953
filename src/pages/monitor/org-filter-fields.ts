import { Component, computed, input, model } from '@angular/core';
import { text } from '@app/common/text';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import type { OrgFilter } from '@app/domain/monitor/by-org';
import type { MonitorTaskByOrgData } from '@app/domain/monitor/monitored-task';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The task type and the organization type by which the figures of the organizations are narrowed. */
@Component({
  selector: 'app-org-filter-fields',
  imports: [ChoiceField, TranslatePipe],
  template: `
    @for (field of fields(); track field.name) {
      <app-choice-field
        [label]="field.labelKey | translate"
        [placeholder]="'common.all' | translate"
        [options]="field.options"
        [value]="filter()[field.name]?.at(0) ?? ''"
        (confirmed)="choose(field.name, $event)"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(14rem, 1fr));
      gap: 8px;
      align-items: start;
    }
  `,
})
export class OrgFilterFields {
  readonly data = input.required<MonitorTaskByOrgData>();
  readonly filter = model.required<OrgFilter>();

  protected readonly fields = computed(() => [
    {
      name: 'selectedFilterTaskTypes' as const,
      labelKey: 'additionalTranslation.TaskType',
      options: withAll(this.data().taskTypeItemList ?? []),
    },
    {
      name: 'selectedFilterOrgTypes' as const,
      labelKey: 'common.orgtype',
      options: withAll(this.data().orgTypeItemList ?? []),
    },
  ]);

  protected choose(name: keyof OrgFilter, value: Choice['value']): void {
    this.filter.update((filter) => ({ ...filter, [name]: value === '' ? null : [value] }));
  }
}

/** Adds an empty choice, without which a filter could not be removed. */
function withAll(options: Choice[]): Choice[] {
  const hasEmpty = options.some(({ value }) => value === '');
  return hasEmpty ? options : [{ value: '', label: text('common.all') }, ...options];
}
