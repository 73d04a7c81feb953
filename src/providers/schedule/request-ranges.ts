/*
 * Adds, replaces and removes time ranges in a request by sending the portal a changed copy of all
 * of it. The three public changes differ only in the fields they lay over the request; `send`
 * picks the operation and adds the credential. No state is kept, so a caller has to go on with the
 * request it gets back.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { ScheduleRequestData } from '@app/domain/requests/request-form';
import {
  type AvailabilitySegment,
  type DayTimeRange,
  isStartAfterEnd,
  RANGE_LISTS,
  rangesForSending,
  rangesOf,
  type Span,
} from '@app/domain/schedule/day-time-range';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SchedulingService } from './scheduling.service';

/**
 * Method names on `SchedulingService`, by segment and action: saving a preferred range calls
 * `savePreferTimeRangeNew`.
 */
const OPERATIONS = {
  available: { add: 'addTimeRangeNew', save: 'saveTimeRangeNew', delete: 'deleteDayTimeRange' },
  preferred: {
    add: 'addPreferTimeRangeNew',
    save: 'savePreferTimeRangeNew',
    delete: 'deletePreferDayTimeRange',
  },
} as const;

/** One list of ranges in one request. */
export interface RangeList {
  request: ScheduleRequestData;
  segment: AvailabilitySegment;
}

/** Changes the ranges of a request on the portal. Each sends a copy, and resolves with the whole new request. */
@Injectable({ providedIn: 'root' })
export class RequestRanges {
  private readonly scheduling = inject(SchedulingService);
  private readonly uiTool = inject(UiTool);

  /** Whether the range does not start after its end. If it does, the user is told. */
  isInOrder(span: Span): boolean {
    if (!isStartAfterEnd(span)) return true;
    this.uiTool.warn('schedule.alertStartTimeMustLessThanEndTime');
    return false;
  }

  add(list: RangeList, range: DayTimeRange, days: readonly number[]): Promise<ScheduleRequestData> {
    // The new range travels beside the lists, which are sent without it. The days are copied
    // because the parameter is read-only.
    return this.send('add', list, { inputDayTimeRange: range, selectedDayIndexArray: [...days] });
  }

  save(list: RangeList, position: number, range: DayTimeRange): Promise<ScheduleRequestData> {
    // Position 1 in a list of three replaces the second range. A position outside the list
    // replaces nothing.
    const ranges = rangesOf(list.request, list.segment).map((one, index) =>
      index === position ? range : one,
    );
    return this.send('save', list, { [RANGE_LISTS[list.segment]]: ranges });
  }

  delete(list: RangeList, range: DayTimeRange): Promise<ScheduleRequestData> {
    // Compares by identity, so `range` must be the very object from the list; an equal copy would
    // remove nothing.
    const ranges = rangesOf(list.request, list.segment).filter((one) => one !== range);
    return this.send('delete', list, { [RANGE_LISTS[list.segment]]: ranges });
  }

  private send(
    action: 'add' | 'save' | 'delete',
    { request, segment }: RangeList,
    changes: ScheduleRequestData,
  ): Promise<ScheduleRequestData> {
    const operation = this.scheduling[OPERATIONS[segment][action]];
    // The changes come last in order to win over the request's own lists, and the caller's object
    // stays as it was.
    const sent = rangesForSending({ ...request, ...changes });
    return operation({ ...sent, credential: requestCredential() });
  }
}
