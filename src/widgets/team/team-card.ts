/*
 * Lists the members of the team with their shifts, and opens the team schedule from the heading, a
 * row or the link to more. The data is loaded in two steps through CardData, then grouped by
 * associate, summed up against the store's clock, and cut to the list limit. The permission is
 * read once, when the card is created, and decides both whether to load and whether the card is
 * simply empty. The size is fixed at 2x2 in the host, whatever the layout says.
 */
import { Component, computed, inject } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { writeDate } from '@app/common/dates/display';
import { dayRelativeLabel } from '@app/common/dates/relative-day';
import { listEndsWithinLimit, WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import { chosenStoreIds } from '@app/domain/schedule/team';
import {
  buildMemberSummaries,
  groupShiftsByAssociate,
  memberInitials,
  teamShiftTime,
} from '@app/domain/schedule/team-members';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { TeamLoader } from '@app/providers/schedule/team-loader';
import { storeTime } from '@app/providers/ui/current-time';
import { CardData } from '@app/widgets/shared/card-data';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/** Who of the team works this week, with today's times. */
@Component({
  selector: 'app-widget-sollant-team',
  imports: [CardFrame, TranslatePipe],
  host: { 'data-size': '2x2' },
  template: `
    <app-card-frame
      [heading]="widgetDisplayTitle()"
      [open]="team.data() && open"
      [count]="members().length"
      [state]="state()"
      [none]="'schedule.noShifts' | translate"
      [reason]="team.reason()"
      [hiddenRows]="members().length - shown().length"
      moreLabel="sollant.widget.moreTeamMembers"
      (more)="open()"
      (retry)="team.refresh()"
    >
      @for (member of shown(); track $index) {
        <button class="row" (click)="open()">
          <span class="avatar" aria-hidden="true">
            <span [attr.data-initials]="initials(member.name)"></span>
          </span>
          <span>
            <b>{{ member.displayLabel }}</b>
            @if (member.shift; as shift) {
              <small>{{ dayOf(shift.start) }} {{ timeOf(shift) }}</small>
            }
          </span>
        </button>
      }
      @if (endsEarly()) {
        <div>
          <small>{{ 'sollant.widget.noMoreTeamMembers' | translate }}</small>
        </div>
      }
    </app-card-frame>
  `,
})
export class TeamCard extends SollantWidgetBase {
  private readonly loader = inject(TeamLoader);
  private readonly pages = inject(Pages);
  private readonly scheduling = inject(SchedulingService);
  private readonly isAllowed = hasPermission('VIEW_TEAM_SCH_IN_MOBILE');
  /**
   * Called as a signal below, so the summaries and the day labels are worked out again when the
   * time changes.
   */
  private readonly now = storeTime();

  protected readonly team = new CardData(
    async () => {
      // The first reply tells which stores are chosen, and the loader needs it as its argument, so
      // the two requests cannot run side by side.
      const first = await this.scheduling.initTeamScheduleData(requestCredential());
      // With no store chosen there is no second request. The empty list still counts as loaded
      // data, so the card can say that there are no shifts and the heading can be tapped.
      return chosenStoreIds(first).length
        ? this.loader.load(first)
        : { ...first, teamScheduleList: [] };
    },
    () => this.isAllowed,
  );
  /**
   * Kept apart from the summaries so that a change of time does not group the same shifts again.
   * Before the data has come it groups undefined.
   */
  private readonly grouped = computed(() =>
    groupShiftsByAssociate(this.team.data()?.teamScheduleList),
  );
  protected readonly members = computed(() => buildMemberSummaries(this.grouped(), this.now()));
  protected readonly shown = computed(() => this.members().slice(0, WIDGET_LIST_LIMIT));
  /**
   * Compares the cut list with the full one, since a cut list alone cannot tell whether it is
   * complete.
   */
  protected readonly endsEarly = computed(() =>
    listEndsWithinLimit(this.shown().length, this.members().length),
  );
  /**
   * Judged by the members, not by the raw reply, so a reply that yields no members can be told
   * from one that fills the card. Without the permission it is empty at once and does not wait for
   * a load.
   */
  protected readonly state = computed(() =>
    this.isAllowed ? this.team.stateWith(this.members()) : 'empty',
  );
  /**
   * A template reaches only members of its class, so imported functions have to be held in fields
   * to be called there.
   */
  protected readonly initials = memberInitials;
  protected readonly timeOf = teamShiftTime;
  /**
   * An arrow function, because the frame gets it as an input. It passes on the data already loaded
   * here, and an empty object if there is none.
   */
  protected readonly open = () =>
    this.pages.open('team-schedule', {
      requestListData: this.team.data() ?? {},
      shiftSeg: 'byEmployee',
    });

  /** A time without its day would be read as today's. */
  protected dayOf(start: number): string {
    // A start of zero gives no day at all, instead of a date in 1970. Otherwise the relative label
    // is preferred, and where that is empty the short weekday is written.
    return start ? dayRelativeLabel(new Date(start), this.now()) || writeDate(start, 'EEE') : '';
  }
}
