/*
 * Lists report cards for a filter of days and category. The first load fetches the categories,
 * selects the first one and then fetches the cards; later loads need only the cards. A new
 * category, an answer from the filter page and a return to the page all end in loadCards, which
 * sets the cards and the days above them together. The filter passes through LoadedChoice, which
 * learns from the result of each load whether the cards for it arrived.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { getCurrentDate } from '@app/common/dates/calendar';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import {
  defaultReportCardFilter,
  type ReportCardFilter,
  reportCardSlots,
} from '@app/domain/analytics/report-card-filter';
import { cardColorOf, type ReportCard } from '@app/domain/reports/report-card';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { Pages } from '@app/providers/navigation/pages';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';
import { ReportsTaskService } from '@app/providers/reports/reports-task.service';

/** The report cards of one category for a range of days. */
@Component({
  selector: 'app-report-card-list',
  imports: [
    ChoiceField,
    CommonFooter,
    CommonHeader,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    TranslatePipe,
  ],
  templateUrl: './report-card-list.page.html',
  styles: '.cards > .card { overflow-wrap: anywhere; } .figure { white-space: normal; }',
})
export class ReportCardListPage {
  private readonly pages = inject(Pages);
  private readonly reports = inject(ReportsTaskService);

  /**
   * The signals are listed inside a function because the fields below are not yet assigned when
   * this line runs; a plain array would hold undefined.
   */
  protected readonly load = new ListLoad(() => [
    this.categories,
    this.cards,
    this.days,
    this.filter.kept,
  ]);
  protected readonly filter = new LoadedChoice(
    defaultReportCardFilter(requestCredential(), getCurrentDate()),
  );
  protected readonly categories = signal<Choice[]>([]);
  protected readonly cards = signal<ReportCard[]>([]);
  /** The days to which the displayed cards belong. */
  protected readonly days = signal('');
  protected readonly cardColorOf = cardColorOf;
  /**
   * On a return the categories are usually there, so `start` then reloads just the cards. The
   * handle is kept for goFilter, which has to prevent that reload.
   */
  private readonly returns = onReturn(() => this.start());

  constructor() {
    addIcons({ optionsOutline });
    void this.start();
  }

  /** Loads the categories first, since the cards depend on the selected one. */
  protected async start(): Promise<void> {
    // Keeps the category that the user has chosen; going on would select the first one again.
    if (this.categories().length) return this.loadCards();
    const { ok, reply, error } = await this.load.call(() => this.reports.getCategorySelection());
    // The page was closed, or a newer load runs.
    if (!ok && !error) return;
    // After a reported failure there is no reply, so the list becomes empty and the category null,
    // and the cards are still requested. As the list stays empty, the next `start` asks for the
    // categories again.
    this.categories.set(reply?.categorySelectItems ?? []);
    this.filter.setLoaded({
      ...this.filter.value(),
      categoryId: this.categories()[0]?.value ?? null,
    });
    // If both requests fail, only the first one shows an alert.
    await this.loadCards(this.filter.value(), { silent: !ok });
  }

  protected chooseCategory(categoryId: ReportCardFilter['categoryId']): Promise<void> {
    // The new category isn't stored here but passed on, so that it takes effect through the load
    // of its cards.
    return this.loadCards({ ...this.filter.value(), categoryId });
  }

  protected async goFilter(): Promise<void> {
    // Without this, coming back would run `start` with the old filter next to the load of the new
    // one.
    const filter = await this.returns.withoutReload(
      this.pages.open('report-card-list-filter', {
        filterConditions: this.filter.value(),
        categorySelectItems: this.categories(),
      }),
    );
    // Leaving the filter page without an answer gives no filter, and the list stays as it is.
    if (filter) await this.loadCards(filter);
  }

  private async loadCards(filter = this.filter.value(), { silent } = { silent: false }) {
    // The request and the displayed days use the same slots, so the heading can't differ from what
    // was asked for.
    const slots = reportCardSlots(filter);
    await this.filter.choose(filter, async () => {
      const { ok, reply } = await this.load.call(
        () => this.reports.getReportCardList(requestCredential(slots)),
        { overlay: true, silent },
      );
      // Reports the failure to the filter before anything is set, so the earlier cards and their
      // days stay together.
      if (!ok) return false;
      this.cards.set(reply.reportCardList ?? []);
      this.days.set(`${slots.paramString1} - ${slots.paramString2}`);
      return true;
    });
  }
}
