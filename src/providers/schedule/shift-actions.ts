import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { formatDateTime } from '@app/common/dates/display';
import type { ShiftSlots } from '@app/domain/master-schedule/master-shift';
import type { OwnShiftDetail } from '@app/domain/master-schedule/shift-requests';
import type { MergedShift } from '@app/domain/schedule/merged-shifts';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
import { Pages } from '@app/providers/navigation/pages';
import { RequestsService } from '@app/providers/requests/requests.service';
import type { MenuAction } from '@app/providers/ui/action-menu.sheet';
import { SchedulingService } from './scheduling.service';

type ShiftId = MergedShift['masterScheduleGroupId'];

/** What can be done with a shift of one's schedule. */
@Injectable({ providedIn: 'root' })
export class ShiftActions {
  private readonly pages = inject(Pages);
  private readonly requests = inject(RequestsService);
  private readonly scheduling = inject(SchedulingService);

  canOpen(shift: MergedShift): boolean {
    return !!shift.masterScheduleGroupId;
  }

  async goToMaster(shift: MergedShift, day: Date): Promise<void> {
    const credential = requestCredential({
      ...slotsOf(shift.masterScheduleGroupId),
      paramString2: formatDateTime(day),
    });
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
    const all: [boolean | undefined, string, () => unknown][] = [
      [shift.canSwapMasterBySelf, 'schedule.scheduleDetailsOfMaster.Swap', () => this.swap(shift)],
      [
        shift.canReplaceMasterBySelf,
        'schedule.scheduleDetailsOfMaster.Replace',
        () => this.replace(shift.masterScheduleGroupId),
      ],
      [
        shift.canSurrenderMasterSelf,
        surrenderWord(),
        () => this.surrender(shift.masterScheduleGroupId),
      ],
    ];
    return all.filter(([isAllowed]) => isAllowed).map(([, label, run]) => ({ label, run }));
  }

  /** Loads the shift too, unless the caller has it. */
  swap(shift: MergedShift, known?: OwnShiftDetail): Promise<unknown> {
    const slots = slotsOf(shift.masterScheduleGroupId);
    const credential = requestCredential(slots);
    return this.pages.loadAndOpen(
      'master-swap',
      async () => ({
        scheduleData: known ?? (await this.scheduling.findMasterScheduleDetail(credential)),
        msRequestData: await this.requests.getAllSwapSchedule4Request(credential),
      }),
      (records) => ({ ...records, scheduleDetail: shift, slots }),
    );
  }

  replace(shiftId: ShiftId): Promise<unknown> {
    const slots = slotsOf(shiftId);
    return this.pages.loadAndOpen(
      'master-replace',
      () => this.requests.enterCreateNewReplaceRequestForMaster(requestCredential(slots)),
      (msRequestData) => ({ msRequestData, isMaster: true, slots }),
    );
  }

  /** Loads the form by the id of the part. The request is sent with the shift's id, and its record names the part. */
  replacePart(partId: ShiftId, shiftId: ShiftId): Promise<unknown> {
    const credential = requestCredential(slotsOf(partId));
    return this.pages.loadAndOpen(
      'master-replace',
      () => this.requests.enterCreateNewReplaceRequestForTransition(credential),
      (msRequestData) => ({ msRequestData, isMaster: false, slots: slotsOf(shiftId) }),
    );
  }

  /** A shift or a part of one. */
  surrender(id: ShiftId): Promise<unknown> {
    const slots = slotsOf(id);
    return this.pages.loadAndOpen(
      'new-surrender-request',
      () => this.requests.enterCreateNewSurrenderRequest(requestCredential(slots)),
      (mcsRequestData) => ({ mcsRequestData, slots }),
    );
  }
}

function slotsOf(id: ShiftId): ShiftSlots {
  return { paramLong1: id ?? null, paramLong2: null };
}
