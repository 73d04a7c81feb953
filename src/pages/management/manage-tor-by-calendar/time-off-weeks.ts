import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { TimeOffWeek } from '@app/domain/management/time-off';
import { hasPending, isNarrowed, narrowedAs } from '@app/domain/management/time-off-calendar';
import { ManagementService } from '@app/providers/management/management.service';
import { Portal } from '@app/providers/portal/portal';

/** The requests to the portal behind the weeks of the time-off calendar. Call them inside `portal.call`. */
@Injectable({ providedIn: 'root' })
export class TimeOffWeeks {
  private readonly management = inject(ManagementService);
  private readonly portal = inject(Portal);

  /** Loads the same week again. */
  refreshed(week: TimeOffWeek): Promise<TimeOffWeek> {
    return this.ask({ ...week, autoMoveToNextPendingWeek: false });
  }

  /** Loads the week again or, once nothing is pending in it, another week with pending requests. */
  async nextPending(week: TimeOffWeek): Promise<TimeOffWeek> {
    if (week.isWeekManuallySelected) return this.refreshed(week);
    const reply = await this.ask({ ...week, autoMoveToNextPendingWeek: true });
    return hasPending(reply) ? reply : this.firstWeek(week, reply);
  }

  /** The week on which the calendar opens, with the filter of `before`. After a failure, `shown` stays. */
  private async firstWeek(before: TimeOffWeek, shown: TimeOffWeek): Promise<TimeOffWeek> {
    const opening = await this.portal.call(() =>
      this.management.enterTorRequestList(requestCredential()),
    );
    if (!opening.ok) return shown;
    const first = narrowedAs(opening.reply, before);
    if (!isNarrowed(before)) return first;
    const narrowed = await this.portal.call(() =>
      this.ask({ ...first, autoMoveToNextPendingWeek: true }),
    );
    return narrowed.reply ?? first;
  }

  /** The week's own fields are kept where the reply leaves them out. */
  private async ask(week: TimeOffWeek): Promise<TimeOffWeek> {
    const question = { ...week, credential: requestCredential() };
    const reply = await this.management.refreshManageTORCalendar(question);
    return {
      ...reply,
      selectWeekStartDateStr: reply.selectWeekStartDateStr || week.selectWeekStartDateStr,
      isWeekManuallySelected: reply.isWeekManuallySelected ?? week.isWeekManuallySelected,
    };
  }
}
