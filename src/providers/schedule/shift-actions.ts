import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { requestCredential } from '@app/common/credential';
import { formatDateTime } from '@app/common/dates/display';
import type { MergedShift } from '@app/domain/schedule/merged-shifts';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
import type { Credential } from '@app/domain/session/credential';
import { hasPage } from '@app/providers/navigation/has-page';
import { type PageName, Pages } from '@app/providers/navigation/pages';
import { RequestsService } from '@app/providers/requests/requests.service';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';
import { SchedulingService } from './scheduling.service';

/** What can be done with a shift of one's schedule. Only what has a page is offered. */
@Injectable({ providedIn: 'root' })
export class ShiftActions {
  private readonly pages = inject(Pages);
  private readonly requests = inject(RequestsService);
  private readonly router = inject(Router);
  private readonly scheduling = inject(SchedulingService);

  canOpen(shift: MergedShift): boolean {
    return !!shift.masterScheduleGroupId && hasPage(this.router, 'schedule-detail');
  }

  async goToMaster(shift: MergedShift, day: Date): Promise<void> {
    const credential = { ...credentialFor(shift), paramString2: formatDateTime(day) };
    await this.pages.loadAndOpen(
      'schedule-detail',
      () => this.scheduling.findMasterScheduleDetail(credential),
      (msRequestData) => ({
        msRequestData,
        costHourStr: shift.durationStr,
        costDollar: shift.costDollar,
        scheduleDetail: shift,
      }),
    );
  }

  /** Swap, replace and surrender, as far as the portal allows them. */
  requestsFor(shift: MergedShift): MenuAction[] {
    if (shift.isShared || !shift.masterScheduleGroupId) return [];
    const all: [boolean | undefined, PageName, string, () => unknown][] = [
      [
        shift.canSwapMasterBySelf,
        'master-swap',
        'schedule.scheduleDetailsOfMaster.Swap',
        () => this.swap(shift),
      ],
      [
        shift.canReplaceMasterBySelf,
        'master-replace',
        'schedule.scheduleDetailsOfMaster.Replace',
        () => this.replace(shift),
      ],
      [
        shift.canSurrenderMasterSelf,
        'new-surrender-request',
        surrenderWord(),
        () => this.surrender(shift),
      ],
    ];
    return all
      .filter(([isAllowed, page]) => isAllowed && hasPage(this.router, page))
      .map(([, , label, run]) => ({ label, run }));
  }

  private swap(shift: MergedShift): Promise<unknown> {
    return this.pages.loadAndOpen(
      'master-swap',
      async () => ({
        scheduleData: await this.scheduling.findMasterScheduleDetail(credentialFor(shift)),
        msRequestData: await this.requests.getAllSwapSchedule4Request(credentialFor(shift)),
      }),
      (records) => ({ ...records, scheduleDetail: shift }),
    );
  }

  private replace(shift: MergedShift): Promise<unknown> {
    return this.pages.loadAndOpen(
      'master-replace',
      () => this.requests.enterCreateNewReplaceRequestForMaster(credentialFor(shift)),
      (msRequestData) => ({ msRequestData, isMaster: true }),
    );
  }

  private surrender(shift: MergedShift): Promise<unknown> {
    return this.pages.loadAndOpen(
      'new-surrender-request',
      () => this.requests.enterCreateNewSurrenderRequest(credentialFor(shift)),
      (mcsRequestData) => ({ mcsRequestData }),
    );
  }
}

function credentialFor({ masterScheduleGroupId }: MergedShift): Credential {
  return requestCredential({ paramLong1: masterScheduleGroupId, paramLong2: null });
}
