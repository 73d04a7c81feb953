import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { getWeekStart } from '@app/common/dates/calendar';
import { formatIonDate } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import type { EssHomeData } from '@app/domain/schedule/ess-home';
import type { ScheduleFilterConditions } from '@app/domain/schedule/my-week';
import type { BidPost, EssScheduleData } from '@app/domain/schedule/schedule';
import type { ShiftDisplay } from '@app/domain/schedule/shift-lines';
import type { Credential } from '@app/domain/session/credential';
import { Pages } from '@app/providers/navigation/pages';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { SchedulingService } from './scheduling.service';

type ScheduleList = Exclude<keyof ScheduleFilterConditions, 'selectedDate'>;

/** What the pages and cards of an associate's schedule share: their first requests, and the ways between them. */
@Injectable({ providedIn: 'root' })
export class SchedulePages {
  private readonly appData = inject(AppDataService);
  private readonly pages = inject(Pages);
  private readonly scheduling = inject(SchedulingService);

  display(): ShiftDisplay {
    return {
      level: this.appData.serverLevel(),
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

  /** The schedule with one of its lists. */
  openThisWeek(list: ScheduleList): Promise<unknown> {
    return this.openWeekOf(new Date(), list);
  }

  openWeekOf(day: Date, list: ScheduleList): Promise<unknown> {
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
          paramString2: formatDateTime(getWeekStart(day)),
        }),
      (scheduleData) => ({
        scheduleData,
        filterConditions: { ...shown, selectedDate: formatIonDate(day) },
      }),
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
