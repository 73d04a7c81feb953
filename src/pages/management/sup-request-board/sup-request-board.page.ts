/*
 * Shows a supervised list of requests as cards and leads from a card to the page that handles it.
 * The list data becomes cards through requestCards, and a click goes to openCard, which chooses by
 * status: pending cards open at once, other cards with a status pass through the summary sheet
 * first, and cards without one open the bid view. All of these paths read the same SupervisedList,
 * so they hand on the last reply that was loaded.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { FilterButton } from '@app/components/controls/filter-button';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { openedList } from '@app/domain/management/list-window';
import { isAboutShifts, type RequestCard, requestCards } from '@app/domain/management/request-card';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Sheets } from '@app/providers/ui/sheets';
import { NewEmployeeRequest } from '../new-employee-request';
import { SupervisedList } from '../supervised-list';
import { WindowField } from '../window-field';
import { ApproveDenyRequestsSheet } from './approve-deny-requests.sheet';

/**
 * The keys are values of a card's status. A card without a status, such as the one that leads to
 * the bid view, has no entry here.
 */
const MARKS = {
  pending: { label: 'common.pending', color: 'var(--orange)' },
  approved: { label: 'common.Approved', color: 'var(--green)' },
  denied: { label: 'common.denied', color: 'var(--red)' },
};

/** The requests of a supervisor's stores, summed up in cards: bids, what is pending by type, what is decided. */
@Component({
  selector: 'app-sup-request-board',
  imports: [
    CommonFooter,
    CommonHeader,
    FilterButton,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListState,
    TranslatePipe,
    WindowField,
  ],
  templateUrl: './sup-request-board.page.html',
})
export class SupRequestBoardPage {
  private readonly pages = inject(Pages);
  private readonly sheets = inject(Sheets);
  /**
   * SupervisedList injects its services while it is constructed, so it has to be created in an
   * injection context such as this initializer. It must also stand above newRequest, which takes
   * the finished list as its argument.
   */
  protected readonly list = new SupervisedList(
    openedList(currentPage('sup-request-board').parameters.requestListData),
  );
  protected readonly returns = onReturn(() => this.list.reload());
  protected readonly newRequest = new NewEmployeeRequest(this.list);

  protected readonly marks = MARKS;
  protected readonly cards = computed(() => requestCards(this.list.data()));
  /**
   * Adds up the counts of the 'bidShifts' and 'pending' cards and skips the rest. Counts of 3
   * bids, 4 pending and 9 of another type give 7; without a matching card the sum is 0.
   */
  protected readonly waiting = computed(() =>
    this.cards()
      .filter(({ type }) => type === 'bidShifts' || type === 'pending')
      .reduce((sum, { count }) => sum + count, 0),
  );

  constructor() {
    addIcons({ add });
    // A constructor cannot wait for the promise, and void marks that as intended. Until the reply
    // is in, the cards are made from the data the page was opened with.
    void this.list.reload();
  }

  protected async openCard(card: RequestCard): Promise<void> {
    // This check has to come before the next one: 'pending' is truthy too and would otherwise end
    // up in the summary sheet.
    if (card.status === 'pending') return this.review(card);
    if (card.status) return this.sumUp(card);
    await this.pages.open('new-sup-bid-view', { requestListData: this.list.data() });
  }

  protected async create(): Promise<void> {
    const chosen = await this.newRequest.choose();
    if (chosen) await this.pages.open('add-requests', chosen);
  }

  /**
   * The sheet answers with the chosen group, or with nothing if the user closes it; in that case
   * the board simply stays.
   */
  private async sumUp(card: RequestCard): Promise<void> {
    const group = await this.sheets.open(ApproveDenyRequestsSheet, {
      actionMode: card.status,
      items: card.items,
      types: this.list.data().requestTypeItems,
    });
    // The group is spread after the card, so its title, items and other fields win over those of
    // the card, and the count is set to match the new items. A card of 12 requests from which a
    // group of 5 is chosen goes on as a card of 5.
    if (group) await this.review({ ...card, ...group, count: group.items.length });
  }

  /**
   * Both pages take the same parameters: the whole list and the card that was selected. Only the
   * choice of the page depends on whether the card is about shifts.
   */
  private async review(selectedRequestList: RequestCard): Promise<void> {
    const page = isAboutShifts(selectedRequestList)
      ? 'new-schedule-request-view'
      : 'new-sup-request-cards';
    await this.pages.open(page, { requestListData: this.list.data(), selectedRequestList });
  }
}
