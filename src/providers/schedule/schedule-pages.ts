import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { addDayToDate, getWeekStart } from '@app/common/dates/calendar';
import { formatIonDate } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import { serverLevel } from '@app/common/server-level';
import type { EssHomeData } from '@app/domain/schedule/ess-home';
import type { ScheduleFilterConditions } from '@app/domain/schedule/my-week';
import { fromWeek, weeksToOpenShift } from '@app/domain/schedule/open-shift-days';
import type { BidPost, EssScheduleData } from '@app/domain/schedule/schedule';
import type { ShiftDisplay } from '@app/domain/schedule/shift-lines';
import type { Credential } from '@app/domain/session/credential';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { SchedulingService } from './scheduling.service';

type ScheduleList = Exclude<keyof ScheduleFilterConditions, 'selectedDate'>;

/** How far ahead open shifts are looked for. */
const LATER_WEEKS = 3;

/** What the pages and cards of an associate's schedule share: their first requests, and the ways between them. */
@Injectable({ providedIn: 'root' })
export class SchedulePages {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly scheduling = inject(SchedulingService);

  display(): ShiftDisplay {
    return {
      level: serverLevel(),
      orgType: this.appData.getNumber('SCHEDULE_ORG_DISPLAY_TYPE', 1),
      showDollars: appState.SHOW_DOLLARS,
    };
  }

  /** The current week, unless the slots name another or more of them. */
  findWeeks(slots: Partial<Credential>): Promise<EssScheduleData> {
    const thisWeek = { paramInt1: 0, paramInt2: 0, paramString2: formatDateTime(getWeekStart()) };
    return this.scheduling.findScheduleDataMultipleWeeks(
      requestCredential({ ...thisWeek, ...slots }),
    );
  }

  findEssHome(): Promise<EssHomeData> {
    const paramString2 = formatDateTime(new Date());
    return this.scheduling.enterMobileEssData(
      requestCredential({ paramInt1: 1, paramLong1: 1, paramString2 }),
    );
  }

  /** Opens this week's schedule with one of its lists. */
  openThisWeek(list: Exclude<ScheduleList, 'showBulletinList'>): Promise<unknown> {
    return this.openWeekOf(new Date(), list);
  }

  /** Opens the open shifts of the first week that has some: most are posted for later weeks. */
  openAvailable(): Promise<unknown> {
    return this.openWeekOf(new Date(), 'showBulletinList', LATER_WEEKS);
  }

  /** Opens the week of this day. If it has no open shift, one of the next `laterWeeks` may take its place. */
  openWeekOf(day: Date, list: ScheduleList, laterWeeks = 0): Promise<unknown> {
    const shown = {
      showScheduleList: list === 'showScheduleList',
      showBulletinList: list === 'showBulletinList',
      showSharedList: list === 'showSharedList',
    };
    return this.pages.loadAndOpen(
      'schedule',
      () =>
        this.findWeeks({
          paramBool1: shown.showScheduleList,
          paramBool2: shown.showBulletinList,
          paramBool3: shown.showSharedList,
          paramInt2: laterWeeks,
          paramString2: formatDateTime(getWeekStart(day)),
        }),
      (reply) => {
        const week = weeksToOpenShift(reply);
        const selectedDate = formatIonDate(addDayToDate(day, 7 * week));
        return {
          scheduleData: fromWeek(reply, week),
          filterConditions: { ...shown, selectedDate },
        };
      },
    );
  }

  async openBid({ bidPostId }: Pick<BidPost, 'bidPostId'>): Promise<void> {
    if (!bidPostId) return;
    await this.pages.loadAndOpen(
      'schedule-bid-request',
      () => this.scheduling.enterShowBidPostDetail(requestCredential({ paramLong1: bidPostId })),
      (mbScheduleDetail) => ({ mbScheduleDetail }),
    );
  }
}
