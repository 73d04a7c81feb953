/*
 * Lets the user pick a colleague from the people that came with the request, confirm the exchange
 * on a sheet and send the request. The shift and the candidates arrive as page parameters, so the
 * page loads nothing itself. The chosen id lives in one signal, which the picker writes and both
 * footer buttons read: `goBack` to see whether something has changed, `submit` to find the
 * colleague. A flag in the parameters decides which of two service methods saves the request.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { getItemsByIds } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { PersonPicker } from '@app/components/master-schedule/person-picker';
import { ShiftExchangeSheet } from '@app/components/requests/shift-exchange.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { timePart } from '@app/domain/schedule/bid';
import { timeRange } from '@app/domain/schedule/shift-lines';
import type { Choice } from '@app/domain/session/choice';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The user asks a colleague to take a shift, or a part of one. */
@Component({
  selector: 'app-master-replace',
  imports: [
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    PersonPicker,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.masterScheduleReplacer.title' | translate" />
      <ion-toolbar>
        <p class="fact">
          <b class="figure">{{ time }}</b>
          <span>{{ request.startStr | dateweekwithoutyear }}</span>
        </p>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <h2>{{ 'additionalTranslation.SelectEmployee' | translate }}</h2>
      <app-person-picker
        search
        [label]="'additionalTranslation.SelectEmployee' | translate"
        [people]="people"
        [(value)]="chosen"
      />
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.back' | translate }}</button>
      <button class="btn primary" (click)="submit()">{{ 'common.next' | translate }}</button>
    </ion-footer>
  `,
})
export class MasterReplacePage {
  private readonly forms = inject(Forms);
  private readonly requests = inject(RequestsService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('master-replace');
  protected readonly request = this.page.parameters.msRequestData;
  protected readonly time = timeRange(
    timePart(this.request.startStr),
    timePart(this.request.endStr),
  );
  /**
   * A request without associates gives an empty list. No colleague can then be found, and `submit`
   * stops at its warning.
   */
  protected readonly people = this.request.associateItems ?? [];
  /**
   * Starts with the person already named in the request, if there is one.
   */
  protected readonly chosen = signal<Choice['value'] | null | undefined>(this.request.hrId);
  /**
   * Compares ids, so choosing somebody else and then the first person again counts as unchanged.
   */
  protected readonly goBack = askBeforeBack(() => this.chosen() !== this.request.hrId);

  /**
   * Runs in a fixed order: find the colleague, let the user confirm, then send. Leaving at either
   * of the first two steps sends nothing and keeps the choice.
   */
  protected async submit(): Promise<void> {
    // The id is looked up among the offered people, so a preset `hrId` that isn't in the list
    // counts as no choice.
    const [colleague] = getItemsByIds(this.people, this.chosen());
    if (!colleague) return this.uiTool.warn('schedule.alertPleaseSelectOneEmployee');
    const { startStr: day, endStr } = this.request;
    // Time parts of 09:00 and 17:00 give "09:00 - 17:00".
    const times = `${timePart(day)} - ${timePart(endStr)}`;
    const from = { name: appState.userInfo?.associateName ?? '', day, times };
    const to = { name: colleague.label };
    if (!(await this.sheets.open(ShiftExchangeSheet, { kind: 'Replace', from, to }))) return;

    // The method is picked here and called later without its service in front, so both methods
    // have to work without `this`.
    const save = this.page.parameters.isMaster
      ? this.requests.saveCreateNewReplaceRequestForMaster
      : this.requests.saveCreateNewReplaceRequestForTransition;
    // Built once, outside the callback, so the callback sends this same credential however often
    // it runs.
    const credential = requestCredential(this.page.parameters.slots);
    // `hrId` and `credential` stand after the spread, so they replace the values that the request
    // came with.
    await this.forms.send(
      () => save({ ...this.request, hrId: colleague.value, credential }),
      'schedule.masterReplacer.toastReplacersavedsuccess',
    );
  }
}
