/*
 * Shows the shifts of several people as radio buttons and binds the id of the chosen one to
 * `value`. The search text and the tapped weekdays narrow the owners down in `matching`;
 * `longList` gives the template the ones to draw, and the element at the end of the list is bound
 * to the same object. The radio buttons share one name across all owners, so only one shift can be
 * chosen in total. Filtering does not touch `value`, so a chosen shift stays chosen while it is
 * out of sight.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  computed,
  contentChild,
  input,
  model,
  signal,
  TemplateRef,
} from '@angular/core';
import { getWeekList } from '@app/common/option-lists';
import { isSameValue, toggled } from '@app/common/records';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { WeekStrip } from '@app/components/schedule/week-strip';
import {
  matchingOwners,
  type ShiftOwner,
  type SwapShift,
} from '@app/domain/master-schedule/shift-swap';
import { datePart } from '@app/domain/schedule/bid';
import { timeRange } from '@app/domain/schedule/shift-lines';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/**
 * Shared by all choosers and only ever counted up, so a name is not used again after its chooser
 * is gone.
 */
let choosers = 0;

/** Chooses one of the shifts of several people. Content between the component's tags appears under the chosen shift. */
@Component({
  selector: 'app-shift-chooser',
  imports: [
    DateWeekWithoutYearPipe,
    ListEnd,
    NameAbbreviationsPipe,
    NgTemplateOutlet,
    SearchField,
    TranslatePipe,
    WeekStrip,
  ],
  template: `
    <h2>{{ 'ESS.SelectEmployeeShift' | translate }}</h2>
    <app-week-strip [cells]="cells" [selected]="weekdays()" (tapped)="toggleDay($event)" />
    <app-search-field [placeholder]="'schedule.searchEmployee' | translate" [(text)]="search" />
    @for (owner of list.shown(); track owner.id) {
      <div role="radiogroup" [attr.aria-label]="owner.name">
        <div class="head">
          <span class="avatar" aria-hidden="true">{{ owner.name | nameabbreviations }}</span>
          <h3>{{ owner.name }}</h3>
        </div>
        @for (shift of owner.shifts; track shift.masterScheduleGroupId) {
          <label class="option">
            <span>
              <b class="figure">{{ timeOf(shift) }}</b>
              <small>{{ datePart(shift.weekDay) | dateweekwithoutyear }}</small>
              @if (shift.scheduleEjcList?.[0]; as job) {
                <small>
                  {{ job.deptName }} {{ job.ejcName
                  }}{{
                    (shift.scheduleEjcList?.length ?? 0) > 1
                      ? ', ' + ('additionalTranslation.Multiple' | translate)
                      : ''
                  }}
                </small>
              }
            </span>
            <input
              type="radio"
              [name]="name"
              [checked]="isChosen(shift)"
              (change)="value.set(shift.masterScheduleGroupId)"
            />
          </label>
          @if (isChosen(shift) && details(); as details) {
            <ng-container [ngTemplateOutlet]="details" />
          }
        }
      </div>
    } @empty {
      <p role="status">{{ 'common.noResults' | translate }}</p>
    }
    <app-list-end [of]="list" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 12px;
    }
    .avatar {
      background: var(--surface);
    }
    .option small {
      display: block;
    }
  `,
})
export class ShiftChooser {
  readonly owners = input.required<readonly ShiftOwner[]>();
  /** The id of the shift. */
  readonly value = model<number | null>();

  /**
   * Looks for an `ng-template`. Plain elements between the tags would not appear, because the
   * template of this component has no `ng-content`.
   */
  protected readonly details = contentChild(TemplateRef);
  /**
   * The first chooser gets `shifts-1`, the next `shifts-2`. With equal names, two choosers in one
   * form would act as a single group, and a choice in one would clear the other.
   */
  protected readonly name = `shifts-${++choosers}`;
  protected readonly search = signal('');
  /** 0 is Sunday. */
  protected readonly weekdays = signal<number[]>([]);
  /**
   * The strip is built for dates, so the first letter of the label takes the place of the day's
   * figure: a label `Monday` shows `M` and keeps the full word as its name. The cells carry no
   * weekday number, so their order has to match the numbering of `weekdays`, with Sunday first.
   */
  protected readonly cells = getWeekList().map(({ label }) => ({
    name: label,
    letter: '',
    figure: label[0],
  }));
  private readonly matching = computed(() =>
    matchingOwners(this.owners(), this.search(), this.weekdays()),
  );
  /**
   * The filter values are passed beside the list, so a new search can be told from owners that
   * changed for another reason.
   */
  protected readonly list = longList(this.matching, () => [this.search(), this.weekdays()]);
  /**
   * A template reaches only members of its class, so the imported function is repeated as one.
   */
  protected readonly datePart = datePart;

  protected toggleDay(weekday: number): void {
    // Works on a copy and stores a new array, as the signal would not notice a change inside the
    // old one. Tapping 1, 3 and 1 again leaves only 3.
    this.weekdays.update((weekdays) => [...toggled(new Set(weekdays), weekday)]);
  }

  /**
   * Compares with `value` and not with the state of the radio button, so a choice set by the
   * parent is shown too.
   */
  protected isChosen({ masterScheduleGroupId }: SwapShift): boolean {
    return isSameValue(masterScheduleGroupId, this.value());
  }

  protected timeOf({ startTime, endTime }: SwapShift): string {
    return timeRange(startTime, endTime);
  }
}
