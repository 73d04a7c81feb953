/*
 * Holds the recipients of one mail in two signals: the draft carries the contacts, and known
 * carries the e-mail entries with their selected flags. Contacts, addresses and search results are
 * derived from these and from the two typed texts. Typing a name starts a delayed search whose
 * reply is merged into the draft, while the pickers write their answers back to the same signals.
 * request() joins both halves again for the server.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { searchTest } from '@app/common/search';
import { Choices } from '@app/components/controls/choices';
import { MAX_OPTIONS_WITHOUT_SEARCH } from '@app/components/controls/form-field/choice-field';
import type { ComposeMessageData, MessageRecipientItem } from '@app/domain/messages/compose';
import {
  addressedTo,
  afterSearch,
  externalAddresses,
  matchingAddresses,
  offeredLists,
  recipientKey,
  MIN_SEARCH_LENGTH,
  withContacts,
  withoutContact,
  withPicked,
} from '@app/domain/messages/recipients';
import type { Credential } from '@app/domain/session/credential';
import { MessageService } from '@app/providers/messages/message.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';

const QUIET_MS = 300;

interface EnteredRecipients {
  contacts: MessageRecipientItem[];
  addresses: string[];
}

/**
 * The recipients of a new mail, which are contacts and e-mail addresses. The mail is sent to both, even if only one
 * type is visible.
 */
@Injectable()
export class Recipients {
  private readonly choices = inject(Choices);
  private readonly message = inject(MessageService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly opened = currentPage('message-compose').parameters.messageItemData;

  /** The draft without its photos, since it is sent with every search. */
  private readonly draft = signal<ComposeMessageData>({
    ...this.opened,
    associateSelection: this.opened.associateSelection ?? [],
    base64ImageList: [],
    permMobiDist: hasPermission('EEM_USE_MOB_DISTRIBUTION'),
    permDist: hasPermission('EEM_USE_DISTRIBUTION'),
  });
  /**
   * Worked out once from the initial draft, so the offered lists stay the same while recipients
   * change.
   */
  readonly lists = offeredLists(this.draft());
  readonly contacts = computed(() => addressedTo(this.draft()));
  readonly contactText = signal('');
  /** A name was typed, but nobody chosen for it. */
  readonly hasUnchosenName = computed(() => !!this.contactText().trim());
  /** Null until the first search has been answered. */
  readonly foundContacts = signal<readonly MessageRecipientItem[] | null>(null);

  /**
   * Once the page is open, this signal is the valid state of the e-mail entries. The copy inside
   * the draft's dto is not updated and gets replaced in request().
   */
  private readonly known = signal(this.opened.dto?.emailListSelection ?? []);
  readonly chosenAddresses = computed(() => this.known().filter(({ selected }) => selected));
  readonly addressText = signal('');
  readonly foundAddresses = computed(() => matchingAddresses(this.known(), this.addressText()));
  /**
   * The typed text is an input too, so text can count without a chip. This field, like contacts,
   * must stand above begun, whose initializer already reads both through names().
   */
  readonly addresses = computed(() => externalAddresses(this.known(), this.addressText()));

  /** The initial recipients, to detect changes. */
  private readonly begun = this.names();
  /**
   * Shared by all contact searches, so that one cancel reaches whichever is running.
   */
  private readonly searches = new Load();
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    whileShown(() => () => this.stopSearch());
  }

  isChanged(): boolean {
    return this.names() !== this.begun;
  }

  entered(): EnteredRecipients {
    return { contacts: this.contacts(), addresses: this.addresses() };
  }

  /** Shows recipients as if the user had just entered them. */
  show({ contacts, addresses }: EnteredRecipients): void {
    const isKnown = (address: string) =>
      this.known().some(({ mailAddress }) => mailAddress === address);
    // The selection is emptied first, so the given contacts replace the current ones instead of
    // joining them.
    this.draft.update((draft) => withContacts({ ...draft, associateSelection: [] }, contacts));
    // Addresses without a known entry cannot be selected, so they go into the text field. If A is
    // known and B is not, showing both selects A and leaves "B" as text.
    this.addressText.set(addresses.filter((address) => !isKnown(address)).join(', '));
    this.known.update((known) =>
      known.map((entry) => ({ ...entry, selected: addresses.includes(entry.mailAddress) })),
    );
  }

  /** The draft with its recipients, as a request. */
  request(slots?: Partial<Credential>): ComposeMessageData {
    // The known entries go into two places of the request and are spread after the draft, so they
    // win over its older copy. The slots fill further fields of the credential, such as the search
    // text.
    const draft = this.draft();
    const known = this.known();
    return {
      ...draft,
      credential: requestCredential(slots),
      emailSelection: known,
      dto: { ...draft.dto, emailListSelection: known },
    };
  }

  /**
   * Each change of the text cancels the waiting timer and the running search before anything else,
   * so a reply to an older text cannot arrive later. A text that is too short resets the results
   * to null, meaning "not searched". With a longer one, the previous results stay until the new
   * reply.
   */
  typeContact(typed: string): void {
    this.stopSearch();
    this.contactText.set(typed);
    if (typed.trim().length < MIN_SEARCH_LENGTH) this.foundContacts.set(null);
    else this.timer = setTimeout(() => void this.search(typed.trim()), QUIET_MS);
  }

  /**
   * Emptying the text through typeContact also stops a pending search and hides the results.
   */
  addContact(contact: MessageRecipientItem): void {
    this.draft.update((draft) => withContacts(draft, [contact]));
    this.typeContact('');
  }

  removeContact(contact: MessageRecipientItem): void {
    this.draft.update((draft) => withoutContact(draft, contact));
  }

  /**
   * Without an answer from the picker nothing changes. Otherwise the answer is merged into the
   * draft as it is by then, not into the one that was sent.
   */
  async pickContacts(): Promise<void> {
    const listed = await this.pages.open('message-compose-filter', { messageData: this.request() });
    if (!listed) return;
    this.draft.update((draft) => withPicked(draft, listed));
    this.clearChosenName();
  }

  async pickLists(): Promise<void> {
    const items = this.lists.map((list) => ({
      value: recipientKey(list),
      label: list.displayName,
    }));
    // The preselection holds the keys of all contacts, including people who are not among the
    // offered lists.
    const chosen = await this.choices.chooseSeveral(items, this.contacts().map(recipientKey), {
      title: 'message.messageCompose.DistributionLists',
      search: items.length > MAX_OPTIONS_WITHOUT_SEARCH,
    });
    if (!chosen) return;
    const isChosen = (list: MessageRecipientItem) => chosen.includes(recipientKey(list));
    // Only offered lists can be dropped, so other contacts survive. With lists A and B and a
    // person P, where A was chosen and now only B is, A goes, B comes and P stays.
    const dropped = this.lists.filter((list) => !isChosen(list));
    this.draft.update((draft) =>
      withContacts(dropped.reduce(withoutContact, draft), this.lists.filter(isChosen)),
    );
    this.clearChosenName();
  }

  /**
   * An address without a known entry selects nothing, but the text is emptied all the same.
   */
  addAddress(address: string): void {
    this.known.update((known) =>
      known.map((entry) => (entry.mailAddress === address ? { ...entry, selected: true } : entry)),
    );
    this.addressText.set('');
  }

  /**
   * Removes the entry itself instead of clearing its flag, so the address can no longer be found
   * by typing and is missing from later requests.
   */
  removeAddress(address: string): void {
    this.known.update((known) => known.filter(({ mailAddress }) => mailAddress !== address));
  }

  /**
   * The answer replaces the whole list, and an empty list counts as an answer.
   */
  async pickAddresses(): Promise<void> {
    const known = await this.pages.open('email-list-filter', { addresses: this.known() });
    if (known) this.known.set(known);
  }

  /** Whoever was typed first and then found in a picker need not be chosen again. */
  private clearChosenName(): void {
    const isFound = searchTest(this.contactText());
    if (this.contacts().some(({ displayName }) => isFound(displayName))) this.typeContact('');
  }

  /**
   * Serves as a fingerprint for isChanged. Adding a recipient and removing it again gives the
   * initial text, whereas the same recipients in another order count as a change.
   */
  private names(): string {
    return [...this.contacts().map(recipientKey), ...this.addresses()].join();
  }

  /**
   * Runs without an overlay, so the user can go on typing.
   */
  private async search(paramString5: string): Promise<void> {
    const { ok, reply } = await this.portal.call(
      () => this.message.getSearchingItemsForUI15(this.request({ paramString5 })),
      { overlay: false, load: this.searches },
    );
    if (!ok) return;
    // The reply reflects the recipients at the time of the request. The current draft is passed
    // along so that additions and removals made meanwhile are kept.
    this.draft.update((current) => afterSearch(reply, current));
    // An empty list means "searched, nobody found", unlike null.
    this.foundContacts.set(reply.dto?.searchingItems ?? []);
  }

  /**
   * Covers both stages of a search: the timer that has not fired yet and the request already sent.
   * Calling it with neither is harmless.
   */
  private stopSearch(): void {
    clearTimeout(this.timer);
    this.searches.cancel();
  }
}
