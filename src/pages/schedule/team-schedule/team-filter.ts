/*
 * Offers the week, stores, departments and, where the record has them, report ranges by which a
 * team's schedule is narrowed. What is shown derives from the `team` input, and a new choice
 * leaves through `changed` without being kept here. The captions therefore change once the parent
 * passes a new record. If the parent's load fails, the former choice simply remains on show.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { chevronDownOutline } from 'ionicons/icons';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { getItemsByIds, getItemsJoinName } from '@app/common/records';
import { Choices } from '@app/components/controls/choices';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { WeekField } from '@app/components/schedule/week-field';
import { weekName } from '@app/domain/schedule/named-week';
import {
  chosenStoreIds,
  offeredDepartments,
  teamDays,
  type TeamScheduleData,
} from '@app/domain/schedule/team';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** Week, stores and departments of the team. It shows the record's own choice, and only reports a new one. */
@Component({
  selector: 'app-team-filter',
  imports: [Glyph, TranslatePipe, WeekField],
  host: { class: 'choices' },
  template: `
    <app-week-field [week]="firstDay()" (weekChange)="chooseWeek($event)" />
    @for (filter of filters(); track filter.title) {
      <div class="field">
        <button
          aria-haspopup="dialog"
          [attr.aria-label]="(filter.title | translate) + ' ' + filter.chosen"
          (click)="filter.choose()"
        >
          <span class="one-line">{{ filter.chosen || (filter.title | translate) }}</span>
          <span [appGlyph]="chevron"></span>
        </button>
      </div>
    }
  `,
  styles: ':host > * { flex: 1 1 40%; min-width: 0; } :host > app-week-field { flex-basis: 100%; }',
})
export class TeamFilter {
  private readonly choices = inject(Choices);
  private readonly weekOption = inject(AppDataService).get('DISPLAY_WEEK_OPTION');

  readonly team = input.required<TeamScheduleData>();
  /**
   * Carries just the fields that change, not a full record; the receiver has to lay them over the
   * current one, as `refresh` of the schedule page does.
   */
  readonly changed = output<TeamScheduleData>();

  protected readonly chevron = chevronDownOutline;
  protected readonly firstDay = computed(() =>
    formatIonDate(teamDays(this.team(), this.weekOption)[0]),
  );
  protected readonly filters = computed(() => {
    const team = this.team();
    const ranges = team.reportsRangeItemList ?? [];
    // New stores also set the departments to null, so no department chosen for the former stores
    // is carried over. New departments leave the stores alone. The third filter appears when there
    // is at least one range.
    return [
      this.several(
        'supervisor.scheduleEditFilter.Org',
        team.storeList ?? [],
        chosenStoreIds(team),
        (ids) => ({
          selectedStoreIdList: ids,
          selectedOrgTypeIdList: null,
        }),
      ),
      this.several(
        'schedule.storeSchedules.Dept',
        offeredDepartments(team),
        team.selectedOrgTypeIdList ?? [],
        (ids) => ({
          selectedOrgTypeIdList: ids,
        }),
      ),
      ...(ranges.length ? [this.reportsRange(ranges)] : []),
    ];
  });

  protected chooseWeek(firstDay: string): void {
    // What goes out is the date `weekName` gives for this day and week option, which need not be
    // the picked day itself.
    const name = weekName(parseIonDate(firstDay), this.weekOption);
    this.changed.emit({ selectWeekFirstDayStr: formatDate(name) });
  }

  /**
   * Builds one filter that takes several values; `change` turns the chosen ids into the fields to
   * report, so stores and departments can share the dialog and the caption.
   */
  private several(
    title: string,
    items: Choice[],
    ids: Choice['value'][],
    change: (ids: Choice['value'][]) => TeamScheduleData,
  ) {
    const choose = async (): Promise<void> => {
      const chosen = await this.choices.chooseSeveral(items, ids, { title, search: true });
      // A dismissed dialog and an empty choice both report nothing, so unticking everything leaves
      // the former choice in force.
      if (chosen?.length) this.changed.emit(change(chosen));
    };
    return { title, choose, chosen: getItemsJoinName(getItemsByIds(items, ids)) };
  }

  private reportsRange(items: Choice[]) {
    const title = 'supervisor.supRequestList.ReportsRange';
    const current = this.team().selectedReportsRange ?? '';
    const choose = async (): Promise<void> => {
      const selectedReportsRange = await this.choices.choose(items, current, { title });
      // Compared with undefined and not tested for truth, so that a falsy value such as 0 would
      // still count as a choice.
      if (selectedReportsRange !== undefined) this.changed.emit({ selectedReportsRange });
    };
    return { title, choose, chosen: getItemsJoinName(getItemsByIds(items, current)) };
  }
}
