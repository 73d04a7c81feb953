/*
 * Narrows down the contacts by organization level, organizations and types, then opens the contact
 * picker with the result. The page works on its own draft, which starts from the navigation
 * parameters and is replaced by the portal's reply after a change of level or organizations. Types
 * stay local until the contacts are requested. The recipients chosen in the picker become this
 * page's own answer.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { searchTest } from '@app/common/search';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ComposeMessageData } from '@app/domain/messages/compose';
import { addressedTo, withOfferedChoices } from '@app/domain/messages/recipients';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MessageService } from '@app/providers/messages/message.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';

/** Filters the contacts by organization before the contact picker lists them. */
@Component({
  selector: 'app-message-compose-filter',
  imports: [
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    ListState,
    SearchField,
    TranslatePipe,
  ],
  templateUrl: './message-compose-filter.page.html',
})
export class MessageComposeFilterPage {
  private readonly message = inject(MessageService);
  private readonly pages = inject(Pages);
  protected readonly page = currentPage('message-compose-filter');

  protected readonly load = new ListLoad();
  protected readonly draft = signal(this.page.parameters.messageData);
  protected readonly search = signal('');
  /** The people to list: without a search text the recipients, otherwise all known contacts that match it. */
  protected readonly people = computed(() => {
    if (!this.search()) return addressedTo(this.draft());
    const isFound = searchTest(this.search());
    // A draft without known contacts gives an empty list rather than an error.
    const known = this.draft().associateSelection ?? [];
    return known.filter(({ displayName }) => isFound(displayName));
  });

  constructor() {
    // Sends the present level once on opening, so the page starts with choices from the portal.
    // The constructor cannot wait; change() sets the draft when the reply arrives.
    void this.changeLevel(this.draft().orgLevelForSelectOrg);
  }

  protected changeLevel(
    orgLevelForSelectOrg: ComposeMessageData['orgLevelForSelectOrg'],
  ): Promise<void> {
    // The reply to the new level is the basis for the second request, so the order is fixed. Both
    // run as one change: if the second fails, the level is restored too.
    return this.change({ orgLevelForSelectOrg }, async (draft) =>
      this.message.changeOrgForUI15(requestOf(await this.message.changeOrgLevelForOrg(draft))),
    );
  }

  protected changeOrgs(selectedOrgsList: ComposeMessageData['selectedOrgsList']): Promise<void> {
    return this.change({ selectedOrgsList }, this.message.changeOrgForUI15);
  }

  /**
   * Needs no request here; the types travel with the draft when openContacts() or another change
   * sends it.
   */
  protected changeTypes(selectedOrgTypeList: ComposeMessageData['selectedOrgTypeList']): void {
    this.draft.update((draft) => ({ ...draft, selectedOrgTypeList }));
  }

  /**
   * Passes the picker's answer on to the page that opened this one. If the picker is left without
   * an answer, the filter stays open.
   */
  protected async openContacts(): Promise<void> {
    const contacts = await this.pages.loadAndOpen(
      'message-contact',
      () => this.message.goContactFromFilter(requestOf(this.draft())),
      (messageData) => ({ messageData }),
    );
    if (contacts) await this.page.answer(contacts);
  }

  /** Changes a filter. If the portal rejects it, the former value is restored. */
  private async change(
    choice: Partial<ComposeMessageData>,
    ask: (draft: ComposeMessageData) => Promise<ComposeMessageData>,
  ): Promise<void> {
    // Read before the choice is set, as this is the state to return to.
    const before = this.draft();
    // Shown at once, and needed before the call, because the request is built from the draft.
    this.draft.set({ ...before, ...choice });
    const { ok, reply } = await this.load.call(() => ask(requestOf(this.draft())), {
      overlay: true,
    });
    // Success takes over the whole reply, not just the changed field, since other choices can
    // depend on it.
    this.draft.set(ok ? withOfferedChoices(reply) : before);
  }
}

/**
 * Prepares a draft for each request of this page. The new credential comes last and replaces one
 * that an earlier reply may have left in the draft.
 */
function requestOf(draft: ComposeMessageData): ComposeMessageData {
  return { ...withOfferedChoices(draft), credential: requestCredential() };
}
