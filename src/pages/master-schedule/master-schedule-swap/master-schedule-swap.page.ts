/*
 * Lets a supervisor pick a colleague's shift to exchange for this one, allow the violations on
 * both sides, and save the swap. The `swap` signal holds the whole record, including the chosen
 * shift and the two violation lists. Choosing a shift sends a provisional record to the portal,
 * and it replaces `swap` once the check of the rules has succeeded. The violation lists are hidden
 * while the choice and the last loaded shift differ. `submit` reads from `swap`, asks for
 * confirmation and answers true to the opener.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ViolationList } from '@app/components/management/violation-list';
import { ShiftExchangeSheet } from '@app/components/requests/shift-exchange.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  findOwned,
  ownersOf,
  partyOf,
  type SwapData,
  withSwapShift,
} from '@app/domain/master-schedule/shift-swap';
import { needsAction } from '@app/domain/master-schedule/violation';
import { datePart, timePart } from '@app/domain/schedule/bid';
import { rangeText } from '@app/domain/schedule/shift-lines';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MasterScheduleService } from '@app/providers/master-schedule/master-schedule.service';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';
import { Load, Portal } from '@app/providers/portal/portal';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ShiftChooser } from '../shift-chooser';

/** A supervisor exchanges the shifts of two associates. */
@Component({
  selector: 'app-master-schedule-swap',
  imports: [
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    ShiftChooser,
    TranslatePipe,
    ViolationList,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.masterScheduleSwap.title' | translate" />
      <ion-toolbar>
        <p class="fact">
          <b class="figure">{{ rangeText(times) }}</b>
          <span>
            {{ day | dateweekwithoutyear }}
            <small>{{ swap().associateName }}</small>
          </span>
        </p>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-shift-chooser
        [owners]="owners()"
        [value]="shiftId.value()"
        (valueChange)="choose($event)"
      >
        <ng-template>
          <section [hidden]="shiftId.value() !== shiftId.loaded()">
            <app-violation-list
              [heading]="'supervisor.masterScheduleSwap.Violation' | translate"
              [hasBox]="needsAction"
              [violations]="swap().mViolationListFrom"
              (violationsChange)="change({ mViolationListFrom: $event })"
            />
            <app-violation-list
              [heading]="'supervisor.masterScheduleSwap.ViolationSwap' | translate"
              [hasBox]="needsAction"
              [violations]="swap().mViolationListTo"
              (violationsChange)="change({ mViolationListTo: $event })"
            />
          </section>
        </ng-template>
      </app-shift-chooser>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.back' | translate }}</button>
      <button class="btn submit" (click)="submit()">
        {{ 'schedule.scheduleDetailsOfMaster.Swap' | translate }}
      </button>
    </ion-footer>
  `,
})
export class MasterScheduleSwapPage {
  private readonly forms = inject(Forms);
  private readonly masterSchedule = inject(MasterScheduleService);
  private readonly portal = inject(Portal);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);
  /**
   * Passed to each check that `choose` starts, so all of them share one load.
   */
  private readonly checks = new Load();

  private readonly page = currentPage('master-schedule-swap');
  /**
   * The object that `goBack` compares with. Each edit puts a new object into `swap`, so the two
   * are the same until something changes.
   */
  private readonly opened = this.page.parameters.msRequestData;
  protected readonly swap = signal(this.opened);
  protected readonly goBack = askBeforeBack(() => this.swap() !== this.opened);
  /** The id of the colleague's shift. It changes once the portal has told which rules the swap would break. */
  protected readonly shiftId = new LoadedChoice(this.opened.swapMasterScheduleId);
  /**
   * The day and the times are read once from the opened record. They describe the shift given
   * away, which stays the same whatever colleague is chosen.
   */
  protected readonly day = datePart(this.swap().originalStartTimeStr);
  protected readonly times = [this.swap().originalStartTimeStr, this.swap().originalEndTimeStr]
    .map(timePart)
    .join(' - ');
  /**
   * Derived from `swap`, so the chooser gets a new list after each change to the record.
   */
  protected readonly owners = computed(() => ownersOf(this.swap()));
  protected readonly needsAction = needsAction;
  protected readonly rangeText = rangeText;

  /**
   * Merges the given fields into the record. The template uses it for the two violation lists,
   * each of which replaces its own field and leaves the other alone.
   */
  protected change(change: Partial<SwapData>): void {
    this.swap.update((swap) => ({ ...swap, ...change }));
  }

  /**
   * Prepares a record with the new shift, has the portal check it, and stores it together with the
   * violations found. Until then `swap` keeps the former shift.
   */
  protected async choose(shiftId: number | null | undefined): Promise<void> {
    // An emptied choice is ignored, and the shift chosen before remains.
    if (shiftId == null) return;
    // The violations on screen, and any allowances in them, belong to the former pair of shifts,
    // so the new pair is sent with empty lists.
    const none = { mViolationListFrom: [], mViolationListTo: [] };
    // The empty lists stand last in the spread, so they override the ones copied from the current
    // record.
    const swap = { ...withSwapShift(this.swap(), shiftId), ...none };
    // The callback tells `shiftId` by true or false whether the new shift was checked
    // successfully.
    await this.shiftId.choose(shiftId, async () => {
      const { ok, reply } = await this.portal.call(
        () => this.masterSchedule.getMasterSwapViolation(this.outgoing(swap)),
        { load: this.checks },
      );
      // After a failed call `swap` is left as it was, so its shift and its violations still belong
      // together.
      if (!ok) return false;
      const { mViolationListFrom, mViolationListTo } = reply;
      // Sets the shift and its violations in one step, so the page doesn't show one with the
      // other's rules. Just the two lists are taken from the reply; the other fields come from the
      // record that was sent.
      this.swap.set({ ...swap, mViolationListFrom, mViolationListTo });
      return true;
    });
  }

  /**
   * Warns separately if there is nobody to swap with and if no shift is chosen. After that it asks
   * for confirmation and sends.
   */
  protected async submit(): Promise<void> {
    if (!this.owners().length)
      return this.uiTool.warn('supervisor.masterScheduleSwap.SelectEmplyoee');
    // The id comes from `swap` and not from `shiftId`, because `swap` takes over a shift after its
    // check. If shift 7 is stored and the check of shift 9 fails, the id is still 7.
    const { associateName: name = '', swapMasterScheduleId } = this.swap();
    const chosen = findOwned(this.owners(), swapMasterScheduleId);
    // The id must belong to one of the owners, because the sheet describes the other party from
    // the shift found here.
    if (!chosen) return this.uiTool.warn('supervisor.masterScheduleSwap.SelectSchedule');
    const isConfirmed = await this.sheets.open(ShiftExchangeSheet, {
      kind: 'Swap',
      question: 'supervisor.masterScheduleSwap.question',
      cancelText: 'common.cancel',
      from: { name, day: this.day, times: this.times },
      to: partyOf(chosen),
    });
    if (!isConfirmed) return;
    // The record is read when the callback runs and includes the violations allowed on both sides.
    // Once the swap is saved, the true answer makes the details page close.
    await this.forms.send(
      () => this.masterSchedule.saveSwapMasterSchedule(this.outgoing()),
      'supervisor.masterScheduleSwap.SwapSucc',
      { close: () => this.page.answer(true) },
    );
  }

  /**
   * `choose` passes its provisional record, while `submit` relies on the default, the stored one.
   * The credential is added to a copy, so `swap` and the comparison in `goBack` aren't affected.
   */
  private outgoing(swap = this.swap()): SwapData {
    return { ...swap, credential: requestCredential(this.page.parameters.slots) };
  }
}
