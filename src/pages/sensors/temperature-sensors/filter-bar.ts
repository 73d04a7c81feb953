/*
 * Shows the chosen store, department and statuses as buttons, and lets the user change each one in
 * a dialog. The captions are computed from the two required inputs, the list's data and the
 * current filter. A choice leaves through an output and is not stored here, so the captions change
 * when the page passes in a new filter. Store and department share `chooseOne`, while the statuses
 * allow several choices at once.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { text } from '@app/common/text';
import { Choices } from '@app/components/controls/choices';
import type { ChoiceId, SensorListData } from '@app/domain/sensors/sensor';
import {
  entryOf,
  narrowingStatuses,
  type SensorFilter,
  withAll,
} from '@app/domain/sensors/sensor-filter';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * These are translation keys. The template translates them for the buttons, and the dialogs
 * receive the same keys as titles.
 */
const STORE = 'supervisor.ta.Store';
const DEPARTMENT = 'dashboard.dashboardNewMain.department';
const STATUS = 'dashboard.dsReviewRequests.Status';
const ALL_STATUSES = 'additionalTranslation.AllStatus';
const DONE = 'common.Done';

/** The list's filter as buttons. They show a new choice only once the page has taken it. */
@Component({
  selector: 'app-sensor-filter-bar',
  imports: [TranslatePipe],
  host: { class: 'choices toggles' },
  template: `
    @if (offersStores()) {
      <button class="btn" (click)="chooseStore()">
        <small>{{ STORE | translate }}</small>
        {{ store()?.label ?? ('common.all' | translate) }}
      </button>
    }
    <button class="btn" (click)="chooseDepartment()">
      <small>{{ DEPARTMENT | translate }}</small>
      {{ department()?.label ?? ('common.all' | translate) }}
    </button>
    <button
      class="btn"
      [class.primary]="filter().selectedStatusId.length"
      (click)="chooseStatuses()"
    >
      <small>{{ STATUS | translate }}</small>
      {{ statusCaption() }}
    </button>
  `,
  styles: `
    :host > .btn {
      padding-block: 4px;
    }
    small {
      display: block;
      font-size: 1.2rem;
    }
  `,
})
export class SensorFilterBar {
  private readonly choices = inject(Choices);

  readonly data = input.required<SensorListData>();
  readonly filter = input.required<SensorFilter>();
  readonly offersStores = input(false);
  /**
   * Carries only the fields that change, to be laid over the current filter.
   */
  readonly placeChosen = output<Partial<SensorFilter>>();
  readonly statusesChosen = output<Choice['value'][]>();

  /**
   * A template reads members of its component and not constants of the module, hence these copies.
   */
  protected readonly STORE = STORE;
  protected readonly DEPARTMENT = DEPARTMENT;
  protected readonly STATUS = STATUS;
  /**
   * Undefined if the filter's store has no entry in the list; the button then reads 'all'.
   */
  protected readonly store = computed(() =>
    entryOf(this.data().storeList, this.filter().selectedStoreId),
  );
  protected readonly department = computed(() =>
    entryOf(this.data().deptList, this.filter().selectedDeptId),
  );
  protected readonly statusCaption = computed(() => {
    // Two statuses or more are shown as a number, a single one by its label, and none as 'all
    // statuses'.
    const statuses = narrowingStatuses(this.data(), this.filter());
    if (statuses.length > 1) return text('sensor.statusCount', { count: statuses.length });
    return statuses.at(0)?.label ?? text(ALL_STATUSES);
  });

  protected async chooseStore(): Promise<void> {
    const selectedStoreId = await this.chooseOne(this.data().storeList, this.store(), STORE);
    // Null is a real choice, namely 'all', so only undefined may be skipped. A new store also
    // resets the department, so that one chosen under the previous store does not linger.
    if (selectedStoreId !== undefined)
      this.placeChosen.emit({ selectedStoreId, selectedDeptId: null });
  }

  protected async chooseDepartment(): Promise<void> {
    const selectedDeptId = await this.chooseOne(
      this.data().deptList,
      this.department(),
      DEPARTMENT,
    );
    // The store is left out of the change and therefore stays as it is.
    if (selectedDeptId !== undefined) this.placeChosen.emit({ selectedDeptId });
  }

  protected async chooseStatuses(): Promise<void> {
    const chosen = await this.choices.chooseSeveral(
      this.data().statusList ?? [],
      this.filter().selectedStatusId,
      { title: STATUS, ok: DONE, all: ALL_STATUSES },
    );
    // An empty array is truthy, so removing the last status is reported like any other choice.
    if (chosen) this.statusesChosen.emit(chosen);
  }

  /**
   * Lets the user pick one entry. The result is the entry's id, null for 'all', or undefined if
   * the dialog returned no choice.
   */
  private async chooseOne(
    list: Choice[] | undefined,
    current: Choice | undefined,
    title: string,
  ): Promise<ChoiceId | undefined> {
    const options = withAll(list, text('common.all'));
    const chosen = await this.choices.choose(options, current?.value ?? '', { title, ok: DONE });
    return chosen === '' ? null : chosen;
  }
}
