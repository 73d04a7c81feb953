/*
 * Shows a list of tickets and lets the user narrow it, select from it and open, preview or create
 * tickets. Nearly everything on the page follows from two signals: `data`, the last reply of the
 * portal, and `statuses`, the statuses chosen on the device. The shown tickets are computed from
 * both, and the ticks and the selection sent with a request follow from those. Changes of view or
 * category and reloads go through `show`, which replaces `data` after a successful load, while the
 * filter page hands over a finished list.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { add, chevronDown, optionsOutline } from 'ionicons/icons';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { toggled } from '@app/common/records';
import { Choices } from '@app/components/controls/choices';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { getNameById } from '@app/domain/perform/options';
import type { Id, Ticket, TicketListData } from '@app/domain/tickets/ticket';
import {
  findAgain,
  statusSummary,
  ticketsOf,
  withSelection,
} from '@app/domain/tickets/ticket-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { NewTickets } from '@app/providers/tickets/new-tickets';
import { TicketsService } from '@app/providers/tickets/tickets.service';
import { TicketRow } from './ticket-row';

/** The tickets of a saved view. The portal filters them by view and category, the device by status. */
@Component({
  selector: 'app-tickets-list',
  imports: [
    CommonFooter,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    PullRefresh,
    TicketRow,
    TranslatePipe,
  ],
  templateUrl: './tickets-list.page.html',
  styleUrl: './tickets-list.page.css',
})
export class TicketsListPage {
  private readonly choices = inject(Choices);
  private readonly newTickets = inject(NewTickets);
  private readonly pages = inject(Pages);
  private readonly ticketsService = inject(TicketsService);

  protected readonly canCreate = hasPermission('EEM_TICKET_CREATE');
  /**
   * The function puts off reading `data`, which is initialised after this field. Passing the
   * signal directly would hand over undefined.
   */
  protected readonly load = new ListLoad(() => [this.data]);
  protected readonly data = signal(currentPage('tickets-list').parameters.ticketsListData);
  /**
   * Starts with every status of the opened list, or with none if it has no `statusList`. Replacing
   * `data` later doesn't reset this, so the user's choice survives reloads and changes of view.
   */
  protected readonly statuses = signal<Id[]>(
    this.data().statusList?.map(({ value }) => value) ?? [],
  );
  protected readonly tickets = computed(() => ticketsOf(this.data(), this.statuses()));
  protected readonly list = longList(this.tickets);
  /** The selected tickets, also after a reload. One that is no longer listed is left out, so that it is not sent. */
  protected readonly ticked = linkedSignal<Ticket[], ReadonlySet<Ticket>>({
    source: this.tickets,
    // Runs again when `tickets` changes, because a reply brings new ticket objects and the old
    // ones must be looked up among them. In the first run there is no previous value, so nothing
    // is ticked. If A and B are ticked and a change of status hides B, only A stays ticked, and B
    // comes back unticked.
    computation: (tickets, previous) => new Set(findAgain(previous?.value ?? [], tickets)),
  });
  private readonly tickedTickets = computed(() => [...this.ticked()]);
  /**
   * A ticket without a `selectable` value counts as selectable; only an explicit false blocks.
   * With nothing ticked this is true, so it doesn't tell whether there is a selection.
   */
  protected readonly canPerform = computed(() =>
    this.tickedTickets().every(({ selectable }) => selectable !== false),
  );
  protected readonly chosen = computed(() => {
    const data = this.data();
    return {
      view: getNameById(data.filters, data.filterId),
      category: getNameById(data.newCategoryList, data.newSelectedCategoryId),
      status: statusSummary(data, this.statuses()),
    };
  });

  /**
   * Coming back to this page reloads the list without the overlay. Kept in a field because
   * `goFilter` and `previewTickets` use it to open a page without that reload.
   */
  private readonly returns = onReturn(() => this.pull());

  constructor() {
    addIcons({ add, chevronDown, optionsOutline });
    // The first list arrives with the page's parameters, so the loading state is set to loaded
    // without a request.
    this.load.setLoaded();
  }

  /**
   * An arrow function in a field, so that it keeps its `this` when it is handed over as a value.
   */
  protected readonly pull = (): Promise<void> => this.show(this.find, { overlay: false });

  protected refreshTicketList(): Promise<void> {
    return this.show(this.find);
  }

  protected async chooseView(): Promise<void> {
    // The request is built from this snapshot, with only the view replaced. An undefined answer
    // from the choice ends the method without a request.
    const data = this.data();
    const title = 'additionalTranslation.SavedView';
    const filterId = await this.choices.choose(data.filters ?? [], data.filterId, { title });
    if (filterId === undefined) return;
    await this.show(() => this.ticketsService.findTickets({ ...data, filterId }));
  }

  protected async chooseCategory(): Promise<void> {
    const { ticketsService } = this;
    const data = this.data();
    const id = await this.choices.choose(data.newCategoryList ?? [], data.newSelectedCategoryId, {
      title: 'dashboard.dsReviewRequests.Type',
    });
    if (id === undefined) return;
    // Both steps run inside the function given to `show`, so a failure in either one counts as a
    // failed load and leaves the shown list as it was.
    await this.show(async () =>
      ticketsService.findTickets(await ticketsService.withCategory(data, id)),
    );
  }

  protected async chooseStatuses(): Promise<void> {
    const chosen = await this.choices.chooseSeveral(this.data().statusList ?? [], this.statuses(), {
      title: 'dashboard.dsReviewRequests.Status',
    });
    // Needs no request, as the device filters by status. An empty array is truthy, so choosing no
    // status at all is applied too; without an answer the old choice stays.
    if (chosen) this.statuses.set(chosen);
  }

  /**
   * The filter page answers with a complete list, so coming back must not load another one over
   * it. Since that list didn't come through `load`, the state is set to loaded by hand. Without an
   * answer nothing changes.
   */
  protected async goFilter(): Promise<void> {
    const filtered = await this.returns.withoutReload(
      this.pages.open('tickets-list-filter', { ticketsListData: this.data() }),
    );
    if (!filtered) return;
    this.load.setLoaded();
    this.data.set(filtered);
  }

  protected toggle(ticket: Ticket): void {
    this.ticked.update((ticked) => toggled(ticked, ticket));
  }

  /**
   * Opens the given tickets, or the ticked ones if none are given. One request object is used both
   * for loading and as a parameter of the opened page, so both concern the same tickets. When the
   * page reports that it is done, the opened tickets are unticked: with A and B ticked, opening
   * just A leaves B ticked.
   */
  protected async viewTickets(tickets = this.tickedTickets()): Promise<void> {
    const request = this.requestAbout(tickets);
    const isDone = await this.pages.loadAndOpen(
      'ticket-view',
      () => this.ticketsService.prepareDataForPerformTicket(request),
      (ticketQuestionData) => ({ ticketQuestionData, request }),
    );
    if (isDone)
      this.ticked.update((ticked) => new Set([...ticked].filter((one) => !tickets.includes(one))));
  }

  protected async previewTickets(): Promise<void> {
    const { ok, reply: previewList } = await this.pages.loadFor('ticket-preview', () =>
      this.ticketsService.previewTickets(this.requestAbout(this.tickedTickets())),
    );
    // Opens the preview only if its data has loaded, and skips the reload on the way back, so the
    // rows and ticks stay as they were.
    if (ok) await this.returns.withoutReload(this.pages.open('ticket-preview', { previewList }));
  }

  protected async enterCreateNewTicket(): Promise<void> {
    await this.newTickets.enterCreateNewTicket();
  }

  /**
   * Reads `data` when called, so a reload repeats the view, category and filter that are current
   * at that time.
   */
  private readonly find = () => this.ticketsService.findTickets(this.data());

  /** Applies a filter only after its tickets have loaded, so that the buttons always match the rows. */
  private async show(find: () => Promise<TicketListData>, how = { overlay: true }): Promise<void> {
    const { ok, reply } = await this.load.call(find, how);
    if (ok) this.data.set(reply);
  }

  private requestAbout(tickets: readonly Ticket[]): TicketListData {
    // Spread into a new object, so the credential goes into the request and not into `data`.
    return { ...withSelection(this.data(), tickets), credential: requestCredential() };
  }
}
