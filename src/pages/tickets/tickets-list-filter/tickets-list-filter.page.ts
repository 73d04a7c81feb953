/*
 * Edits the filters of the ticket list in one record, the signal `data`, from which the options
 * for types and templates are computed. Choosing a category or opening the saved view involves the
 * portal, whose reply replaces the record; the other choices are applied locally. The list page
 * gets nothing until `refreshTicketList` has found the tickets for the record and answers with the
 * result.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { Id, TicketListData } from '@app/domain/tickets/ticket';
import { templateOptions, typeOptions, withType } from '@app/domain/tickets/ticket-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { TicketsService } from '@app/providers/tickets/tickets.service';
import { keepLastDrawn } from '@app/providers/ui/drawing-failures';

/** All filters of the ticket list in one form, which edits a copy of the list's record. */
@Component({
  selector: 'app-tickets-list-filter',
  imports: [
    AppForm,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    TranslatePipe,
  ],
  templateUrl: './tickets-list-filter.page.html',
})
export class TicketsListFilterPage {
  private readonly page = currentPage('tickets-list-filter');
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly ticketsService = inject(TicketsService);

  protected readonly data = signal(this.page.parameters.ticketsListData);
  /**
   * The value of the category field. It changes immediately, and is reset if the types of the new category can't be
   * loaded.
   */
  protected readonly category = linkedSignal(() => this.data().newSelectedCategoryId);
  protected readonly types = computed(() => typeOptions(this.data()));
  protected readonly templates = computed(() => templateOptions(this.data()));
  private readonly typeLoads = new Load();

  constructor() {
    keepLastDrawn([this.data]);
    // `ion-icon` finds an icon by name only after it has been registered.
    addIcons({ optionsOutline });
  }

  protected async chooseCategory(id: Id | null | undefined): Promise<void> {
    // Compared with null and undefined explicitly, so that an id of 0 would still count as a
    // choice.
    if (id === null || id === undefined) return;
    const find = () => this.ticketsService.withCategory(this.data(), id);
    const { ok, reply } = await this.portal.call(find, { load: this.typeLoads });
    // A reply resets `category` by itself, since it is linked to `data`. After a failure `data`
    // has not changed, so the field must be set back by hand: with category 3 in the record and 5
    // chosen, it returns to 3.
    if (ok) this.data.set(reply);
    else this.category.set(this.data().newSelectedCategoryId);
  }

  /**
   * Unlike a category, a type can be cleared: undefined becomes null and is passed on to
   * `withType`.
   */
  protected chooseType(id: Id | null | undefined): void {
    this.data.update((data) => withType(data, id ?? null));
  }

  /**
   * Only the fields present in `choice` are replaced; the rest of the record stays as it is.
   */
  protected choose(choice: TicketListData): void {
    this.data.update((data) => ({ ...data, ...choice }));
  }

  protected async viewFilter(): Promise<void> {
    const changed = await this.pages.loadAndOpen(
      'filter-view',
      () =>
        this.ticketsService.viewTicketFilter({ ...this.data(), credential: requestCredential() }),
      (filter) => ({ filter }),
    );
    // The view's page answers with new list data after saving or removing, and this replaces the
    // whole record in the form. If it is left without an answer, the form keeps its choices.
    if (changed) this.data.set(changed);
  }

  protected async refreshTicketList(): Promise<void> {
    const { ok, reply } = await this.portal.call(() =>
      this.ticketsService.findTickets(this.data()),
    );
    // After a failed search the page stays open with the choices, so the user can try again.
    if (ok) await this.page.answer(reply);
  }
}
