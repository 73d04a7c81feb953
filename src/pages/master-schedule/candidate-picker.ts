/*
 * Draws a person picker, puts a bar of sort orders above it if any are offered, and gives the
 * picker a template with the chosen person's violations. The component keeps no copy of the lists:
 * people, violations and orders come in from the parent. The chosen id goes back through a two-way
 * model, and edited violations and a newly picked order go back as outputs. It doesn't sort the
 * people itself, so the parent has to answer `sorted` with a new `people` list.
 */
import { booleanAttribute, Component, computed, input, model, output } from '@angular/core';
import { getItemsByIds } from '@app/common/records';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ViolationList } from '@app/components/management/violation-list';
import { PersonPicker, type PickerPerson } from '@app/components/master-schedule/person-picker';
import type { ScheduleViolation } from '@app/domain/master-schedule/violation';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** Chooses an associate for a shift, in an order that the portal offers, and shows which rules that would break. */
@Component({
  selector: 'app-candidate-picker',
  imports: [ChoiceBar, PersonPicker, TranslatePipe, ViolationList],
  template: `
    @if (sortTypes()?.length) {
      <app-choice-bar
        [label]="'supervisor.combieSopTaskList.SortBy' | translate"
        [choices]="sortTypes() ?? []"
        [value]="shownSort()"
        (valueChange)="sorted.emit($event!)"
      />
    }
    <app-person-picker
      [label]="'additionalTranslation.SelectEmployee' | translate"
      [search]="search()"
      [people]="people()"
      [(value)]="value"
    >
      <ng-template>
        <app-violation-list
          [heading]="'supervisor.masterScheduleReplacer.Violation' | translate"
          [hasBox]="hasBox()"
          [violations]="violations()"
          (violationsChange)="violationsChange.emit($event)"
        />
      </ng-template>
    </app-person-picker>
  `,
  styles: ':host { display: grid; gap: 12px; }',
})
export class CandidatePicker {
  readonly people = input.required<readonly PickerPerson[]>();
  readonly value = model<Choice['value'] | null>();
  /** The rules that the chosen person would break. */
  readonly violations = input<readonly ScheduleViolation[]>();
  /**
   * The edited list is passed straight up and isn't stored here, so the parent has to hand it back
   * through `violations`.
   */
  readonly violationsChange = output<ScheduleViolation[]>();
  /**
   * Without a predicate from the parent, this answers true for each violation.
   */
  readonly hasBox = input<(violation: ScheduleViolation) => boolean>(() => true);
  readonly search = input(false, { transform: booleanAttribute });
  readonly sortTypes = input<readonly Choice[] | null>();
  readonly sortType = input<Choice['value'] | null>();
  readonly sorted = output<Choice['value']>();

  /**
   * Takes the first offered order that matches `sortType`. If none matches, the bar gets undefined
   * as its value.
   */
  protected readonly shownSort = computed(
    () => getItemsByIds(this.sortTypes(), this.sortType())[0]?.value,
  );
}
