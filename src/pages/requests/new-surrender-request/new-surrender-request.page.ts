/*
 * Lets the user surrender a whole shift or a part of it, and sends this after a confirmation. The
 * record signal holds the request, while the chosen part lives in signals of its own; the computed
 * values merge the two into the times, the duration and the error text. Choosing a pay type asks
 * the portal for a new record and puts the old one back if that fails. Submitting asks the user
 * first, then sends, and closes the page only after success. Leaving is checked by comparing the
 * present content with the content at the start.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronDownOutline, chevronUpOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ShiftSegments } from '@app/components/requests/shift-segments';
import { ShiftConfirmSheet } from '@app/components/schedule/shift-confirm.sheet';
import { WeekTimeField } from '@app/components/schedule/week-time-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ChoiceValue } from '@app/domain/requests/request-form';
import { hasPayType, isPartOf, type SurrenderRequestData } from '@app/domain/requests/surrender';
import { timePart } from '@app/domain/schedule/bid';
import { getShiftDuration, timesForSending } from '@app/domain/schedule/quarter-hours';
import { timeRange } from '@app/domain/schedule/shift-lines';
import { spanText } from '@app/domain/schedule/span-text';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
import { quartersBetween, weekTimeOf } from '@app/domain/schedule/week-time';
import type { Credential } from '@app/domain/session/credential';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe, TimeOnlyFormatPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { RequestsService } from '@app/providers/requests/requests.service';
import { ConfirmedSend } from '@app/providers/schedule/confirmed-send';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Gives up one of the user's own shifts, or a part of it. */
@Component({
  selector: 'app-new-surrender-request',
  imports: [
    AmPmStrPipe,
    AppForm,
    CheckField,
    ChoiceField,
    CommonHeader,
    CustomField,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ShiftSegments,
    TextField,
    TimeOnlyFormatPipe,
    TranslatePipe,
    WeekTimeField,
  ],
  templateUrl: './new-surrender-request.page.html',
})
export class NewSurrenderRequestPage {
  private readonly confirmed = inject(ConfirmedSend);
  private readonly portal = inject(Portal);
  private readonly requests = inject(RequestsService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('new-surrender-request');
  protected readonly word = surrenderWord();
  protected readonly showReason = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);
  /** The fields write into this record; a new pay type replaces it. */
  protected readonly record = signal(this.page.parameters.mcsRequestData);
  /**
   * Read once, before any change, so the limits of the shift stay fixed when a pay type replaces
   * the record. It must stand below the record field, which it reads while the class is being set
   * up.
   */
  private readonly whole = {
    startOffsetTool: this.record().startOffsetTool,
    endOffsetTool: this.record().endOffsetTool,
  };
  /**
   * Falls back to an empty object, so that reading a property of a missing request gives undefined
   * instead of throwing.
   */
  protected readonly shift = computed(() => this.record().surrenderRequest ?? {});
  protected readonly isPartial = signal(false);
  /**
   * The part starts out as the whole shift. Switching to a partial surrender without touching the
   * times therefore changes nothing in what is given.
   */
  protected readonly start = signal(this.record().startOffsetTool);
  protected readonly end = signal(this.record().endOffsetTool);
  /** What is surrendered: the chosen part, or the whole shift as the portal sent it. */
  private readonly given = computed(() =>
    this.isPartial() ? { startOffsetTool: this.start(), endOffsetTool: this.end() } : this.whole,
  );
  /**
   * Uses the time strings of the request rather than the offsets, so the shift reads the same here
   * and in the error text below.
   */
  private readonly wholeTime = computed(() => {
    const { surrenderStartTimeStr: start, surrenderEndTimeStr: end } = this.shift();
    return timeRange(timePart(start), timePart(end));
  });
  /**
   * An empty text means no error. The whole shift is compared with itself unless a part is chosen,
   * so the message concerns the user's own start and end.
   */
  protected readonly partError = computed(() =>
    isPartOf(this.whole, this.given())
      ? ''
      : text('schedule.notWithinShift', { time: this.wholeTime() }),
  );
  /**
   * The whole shift is worded from its time strings; a part has no such strings, so its text is
   * made from the quarters of the chosen start and end.
   */
  protected readonly time = computed(() => {
    if (!this.isPartial()) return this.wholeTime();
    const [start, end] = [this.start(), this.end()].map((time) => weekTimeOf(time).quarters);
    return spanText({ start, end });
  });
  /**
   * Stays empty while the part is outside the shift, so no length appears beside the error. The
   * length is measured from zero because the distance alone matters: a part of 12 quarters is
   * passed on as the span from 0 to 12.
   */
  protected readonly duration = computed(() => {
    if (this.partError()) return '';
    const { startOffsetTool, endOffsetTool } = this.given();
    return getShiftDuration(0, quartersBetween(startOffsetTool, endOffsetTool));
  });
  /**
   * Has to come after the record and the signals of the part, because content() reads them at
   * once. Moved above them, it would fail during construction.
   */
  private readonly begun = this.content();
  protected readonly goBack = askBeforeBack(() => this.content() !== this.begun);
  protected readonly showsJobs = signal(false);
  /** Whether the shown text is acknowledged. Another pay type can bring another text. */
  protected readonly isAcknowledged = linkedSignal({
    // The user's tick is an ordinary write to this signal; a change of the text discards it and
    // starts again from false.
    source: () => this.record().acknowledgeMsg,
    computation: () => false,
  });

  constructor() {
    addIcons({ chevronDownOutline, chevronUpOutline });
  }

  /** The portal's reply brings what goes with the pay type, an acknowledgement for example. */
  protected async choosePayType(payTypeId: ChoiceValue | undefined): Promise<void> {
    // Kept so that a failed call can restore the former pay type together with everything that
    // belonged to it.
    const before = this.record();
    // Copies the record and its request instead of changing them, which leaves the earlier record
    // intact for the way back and gives the signal a new object to announce.
    const chosen = { ...before, surrenderRequest: { ...this.shift(), payTypeId } };
    // Set before the call, so the choice shows at once while the reply is still on its way.
    this.record.set(chosen);
    const { ok, reply } = await this.portal.call(() =>
      this.requests.afterSurrenderRequestChangedSelectedPayType({
        ...chosen,
        credential: this.credential(),
      }),
    );
    // A successful reply replaces the whole record, not just the pay type, since other values can
    // depend on it.
    this.record.set(ok ? reply : before);
  }

  /**
   * An arrow function in a field keeps its `this` when it is handed over as a plain function.
   */
  protected readonly submit = async (): Promise<void> => {
    const heading = text('schedule.surrenderShift', { word: this.word });
    const isConfirmed = await this.sheets.open(ShiftConfirmSheet, {
      heading,
      question: text('schedule.sendToSupervisor', { request: heading }),
      day: this.shift().startDate ?? '',
      time: this.time(),
    });
    // Without a yes nothing has been sent or changed, so the user is simply back on the form.
    if (!isConfirmed) return;
    // The given times are spread after the record and override its offsets, which is how a chosen
    // part gets into the request. The benefit balance check is asked for only if the shift has a
    // pay type.
    const record: SurrenderRequestData = {
      ...timesForSending({ ...this.record(), ...this.given() }),
      checkBenefitBalance: hasPayType(this.shift()),
      credential: this.credential(),
    };
    // Passed on without its service object, so this operation has to work without a `this` from
    // the call.
    const save = this.requests.saveCreateNewSurrenderRequest;
    // A false result leaves the page open with the entries in place, and no success text appears.
    if (!(await this.confirmed.send(save, record, { checkBenefitBalance: false }))) return;
    this.uiTool.toast('schedule.newSurrenderRequest.toastSurrendersavedsuccess');
    await this.page.close();
  };

  /**
   * Joins the record with the given times, because the part is not written into the record.
   * Choosing a part counts as a change only once its start or end differs from the whole shift.
   */
  private content(): string {
    return JSON.stringify({ ...this.record(), ...this.given() });
  }

  private credential(): Credential {
    return requestCredential(this.page.parameters.slots);
  }
}
