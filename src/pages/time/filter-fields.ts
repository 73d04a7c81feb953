/*
 * Turns the page's filter into boxes, each with a label, the text to show and a function that
 * opens its choices. Values flow one way: a choice is emitted as a partial filter, and the boxes
 * are computed again once the page passes in a new filter. The exception status is the exception
 * to this, since it is a two-way model outside the filter. Departments can be one choice or
 * several, which decides both the box and the emitted field.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronBack, chevronDownOutline, chevronForward } from 'ionicons/icons';
import { addDayToDate } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { parseDate } from '@app/common/dates/reading';
import { getItemsByIds, getItemsJoinName, isSameValue, labelOf } from '@app/common/records';
import { text } from '@app/common/text';
import { type ChoiceOptions, Choices } from '@app/components/controls/choices';
import { MAX_OPTIONS_WITHOUT_SEARCH } from '@app/components/controls/form-field/choice-field';
import { WeekField } from '@app/components/schedule/week-field';
import type { Choice } from '@app/domain/session/choice';
import {
  canStepEmployees,
  chosenDepartments,
  type ExceptionStatus,
  neighbourEmployee,
  type TaFilterData,
  takesSeveralDepartments,
  type TimesheetTab,
} from '@app/domain/time/timesheet-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** One field of the filter. */
interface Box {
  label: string;
  /**
   * Empty when there is nothing to show, so the layout has to cope with a box without a value.
   */
  shown: string;
  choose: () => Promise<void>;
}

/**
 * Here the empty text is a real status that can be chosen. Code that handles a choice must
 * therefore test for undefined and not for a falsy value.
 */
const STATUSES: [ExceptionStatus, string][] = [
  ['', 'sollant.filter.none'],
  ['true', 'common.Approved'],
  ['false', 'common.pending'],
];

/**
 * The filter of the timesheets by week, store, departments, view and employee, either as a form or as a bar. It
 * displays the filter of its page, so a choice whose data could not be loaded is never shown.
 */
@Component({
  selector: 'app-timesheet-filter-fields',
  imports: [IonIcon, NgTemplateOutlet, TranslatePipe, WeekField],
  host: { '[class.bar]': "layout() === 'bar'" },
  templateUrl: './filter-fields.html',
  styleUrl: './filter-fields.css',
})
export class FilterFields {
  private readonly choices = inject(Choices);

  readonly filter = input.required<TaFilterData>();
  readonly tab = input.required<TimesheetTab>();
  readonly status = model.required<ExceptionStatus>();
  readonly layout = input<'form' | 'bar'>('form');
  /** Emits the fields that the user has changed. */
  readonly changed = output<TaFilterData>();

  /**
   * The filter holds the day as display text, while the week field needs the format of the Ionic
   * control. chooseWeek() converts in the other direction.
   */
  protected readonly week = computed(() =>
    formatIonDate(parseDate(this.filter().selectedWeekDayStr)),
  );
  protected readonly canStep = computed(() => canStepEmployees(this.filter()));
  protected readonly employee = computed(() =>
    this.box('supervisor.ta.Emplyoee', this.filter().employeeItems, 'selectedAssociateId'),
  );
  /**
   * The order is fixed: store, departments, then status on the exceptions tab or view on the
   * others.
   */
  protected readonly boxes = computed(() => {
    const { storeItems, deptItems, viewItems } = this.filter();
    return [
      this.box('supervisor.scheduleEditFilter.Org', storeItems, 'selectedStoreId'),
      takesSeveralDepartments()
        ? this.departmentsBox(deptItems ?? [])
        : this.box('supervisor.scheduleEditFilter.Department', deptItems, 'selectedDeptId'),
      this.tab() === 'exceptions'
        ? this.statusBox()
        : this.box('supervisor.ta.ta.View', viewItems, 'selectedView'),
    ];
  });

  constructor() {
    addIcons({ chevronBack, chevronDownOutline, chevronForward });
  }

  /**
   * With daysLater 7 it emits the same weekday of the following week, with -7 that of the week
   * before; 0 takes the day as given.
   */
  protected chooseWeek(day: string, daysLater = 0): void {
    this.changed.emit({
      selectedWeekDayStr: formatDate(addDayToDate(parseIonDate(day), daysLater)),
    });
  }

  protected stepEmployee(step: 1 | -1): void {
    this.changed.emit({ selectedAssociateId: neighbourEmployee(this.filter(), step) });
  }

  private box(
    label: string,
    items: Choice[] | null | undefined,
    field: 'selectedStoreId' | 'selectedDeptId' | 'selectedView' | 'selectedAssociateId',
  ): Box {
    // Read while the box is computed, so the filter becomes a dependency and the choice below
    // opens with the value that is displayed.
    const current = this.filter()[field];
    const choose = async () => {
      const chosen = await this.choices.choose(items ?? [], current, sheetOf(label, items));
      // Selecting the same store again is ignored, since it would reset the departments.
      if (chosen === undefined || (field === 'selectedStoreId' && isSameValue(chosen, current)))
        return;
      // Just the changed field is emitted, under its own name; combining it with the rest is left
      // to the receiver.
      this.changed.emit({ [field]: chosen });
    };
    return { label, shown: getItemsJoinName(getItemsByIds(items, current)), choose };
  }

  private departmentsBox(items: Choice[]): Box {
    const label = 'supervisor.scheduleEditFilter.Departments';
    const current = chosenDepartments(this.filter());
    // Two or more departments show one general text instead of their names. A single one shows its
    // name.
    const shown =
      current.length > 1
        ? text('additionalTranslation.Multiple')
        : getItemsJoinName(getItemsByIds(items, current));
    const choose = async () => {
      const selectedDeptIds = await this.choices.chooseSeveral(items, current, {
        ...sheetOf(label, items),
        all: true,
      });
      // An empty array is truthy, so clearing the whole selection would be emitted too, while a
      // missing result changes nothing.
      if (selectedDeptIds) this.changed.emit({ selectedDeptIds });
    };
    return { label, shown, choose };
  }

  private statusBox(): Box {
    const label = 'supervisor.ta.taExceptions.status';
    const items = STATUSES.map(([value, key]) => ({ value, label: text(key) }));
    const choose = async () => {
      const chosen = await this.choices.choose(items, this.status(), {
        title: 'timesheet.selectStatus',
      });
      // Choosing the empty status has to pass this test, or a status once set could not be
      // removed.
      if (chosen !== undefined) this.status.set(chosen);
    };
    // The bar has no room for labels: it shows that of a field without a choice.
    const isShown = this.status() || this.layout() === 'form';
    // 'false' is a non-empty text, so the bar does show the pending status. With the empty status,
    // the bar shows nothing and the form shows the label of that option.
    return { label, shown: isShown ? labelOf(items, this.status()) : '', choose };
  }
}

/**
 * The search appears only above the limit: a list of exactly that length has none, and a missing
 * list counts as 0.
 */
function sheetOf(title: string, items: readonly Choice[] | null | undefined): ChoiceOptions {
  return { title, search: (items?.length ?? 0) > MAX_OPTIONS_WITHOUT_SEARCH };
}
