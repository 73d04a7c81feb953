/*
 * Lets the user pick one shift from those of several colleagues and sends a request to swap it for
 * the own shift that the page was opened with. The parameters are read once, when the page is
 * created, so the header and the list of owners do not change afterwards. The only changing state
 * is `chosen`, which the chooser writes through its two-way binding and which the back question
 * and `submit` read. Submitting finds the chosen shift, asks for confirmation in a sheet and only
 * then saves; either of the first two steps can end it early.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { ShiftExchangeSheet } from '@app/components/requests/shift-exchange.sheet';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { swapRequestFor } from '@app/domain/master-schedule/shift-requests';
import { findOwned, partyOf } from '@app/domain/master-schedule/shift-swap';
import { datePart, timePart } from '@app/domain/schedule/bid';
import { known, timeRange } from '@app/domain/schedule/shift-lines';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { RequestsService } from '@app/providers/requests/requests.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ShiftChooser } from '../shift-chooser';

/** The user asks a colleague for one of their shifts in exchange for an own one. */
@Component({
  selector: 'app-master-swap',
  imports: [
    CommonHeader,
    DateWeekWithoutYearPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    ShiftChooser,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'schedule.masterSwap.SwapMasterSchedule' | translate" />
      <ion-toolbar>
        <p class="fact">
          <b class="figure">{{ time }}</b>
          <span>
            {{ day | dateweekwithoutyear }}
            <small>{{ facts }}</small>
          </span>
        </p>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <app-shift-chooser [owners]="owners" [(value)]="chosen" />
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="goBack()">{{ 'common.back' | translate }}</button>
      <button class="btn primary" (click)="submit()">{{ 'common.next' | translate }}</button>
    </ion-footer>
  `,
})
export class MasterSwapPage {
  private readonly forms = inject(Forms);
  private readonly requests = inject(RequestsService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  private readonly page = currentPage('master-swap');
  private readonly request = this.page.parameters.msRequestData;
  private readonly own = this.page.parameters.scheduleData;
  /**
   * Can be missing from the record, so the reads below are optional.
   */
  protected readonly shift = this.own.ddsScheduleMasterSchedule;
  /**
   * The day comes from the request, but the times in the header come from `scheduleDetail`; they
   * fit together only if the opener passes records of the same shift.
   */
  protected readonly day = datePart(this.request.startEndStr);
  protected readonly time = timeRange(
    this.page.parameters.scheduleDetail.startTime,
    this.page.parameters.scheduleDetail.endTime,
  );
  /** How long the shift is, and where. */
  protected readonly facts = known(
    this.shift?.schDurationStr,
    this.page.parameters.scheduleDetail.orgName,
  ).join(' · ');
  /**
   * Renames the fields of the request to those that the chooser and `findOwned` work with. A
   * missing list of colleagues becomes an empty one, and a colleague without a list of shifts gets
   * an empty one, so later code can loop without checks.
   */
  protected readonly owners = (this.request.mEasSwapRequestList ?? []).map(
    ({ associateId: id, employName: name, mDdsScheduleMasterScheduleList: shifts }) => ({
      id,
      name,
      shifts: shifts ?? [],
    }),
  );
  /**
   * The `masterScheduleGroupId` of the chosen shift, or null as long as nothing is chosen.
   */
  protected readonly chosen = signal<number | null>(null);
  /**
   * Takes a function and not a value, because `chosen` is still null when this field is set up.
   * The test is against null, so an id of 0 would count as a choice.
   */
  protected readonly goBack = askBeforeBack(() => this.chosen() !== null);

  protected async submit(): Promise<void> {
    // Looks the id up again because the request needs the shift and its owner, while the chooser
    // gives only the id. Without a match, the user gets a warning and no sheet opens.
    const found = findOwned(this.owners, this.chosen());
    if (!found) return this.uiTool.warn('schedule.alertPleaseSelectOneMasterSchedule');
    const name = this.own.associateName ?? '';
    const from = { name, day: this.day, times: timePart(this.shift?.showName) };
    const to = partyOf(found);
    // A falsy answer from the sheet ends the method with nothing sent. `chosen` is kept, so the
    // user can submit again at once.
    if (!(await this.sheets.open(ShiftExchangeSheet, { kind: 'Swap', from, to }))) return;
    // The request is put together when `send` calls the function. `swapRequestFor` is spread
    // first, so the credential made from the page's slots wins over one that its result may carry.
    await this.forms.send(
      () =>
        this.requests.saveCreateNewSwapRequest({
          ...swapRequestFor(this.request, found),
          credential: requestCredential(this.page.parameters.slots),
        }),
      'schedule.masterSwap.toastSwapsavedsuccess',
    );
  }
}
