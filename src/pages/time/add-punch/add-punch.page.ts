/*
 * Collects the day, times, pay type and charge of a new punch and sends them to the portal. The
 * punch itself lives in one signal, while the charge and the two times have signals of their own
 * in the form the controls need. `add` joins them again just before sending. Choosing a day also
 * loads the pay types for that day, both when the page opens and when the user picks another one.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { formatIonDateTime, parseIonDateTime } from '@app/common/dates/control-texts';
import { formatDateWithFormat } from '@app/common/dates/display';
import { readClockTime } from '@app/common/dates/reading';
import { getTimeOnlyFormat } from '@app/common/locale-formats';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChargeFields } from '@app/components/time/charge-fields';
import {
  type AddPunchData,
  chargeOfPunch,
  isCharged,
  isSinglePunch,
  PunchPair,
  punchWithCharge,
} from '@app/domain/time/add-punch';
import { type ChargeId, keptIn } from '@app/domain/time/charge';
import { showsJobCodes } from '@app/domain/time/hours-and-pay';
import { pickedTime, pickerText } from '@app/domain/time/punch-time';
import { chosenEmployee } from '@app/domain/time/timesheet-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { TaService } from '@app/providers/time/ta.service';
import { DayField } from '../day-field';

const REQUIRED = {
  storeId: 'supervisor.ta.addPunch.Storeisrequired',
  deptId: 'supervisor.ta.addPunch.Departmentisrequired',
  jobCodeId: 'supervisor.ta.addPunch.JobCodeisrequired',
};

/** A supervisor adds a punch, or a pair of them, to an employee's day. */
@Component({
  selector: 'app-add-punch',
  imports: [
    AppForm,
    ChargeFields,
    ChoiceField,
    CommonHeader,
    DatePickerBox,
    DayField,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  templateUrl: './add-punch.page.html',
})
export class AddPunchPage {
  private readonly forms = inject(Forms);
  private readonly ta = inject(TaService);
  private readonly payTypes = new ListLoad();
  protected readonly page = currentPage('add-punch');

  protected readonly week = this.page.parameters.weeklyData;
  protected readonly employee = chosenEmployee(this.page.parameters.filterData)?.label;
  protected readonly showsJobCodes = showsJobCodes(this.week);
  protected readonly required = REQUIRED;
  /**
   * The pair is written after the spread, so the page starts with `PunchPair.Shift` whatever the
   * parameters contain.
   */
  protected readonly punch = signal<AddPunchData>({
    ...this.page.parameters.addPunchData,
    selectedPunchPair: PunchPair.Shift,
  });
  /**
   * Taken from the punch once, not computed from it. Later edits of the charge stay here until
   * `add` writes them into the punch, so code that needs the current charge must read this signal.
   */
  protected readonly charge = signal(chargeOfPunch(this.punch()));
  /**
   * The controls work with their own text format, so the times are converted here and converted
   * back in `add`. A missing time becomes an empty text.
   */
  protected readonly start = signal(controlText(this.punch().startTimeStr));
  protected readonly end = signal(controlText(this.punch().endTimeStr));
  protected readonly isSingle = computed(() => isSinglePunch(this.punch()));
  protected readonly isCharged = computed(() => isCharged(this.punch()));
  /**
   * A time in either box counts as an entry, including one that came with the parameters. A
   * changed day, pay type or charge alone doesn't.
   */
  protected readonly goBack = askBeforeBack(() => !!(this.start() || this.end()));

  constructor() {
    const { dayId } = this.page.parameters;
    // A constructor can't wait, so the loading runs on while the page appears. Comparing with
    // undefined instead of testing for truth lets a day id of 0 through.
    if (dayId !== undefined) void this.chooseDay(dayId);
  }

  protected change(change: Partial<AddPunchData>): void {
    this.punch.update((punch) => ({ ...punch, ...change }));
  }

  protected onPickerDay(picked: string): string {
    return pickerText(pickedTime(picked));
  }

  /** Selects a day. If its pay types can't be loaded, the previous day is restored. */
  protected async chooseDay(selectedDayId: ChargeId): Promise<void> {
    // Remembered before the change, as the new day is shown at once, while its pay types are still
    // loading.
    const before = this.punch().selectedDayId;
    this.change({ selectedDayId });
    const slots = {
      paramLong1: this.punch().associateId,
      paramLong2: selectedDayId,
      paramBool1: true,
    };
    const request = () => this.ta.baseQueryPayTypeItems(requestCredential(slots));
    const { reply, error } = await this.payTypes.call(request, { overlay: true });
    // Puts back the day alone, since the pay types haven't been touched yet. Without an error and
    // without a reply, the new day stays and the pay types are left as they are.
    if (error !== undefined) this.change({ selectedDayId: before });
    if (!reply) return;
    const payTypeItems = reply.payTypeList;
    // The selected pay type is read after the wait, so a change made in the meantime is respected,
    // and it is matched against the list of the new day.
    this.change({
      payTypeItems,
      selectedPayType: keptIn(payTypeItems, this.punch().selectedPayType),
    });
  }

  protected add(): Promise<boolean> {
    // The times are written over those of the punch, which still holds the ones it was opened
    // with. A single punch is sent with null as its end, even if a time was left in that box: with
    // a start and an end picked and then a switch to a single punch, only the start is sent.
    const punch = {
      ...punchWithCharge(this.punch(), this.charge()),
      startTimeStr: timeText(this.start()),
      endTimeStr: this.isSingle() ? null : timeText(this.end()),
    };
    // The credential is requested inside the function, so it is made when the request is made.
    return this.forms.send(
      () => this.ta.submitAddPunch({ ...punch, credential: requestCredential() }),
      'supervisor.ta.addPunch.toastAddPunchSuccess',
    );
  }
}

/**
 * Turns a time from the portal into the text of a picker. Null, undefined and an empty text all
 * give an empty text, which `timeText` turns into null.
 */
function controlText(time: string | null | undefined): string {
  return time ? formatIonDateTime(readClockTime(time)) : '';
}

/**
 * The way back from `controlText`: an untouched empty box gives null, not an empty text. The
 * time-only format leaves out the date that a picker's text can carry.
 */
function timeText(picked: string): string | null {
  return picked ? formatDateWithFormat(parseIonDateTime(picked), getTimeOnlyFormat()) : null;
}
