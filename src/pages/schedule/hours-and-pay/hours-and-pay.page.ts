/*
 * Shows one week of the associate's hours and pay, with the timesheet information as a second
 * segment. A week is fetched first, and its filter and figures are stored once the reply is there;
 * the information for that week follows. Both calls have their own load state, so one segment can
 * fail while the other stays readable. The filter sheet, the return to the page and the first
 * opening all go through the same week load.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { getWeekStart } from '@app/common/dates/calendar';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { formatDate } from '@app/common/dates/display';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { WeekField } from '@app/components/schedule/week-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { PayWeekSummary } from '@app/components/time/pay-week-summary';
import {
  type HoursAndPayData,
  showsJobCodes,
  showsMoney,
  type TimesheetInformation,
} from '@app/domain/time/hours-and-pay';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { Pages } from '@app/providers/navigation/pages';
import { payWeekCredential } from '@app/providers/time/pay-week';
import { TaService } from '@app/providers/time/ta.service';
import { keepEachLastDrawn } from '@app/providers/ui/drawing-failures';
import { Sheets } from '@app/providers/ui/sheets';
import { type HoursAndPayFilter, HoursAndPayFilterSheet } from './hours-and-pay-filter.sheet';
import { PaidShiftRow } from './paid-shift-row';
import { TimesheetInformationView } from '@app/components/time/timesheet-information';

/** The associate's own hours and pay of one week, and the figures behind them. */
@Component({
  selector: 'app-hours-and-pay',
  imports: [
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    PaidShiftRow,
    PayWeekSummary,
    TimesheetInformationView,
    TranslatePipe,
    WeekField,
  ],
  templateUrl: './hours-and-pay.page.html',
})
export class HoursAndPayPage {
  private readonly sheets = inject(Sheets);
  private readonly taService = inject(TaService);
  protected readonly pages = inject(Pages);
  /**
   * Called without changes on return, so the week on show is fetched again.
   */
  protected readonly returns = onReturn(() => this.loadWeek());

  protected readonly segments = [
    { value: 'hoursPay', label: text('dashboard.dbHoursAndPay.HoursPay') },
    { value: 'information', label: text('supervisor.ta.weeklyTimesheet.Information') },
  ];
  protected readonly segment = signal<string | undefined>('hoursPay');
  /** The week of `payData`, and the breaks that its shifts list. */
  protected readonly filter = signal<HoursAndPayFilter>({
    selectedDate: formatIonDate(getWeekStart()),
    showMeals: true,
    showBreaks: true,
  });
  /**
   * Starts without a weekly list, by which `loadWeek` tells the first load from later ones.
   */
  protected readonly payData = signal<HoursAndPayData>({});
  protected readonly information = signal<TimesheetInformation | undefined>(undefined);
  protected readonly payLoad = new ListLoad();
  protected readonly informationLoad = new ListLoad();
  protected readonly showsMoney = computed(() => showsMoney(this.payData(), appState.SHOW_DOLLARS));
  protected readonly showsJobCodes = computed(() => showsJobCodes(this.payData()));

  constructor() {
    // The filter stands beside the pay data because the two are replaced together: figures put
    // back without their filter would stand under another week.
    keepEachLastDrawn(
      { shown: () => [this.filter, this.payData], load: this.payLoad },
      { shown: () => [this.information], load: this.informationLoad },
    );
    addIcons({ optionsOutline });
    void this.loadWeek();
  }

  /**
   * `loadWeek` already fetches the information, so this request goes out when none is held, for
   * instance after that call failed. Information that is held is shown without a new request.
   */
  protected showSegment(segment: string | undefined): void {
    this.segment.set(segment);
    if (segment === 'information' && !this.information()) void this.loadInformation();
  }

  /**
   * A cancelled sheet gives no filter and nothing is fetched. A confirmed one loads the week even
   * if just the breaks were changed.
   */
  protected async openFilter(): Promise<void> {
    const chosen = await this.sheets.open(HoursAndPayFilterSheet, { filter: this.filter() });
    if (chosen) await this.loadWeek(chosen);
  }

  /**
   * The changes are laid over the current filter in a local copy, so changing the date keeps the
   * choice of breaks. The copy is stored after a successful reply; on failure the page keeps the
   * old week together with its old figures.
   */
  protected async loadWeek(changes: Partial<HoursAndPayFilter> = {}): Promise<void> {
    const filter = { ...this.filter(), ...changes };
    const credential = payWeekCredential(parseIonDate(filter.selectedDate));
    // False on the first load, when there is no weekly list yet, and true once an earlier reply
    // has brought one.
    const overlay = !!this.payData().weeklyList;
    const { ok, reply } = await this.payLoad.call(
      () => this.taService.findTAHoursAndPay(credential),
      { overlay },
    );
    if (!ok) return;
    // Information of the former week must not stand under the new one while its own is loading.
    // When the same week is reloaded, it stays visible until it is replaced. The comparison has to
    // come before the new filter is stored, as the dates would then be equal.
    if (filter.selectedDate !== this.filter().selectedDate) this.information.set(undefined);
    this.filter.set(filter);
    this.payData.set(reply);
    // Comes after the filter is set, because `loadInformation` takes its week from there and would
    // otherwise ask for the former one.
    await this.loadInformation();
  }

  /**
   * Asks for the associate named in the credential, which makes it the user's own timesheet. A
   * failed call leaves the signal as it was.
   */
  protected async loadInformation(): Promise<void> {
    const { ok, reply } = await this.informationLoad.call(() => {
      const credential = requestCredential();
      return this.taService.findWeeklyTimeSheetInformation({
        credential,
        selectedAssociateId: credential.associateId,
        selectedWeekDayStr: formatDate(parseIonDate(this.filter().selectedDate)),
      });
    });
    if (ok) this.information.set(reply);
  }
}
