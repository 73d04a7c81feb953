/*
 * Shows a selection of several options as one line on a button, and opens a list to change it. The
 * kind picks a set of text keys, from which the label, the summary and the list's title follow.
 * The selection is a two-way model, written only when the list returns a result.
 */
import { Component, computed, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import { Choices } from '@app/components/controls/choices';
import { MAX_OPTIONS_WITHOUT_SEARCH } from '@app/components/controls/form-field/choice-field';
import { selectionSummary } from '@app/domain/clipboard/filter-labels';
import type { Choice } from '@app/domain/session/choice';

interface Texts {
  /** The label of the field, also used after a count. */
  word: string;
  /** The text if nothing is selected. */
  none: string;
  /** The text if everything is selected. Without it, the count is shown. */
  all?: string;
  title: string;
  hasAllBox?: boolean;
}

const STATUS = 'dashboard.dsReviewRequests.Status';
const DEPARTMENT = 'dashboard.dashboardNewMain.department';
const ALL_STATUS = 'additionalTranslation.AllStatus';
const EMPLOYEES = 'common.employees';
/**
 * The check by "satisfies" keeps the exact keys, so the field's kind accepts just these names. The
 * two department entries differ in one point: with everything selected, the classic one shows the
 * department word and the other a count.
 */
const TEXTS = {
  status: { word: STATUS, none: ALL_STATUS, all: ALL_STATUS, title: STATUS, hasAllBox: true },
  employee: {
    word: 'common.employee',
    none: EMPLOYEES,
    all: EMPLOYEES,
    title: 'common.employeeList',
  },
  department: { word: DEPARTMENT, none: DEPARTMENT, title: DEPARTMENT },
  classicDepartment: { word: DEPARTMENT, none: DEPARTMENT, all: DEPARTMENT, title: DEPARTMENT },
} satisfies Record<string, Texts>;

/** A filter field for statuses, employees or departments, which shows the selection in one line. */
@Component({
  selector: 'app-several-field',
  imports: [IonIcon],
  host: { class: 'field' },
  template: `
    <span aria-hidden="true">{{ label() }}</span>
    <button
      type="button"
      [class.primary]="value().length"
      [disabled]="!options().length"
      [attr.aria-label]="label() + ', ' + summary()"
      (click)="choose()"
    >
      <span>{{ summary() }}</span>
      <ion-icon name="chevron-down-outline" />
    </button>
  `,
})
export class SeveralField<V extends Choice['value']> {
  readonly kind = input.required<keyof typeof TEXTS>();
  readonly options = input.required<readonly Choice[]>();
  readonly value = model.required<V[]>();

  private readonly choices = inject(Choices);
  /**
   * The declared type is needed because some entries lack the optional texts, which could not be
   * read from the narrower types.
   */
  private readonly texts = computed((): Texts => TEXTS[this.kind()]);

  protected readonly label = computed(() => text(this.texts().word));
  protected readonly summary = computed(() => {
    const { none, all } = this.texts();
    const texts = { word: this.label(), none: text(none), all: all && text(all) };
    return selectionSummary(this.options(), this.value(), texts);
  });

  constructor() {
    addIcons({ chevronDownOutline });
  }

  protected async choose(): Promise<void> {
    const { title, none, hasAllBox } = this.texts();
    // Only the status kind passes a text for the list's "all" box, the same one that it shows for
    // an empty selection.
    const chosen = await this.choices.chooseSeveral(this.options(), this.value(), {
      title,
      ok: 'common.Done',
      all: hasAllBox && none,
      search: this.options().length > MAX_OPTIONS_WITHOUT_SEARCH,
    });
    // An empty array is truthy, so deselecting everything is stored, while a missing result leaves
    // the value alone.
    if (chosen) this.value.set(chosen as V[]);
  }
}
