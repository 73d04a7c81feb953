/*
 * Creates an adjustment for one day or for a whole week. The entries live in one signal shared
 * with `AdjustmentFields`, into which the day and the weekly box are projected. Each change of the
 * day or the period runs through `loadDay`, which fetches the matching pay types and undoes the
 * change on failure. A new pay type may in turn bring a proposed amount from the portal. Saving
 * sends the whole adjustment through `forms`.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { serverLevel } from '@app/common/server-level';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type AdjustmentData,
  MIN_LEVEL_FOR_PROPOSED_AMOUNTS,
  proposedAmount,
} from '@app/domain/time/adjustment';
import { type ChargeId, keptIn } from '@app/domain/time/charge';
import { chosenEmployee } from '@app/domain/time/timesheet-filter';
import { lastDayId } from '@app/domain/time/weekly-timesheet';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { TaService } from '@app/providers/time/ta.service';
import { AdjustmentFields } from '../adjustment-fields';
import { DayField } from '../day-field';

/** The fields that the user enters. All others depend on the day. */
const ENTERED = [
  'adjustmentCodeId',
  'hour',
  'auditReasonCodeId',
  'storeId',
  'deptId',
  'jobCodeId',
] as const;

/** A supervisor adds hours, money, units or days to an employee's day or week. */
@Component({
  selector: 'app-adjustment',
  imports: [
    AdjustmentFields,
    AppForm,
    CheckField,
    CommonHeader,
    DayField,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'timesheet.addAdjustment' | translate" />
    </ion-header>
    <ion-content>
      <h2>{{ 'supervisor.ta.Emplyoee' | translate }}: {{ employee }}</h2>
      <form appForm #form="appForm" [send]="() => save()">
        <app-adjustment-fields
          validated
          [(adjustment)]="adjustment"
          [weekId]="week.calendarId"
          (payTypeChanged)="proposeAmount()"
        >
          <app-timesheet-day-field
            [label]="'supervisor.ta.adjustment.Day' | translate"
            [week]="week"
            [dayId]="adjustment().selectDayId"
            [wholeWeek]="!!adjustment().weekly"
            [requiredText]="'supervisor.ta.adjustment.PleaseSelectDay' | translate"
            (chosen)="chooseDay($event)"
          />
          @if (!adjustment().hideWeeklyAdjustment) {
            <app-check-field
              [label]="'supervisor.ta.adjustment.Weekly' | translate"
              [value]="adjustment().weekly"
              (valueChange)="setWeekly($event)"
            />
          }
        </app-adjustment-fields>
      </form>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.cancel' | translate }}</button>
      <button class="btn submit" [attr.form]="form.id">{{ 'common.submit' | translate }}</button>
    </ion-footer>
  `,
})
export class AdjustmentPage {
  private readonly forms = inject(Forms);
  private readonly ta = inject(TaService);
  /**
   * Shared by the two lookups of this page, the pay types of a day and the proposed amount.
   */
  private readonly lookup = new ListLoad();
  protected readonly page = currentPage('adjustment');

  protected readonly week = this.page.parameters.weeklyData;
  protected readonly employee = chosenEmployee(this.page.parameters.filterData)?.label;
  /**
   * The days of the week are written after the spread, so they replace a list that came with the
   * adjustment.
   */
  protected readonly adjustment = signal<AdjustmentData>({
    ...this.page.parameters.adjustmentData,
    weekDayList: this.week.weekDayList,
  });
  /**
   * Compares values field by field, so an amount that is set back to its first value no longer
   * counts. A change of day, period or pay type alone doesn't count either, but an amount proposed
   * for a new pay type does, because it changes `hour`.
   */
  protected readonly goBack = askBeforeBack(() => {
    const opened = this.page.parameters.adjustmentData;
    const entered = this.adjustment();
    return ENTERED.some((field) => entered[field] !== opened[field]);
  });

  constructor() {
    const { dayId, adjustmentData } = this.page.parameters;
    // A weekly adjustment starts on the last day of the week and ignores `dayId`. Otherwise
    // `weekly` is set to false, so that a missing value becomes a definite one, and the given day
    // is loaded. Without a day, no pay types are loaded until the user picks one.
    if (adjustmentData.weekly) void this.setWeekly(true);
    else this.change({ weekly: false });
    if (!adjustmentData.weekly && dayId !== undefined) void this.loadDay({ selectDayId: dayId });
  }

  protected async chooseDay(selectDayId: ChargeId): Promise<void> {
    // Picking the selected day again would only repeat the request.
    if (!isSameValue(selectDayId, this.adjustment().selectDayId))
      await this.loadDay({ selectDayId });
  }

  /** Switches between an adjustment for the day and one for the week, which is stored on the last day of the week. */
  protected setWeekly(weekly: boolean): Promise<void> {
    // Switching to the week replaces the selected day, and switching back doesn't recall it. In a
    // week with the day ids 1 to 7 and day 3 selected, weekly selects 7, and turning it off leaves
    // 7 selected.
    const selectDayId = weekly ? lastDayId(this.week) : this.adjustment().selectDayId;
    return this.loadDay({ weekly, selectDayId });
  }

  protected async proposeAmount(): Promise<void> {
    // Below this level the portal isn't asked, and the amount stays as the user left it.
    if (serverLevel() < MIN_LEVEL_FOR_PROPOSED_AMOUNTS) return;
    const request = () =>
      this.ta.initAdjustmentHourByPayType({
        ...this.adjustment(),
        credential: requestCredential(),
      });
    const { ok, reply } = await this.lookup.call(request, { overlay: true });
    // Overwrites an amount that was typed before the pay type was chosen. If the lookup fails, the
    // typed amount stays.
    if (ok) this.change({ hour: proposedAmount(reply) });
  }

  protected save(): Promise<boolean> {
    // The last day of the week is used when the page was opened without a day. The day selected on
    // the page travels inside the adjustment itself.
    const slots = {
      paramBool1: false,
      paramLong2: this.page.parameters.dayId ?? lastDayId(this.week),
    };
    // A missing amount, null or undefined, is sent as 0; any other value goes out as it is. The
    // copy keeps the 0 out of the form, so the field stays empty if sending fails.
    const adjustment = { ...this.adjustment(), hour: this.adjustment().hour ?? 0 };
    return this.forms.send(
      () => this.ta.saveNewAdjustment({ ...adjustment, credential: requestCredential(slots) }),
      'supervisor.ta.toastSaveSuccess',
    );
  }

  /** Loads a day. If its pay types can't be loaded, the previous day is restored. */
  private async loadDay(choice: Pick<AdjustmentData, 'weekly' | 'selectDayId'>): Promise<void> {
    // Both values are remembered, because `setWeekly` changes them together. If switching from day
    // 3 to the whole week fails, the box is cleared and day 3 is selected again.
    const { weekly, selectDayId } = this.adjustment();
    // Applied before the request, so the page shows the choice at once. A choice without `weekly`,
    // as from `chooseDay`, leaves the period unchanged.
    this.change(choice);
    const slots = {
      paramLong1: this.adjustment().associateId,
      paramLong2: choice.selectDayId,
      paramBool1: false,
    };
    const request = () => this.ta.baseQueryPayTypeItems(requestCredential(slots));
    const { reply, error } = await this.lookup.call(request, { overlay: true });
    if (error !== undefined) this.change({ weekly, selectDayId });
    // Without a reply there is no new list, so the old pay types stay.
    if (!reply) return;
    const { payTypeList } = reply;
    // The pay type is read after the wait and matched against the new list. This bypasses
    // `choosePayType` in the fields, so even a changed pay type doesn't ask for a new amount here.
    this.change({ payTypeList, payTypeId: keptIn(payTypeList, this.adjustment().payTypeId) });
  }

  private change(change: Partial<AdjustmentData>): void {
    this.adjustment.update((adjustment) => ({ ...adjustment, ...change }));
  }
}
