import { Component, computed, inject, signal } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { writeDate } from '@app/common/dates/display';
import { dayRelativeLabel } from '@app/common/dates/relative-day';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { listEndsWithinLimit, WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import { chosenStoreIds, type TeamScheduleData } from '@app/domain/schedule/team';
import {
  buildMemberSummaries,
  groupShiftsByAssociate,
  memberInitials,
  teamShiftTime,
} from '@app/domain/schedule/team-members';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { LoadErrors } from '@app/providers/home/load-errors';
import { Pages } from '@app/providers/navigation/pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { TeamLoader } from '@app/providers/schedule/team-loader';
import { currentTime } from '@app/providers/ui/current-time';
import { CardFrame, cardState } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/** Who of the team works this week, with today's times. It loads once, and shows its errors itself. */
@Component({
  selector: 'app-widget-sollant-team',
  imports: [CardFrame, TranslatePipe],
  host: { 'data-size': '2x2' },
  template: `
    <app-card-frame
      [heading]="widgetDisplayTitle()"
      [open]="team() && open"
      [count]="members().length"
      [state]="state()"
      [none]="'schedule.noShifts' | translate"
      [hiddenRows]="members().length - shown().length"
      moreLabel="sollant.widget.moreTeamMembers"
      (more)="open()"
      (retry)="load()"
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
  private readonly errors = inject(LoadErrors);
  private readonly loader = inject(TeamLoader);
  private readonly pages = inject(Pages);
  private readonly scheduling = inject(SchedulingService);
  private readonly loads = new ListLoad();
  private readonly isAllowed = hasPermission('VIEW_TEAM_SCH_IN_MOBILE');
  private readonly now = currentTime();

  protected readonly team = signal<TeamScheduleData | undefined>(undefined);
  private readonly grouped = computed(() => groupShiftsByAssociate(this.team()?.teamScheduleList));
  protected readonly members = computed(() => buildMemberSummaries(this.grouped(), this.now()));
  protected readonly shown = computed(() => this.members().slice(0, WIDGET_LIST_LIMIT));
  protected readonly endsEarly = computed(() =>
    listEndsWithinLimit(this.shown().length, this.members().length),
  );
  protected readonly state = computed(() => {
    if (this.loads.state() === 'failed') return 'failed';
    return cardState(!this.isAllowed || this.loads.state() === 'loaded', this.members());
  });
  protected readonly initials = memberInitials;
  protected readonly timeOf = teamShiftTime;
  protected readonly open = () =>
    this.pages.open('team-schedule', {
      requestListData: this.team() ?? {},
      shiftSeg: 'byEmployee',
    });

  constructor() {
    super();
    if (this.isAllowed) void this.load();
  }

  /** A time without its day would be read as today's. */
  protected dayOf(start: number): string {
    return start ? dayRelativeLabel(new Date(start), this.now()) || writeDate(start, 'EEE') : '';
  }

  protected async load(): Promise<void> {
    const { ok, reply, error } = await this.loads.call(
      async () => {
        const first = await this.scheduling.initTeamScheduleData(requestCredential());
        return chosenStoreIds(first).length
          ? this.loader.load(first)
          : { ...first, teamScheduleList: [] };
      },
      { silent: true },
    );
    this.errors.askToLogIn(error);
    if (ok) this.team.set(reply);
  }
}
