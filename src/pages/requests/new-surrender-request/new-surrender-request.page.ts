import { Component, computed, inject, signal } from '@angular/core';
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
import { TextField } from '@app/components/controls/form-field/text-field';
import { IonFooter, IonHeader } from '@app/components/controls/page-bars';
import { ShiftSegments } from '@app/components/requests/shift-segments';
import { ShiftConfirmSheet } from '@app/components/schedule/shift-confirm.sheet';
import { WeekTimeField } from '@app/components/schedule/week-time-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { hasPayType, type SurrenderRequestData } from '@app/domain/requests/surrender';
import { timePart } from '@app/domain/schedule/bid';
import { getShiftDuration, timesForSending } from '@app/domain/schedule/quarter-hours';
import { timeRange } from '@app/domain/schedule/shift-lines';
import { surrenderWord } from '@app/domain/schedule/surrender-word';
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

/** Gives up one of the user's own shifts. */
@Component({
  selector: 'app-new-surrender-request',
  imports: [
    AmPmStrPipe,
    AppForm,
    CheckField,
    ChoiceField,
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    IonFooter,
    IonHeader,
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

  protected readonly page = currentPage('new-surrender-request');
  protected readonly word = surrenderWord();
  protected readonly showReason = inject(AppDataService).getBoolean('SHOW_REQUEST_REASON', true);
  /** The fields write into this record; a new pay type replaces it. */
  protected readonly record = signal(this.page.parameters.mcsRequestData);
  private readonly begun = JSON.stringify(this.record());
  protected readonly goBack = askBeforeBack(() => JSON.stringify(this.record()) !== this.begun);
  protected readonly shift = computed(() => this.record().surrenderRequest ?? {});
  protected readonly time = computed(() => {
    const { surrenderStartTimeStr: start, surrenderEndTimeStr: end } = this.shift();
    return timeRange(timePart(start), timePart(end));
  });
  protected readonly duration = computed(() =>
    getShiftDuration(this.record().startOffsetTool?.offset, this.record().endOffsetTool?.offset),
  );
  protected readonly showsJobs = signal(false);
  protected readonly showsTimes = signal(false);
  protected readonly isAcknowledged = signal(false);

  constructor() {
    addIcons({ chevronDownOutline, chevronUpOutline });
  }

  protected async changePayType(): Promise<void> {
    const record = { ...this.record(), credential: requestCredential() };
    const { ok, reply } = await this.portal.call(() =>
      this.requests.afterSurrenderRequestChangedSelectedPayType(record),
    );
    if (ok) this.record.set(reply);
  }

  protected readonly submit = async (): Promise<void> => {
    const heading = text('schedule.surrenderShift', { word: this.word });
    const isConfirmed = await this.sheets.open(ShiftConfirmSheet, {
      heading,
      question: text('schedule.sendToSupervisor', { request: heading }),
      day: this.shift().startDate ?? '',
      time: this.time(),
    });
    if (!isConfirmed) return;
    const record: SurrenderRequestData = {
      ...timesForSending(this.record()),
      checkBenefitBalance: hasPayType(this.shift()),
      credential: requestCredential(),
    };
    const save = this.requests.saveCreateNewSurrenderRequest;
    if (!(await this.confirmed.send(save, record, { checkBenefitBalance: false }))) return;
    this.uiTool.toast('schedule.newSurrenderRequest.toastSurrendersavedsuccess');
    await this.page.close();
  };
}
