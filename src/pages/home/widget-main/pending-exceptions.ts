/*
 * Works out which week of exceptions to show through a chain of requests: the offered filter, the
 * dashboard summary with its weeks, the associates, then the exceptions. Each reply shapes the
 * next request, so the steps cannot run side by side. When the first search yields nothing
 * pending, a second one tries another week from the summary.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { formatDate } from '@app/common/dates/display';
import { isRefusal } from '@app/domain/portal/reply-check';
import {
  buildTaExceptionsSlice,
  completeFilter,
  isPending,
  TaException,
  TaExceptionsSlice,
  weekWithPending,
  withAssociates,
} from '@app/domain/time/exceptions';
import type { TaFilterData } from '@app/domain/time/timesheet-filter';
import { TaService } from '@app/providers/time/ta.service';

/** Finds the exceptions that wait for a supervisor: this week's, or those of the next week that has any. */
@Injectable()
export class PendingExceptions {
  private readonly taService = inject(TaService);

  /**
   * A failure of the first two requests rejects the whole search. A refusal of the third goes to
   * `tell` and counts as an empty list, so the other week still gets its turn.
   */
  async find(tell: (error: string) => void): Promise<TaExceptionsSlice> {
    const offered = await this.taService.enterSuperTimeSheets(requestCredential());
    const choice = completeFilter(offered, requestCredential());
    const summary = await this.taService.findTaExceptionsForDashboard(choice);
    const weeks = summary.taExceptionsByWeek ?? [];
    const filter = await this.chooseAssociate(choice);

    const { taExceptions } = await this.taService
      .findTaExceptions(filter)
      .catch((error: unknown) => {
        // After a refusal, another week may still have exceptions.
        if (!isRefusal(error)) throw error;
        tell(error.message);
        return { taExceptions: [] };
      });
    const exceptions = taExceptions ?? [];
    const otherWeek = exceptions.some(isPending) ? undefined : weekWithPending(weeks);
    const inOther = otherWeek ? { ...filter, selectedWeekDayStr: otherWeek } : undefined;
    const found = inOther && (await this.findIn(inOther));
    // An empty array is truthy, so a second search that succeeds with no rows still moves the
    // result to the other week. Only `undefined`, a failed search, falls back to the first filter
    // and its rows.
    return inOther && found
      ? buildTaExceptionsSlice(inOther, weeks, found)
      : buildTaExceptionsSlice(filter, weeks, exceptions);
  }

  /** Without the list of associates, the filter stays as it is: a failure is not shown. */
  private async chooseAssociate(filter: TaFilterData): Promise<TaFilterData> {
    const credential = requestCredential({
      paramLongs: filter.selectedDeptIds?.map(Number),
      paramInt1: filter.selectedView,
      paramString1: formatDate(new Date()),
    });
    try {
      const reply = await this.taService.getAssociateSelection(credential);
      return withAssociates(filter, reply.associateItems ?? []);
    } catch {
      return filter;
    }
  }

  private async findIn(filter: TaFilterData): Promise<TaException[] | undefined> {
    try {
      return (await this.taService.findTaExceptions(filter)).taExceptions ?? [];
    } catch {
      return undefined;
    }
  }
}
