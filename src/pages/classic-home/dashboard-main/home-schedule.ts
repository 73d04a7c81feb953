import { inject, Injectable } from '@angular/core';
import { getWeekStart } from '@app/common/dates/calendar';
import type { EssScheduleData } from '@app/domain/schedule/schedule';
import { SchedulePages } from '@app/providers/schedule/schedule-pages';
import { ClassicHome } from './classic-home';

const COMING_WEEKS = 3;

export interface HomeWeeks {
  /** The first day of the first week. */
  start: Date;
  schedule: EssScheduleData;
}

/** The coming weeks of the user's schedule, for all containers that show some of it. */
@Injectable()
export class HomeSchedule {
  private readonly schedulePages = inject(SchedulePages);

  readonly weeks = inject(ClassicHome).addData(async (): Promise<HomeWeeks> => {
    const start = getWeekStart();
    const schedule = await this.schedulePages.findWeeks({
      paramBool1: true,
      paramBool2: true,
      paramBool3: false,
      paramInt2: COMING_WEEKS,
    });
    return { schedule, start };
  });
}
