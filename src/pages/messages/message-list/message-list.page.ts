/*
 * Shows one mail box at a time and connects its rows, tabs, filters and selection to the box cache
 * in MailBoxes. Data flows one way: the cached reply becomes listed mails, the visible filters
 * narrow them, and the long list, day headings and selection are computed from the result. User
 * actions go back through MailBoxes or MailActions, whose changes to the cache update the screen.
 * Opening a mail stores its id on the device, and the next successful reload of the inbox uses
 * that id once to scroll back to it.
 */
import {
  afterNextRender,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import {
  archiveOutline,
  checkboxOutline,
  checkmark,
  createOutline,
  searchOutline,
  trashOutline,
} from 'ionicons/icons';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { ListSelection } from '@app/components/controls/list-selection';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListBlock } from '@app/components/controls/long-list/list-block';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { storeGet, storeRemove, storeSet } from '@app/device/storage/key-value-store';
import { type MailBox, type MailMessage, MailStatus } from '@app/domain/messages/mail';
import {
  listedMails,
  matchingMails,
  type StatusFilter,
  unreadMailCount,
} from '@app/domain/messages/mail-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MailActions } from '@app/providers/messages/mail-actions';
import { Modules } from '@app/providers/navigation/modules.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { onSessionEnd } from '@app/providers/session/session-end';
import { InboxFilters } from './inbox-filters';
import { type Destination, MailBoxes } from './mail-boxes';
import { MailRow } from './mail-row';

/** The number of rows that fit on a phone's screen. */
const FIRST_ROWS = 5;
const LAST_OPENED = 'lastClickedMessageId';

/**
 * Keyed by the day names that listedMails assigns. A day that is not listed here is passed to
 * text() as it is.
 */
const DAY_LABELS: Partial<Record<string, string>> = {
  Today: 'common.today',
  Yesterday: 'message.messageList.Yesterday',
  Thursday: 'common.thursday',
  Wednesday: 'common.wednesday',
  Tuesday: 'common.tuesday',
  Monday: 'common.monday',
  Sunday: 'common.sunday',
  'Last Week': 'message.messageList.LastWeek',
  Older: 'message.messageList.Older',
};

const MORE_BOXES = [
  { box: 'archived', label: 'message.messageList.Archived', icon: 'archive-outline' },
  { box: 'deleted', label: 'message.messageList.DeletedItems', icon: 'trash-outline' },
] as const;

type Tab = 'inbox' | 'sent' | 'more';

/** The user's mail, one box at a time. */
@Component({
  selector: 'app-message-list',
  imports: [
    ChoiceBar,
    CommonFooter,
    CommonHeader,
    InboxFilters,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListBlock,
    ListEnd,
    ListState,
    MailRow,
    PullRefresh,
    SearchField,
    TranslatePipe,
  ],
  providers: [MailBoxes],
  templateUrl: './message-list.page.html',
  styles: `
    .tools {
      display: flex;
      gap: 4px;
      align-items: center;
      margin-inline: -8px;
    }
    .tools > h2 {
      flex: 1;
      padding-inline: 8px;
    }
    .tools > :last-child {
      margin-inline-start: auto;
    }
    .list-block > h2 {
      padding-top: 12px;
    }
  `,
})
export class MessageListPage {
  protected readonly actions = inject(MailActions);
  protected readonly boxes = inject(MailBoxes);
  protected readonly modules = inject(Modules);
  private readonly injector = inject(Injector);
  /**
   * A required query throws if it is read before the view exists, so it must not be used in the
   * constructor. It is read in show() after an await.
   */
  private readonly content = viewChild.required(IonContent);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly moreBoxes = MORE_BOXES;
  /**
   * Archived, deleted and null all belong to the third tab, so that tab stays selected while the
   * user picks a box and after the box has opened.
   */
  protected readonly tab = computed((): Tab => {
    const box = this.boxes.chosen();
    return box === 'inbox' || box === 'sent' ? box : 'more';
  });
  /**
   * The unread figure comes from the cached inbox and not from the box on screen, so it remains
   * while another box is shown.
   */
  protected readonly tabs = computed<BarChoice<Tab>[]>(() => [
    {
      value: 'inbox',
      label: text('message.messageList.Inbox'),
      figure: unreadMailCount(this.boxes.cache().inbox),
    },
    { value: 'sent', label: text('message.messageList.SentItems') },
    { value: 'more', label: text('quickLink.More') },
  ]);
  protected readonly moreBox = computed(() =>
    MORE_BOXES.find(({ box }) => box === this.boxes.box()),
  );

  protected readonly status = signal<StatusFilter>('all');
  protected readonly search = signal('');
  protected readonly isSearchOn = signal(false);
  /**
   * The sent box has its search field permanently, the inbox only when it is switched on, and the
   * other boxes have none.
   */
  protected readonly showsSearch = computed(
    () => this.boxes.box() === 'sent' || (this.boxes.box() === 'inbox' && this.isSearchOn()),
  );
  /** Filters that are visible on the screen; no others are applied. */
  private readonly narrowing = computed(() => ({
    status: this.boxes.box() === 'inbox' ? this.status() : 'all',
    search: this.showsSearch() ? this.search() : '',
  }));
  protected readonly all = computed(() => listedMails(this.boxes.data()));
  protected readonly mails = computed(() => matchingMails(this.all(), this.narrowing()));
  protected readonly list = longList(
    this.mails,
    () => [this.boxes.box(), this.narrowing()],
    FIRST_ROWS,
  );
  /** The day headings, by the mail below them. */
  protected readonly headings = computed(() => {
    // A mail gets a heading if its day differs from that of the mail above it; the first is
    // compared with undefined. For Today, Today, Yesterday, the headings go to indexes 0 and 2.
    // Working on the filtered mails moves a heading to the next mail of that day when its first
    // one is hidden.
    const firsts = this.mails().filter(({ day }, index, all) => day !== all[index - 1]?.day);
    // The keys are the mail objects themselves, so a lookup must use the object from mails() and
    // not a copy.
    return new Map(firsts.map(({ mail, day }) => [mail, text(DAY_LABELS[day] ?? day)]));
  });
  protected readonly selection = new ListSelection(() =>
    this.mails().map(({ mail }) => mail.easMessageId),
  );

  constructor() {
    addIcons({
      archiveOutline,
      checkboxOutline,
      checkmark,
      createOutline,
      searchOutline,
      trashOutline,
    });
    // The opener's reply may be as old as its card.
    void this.reload();
    // The id is stored on the device and would otherwise outlast the session.
    onSessionEnd(() => void storeRemove(LAST_OPENED));
    onReturn(() => {
      // Must come before the reload, which fetches only the box that is shown. The boxes dropped
      // here are fetched again when the user next chooses them.
      this.boxes.forgetOthers();
      void this.reload();
    });
  }

  /**
   * An arrow function in a field keeps its `this` when tap() hands it over as a callback. The
   * scroll waits for a successful reload, since the position of the mail depends on the new list.
   */
  protected readonly reload = async (): Promise<void> => {
    if ((await this.boxes.reload()) && this.boxes.box() === 'inbox') await this.scrollBack();
  };

  protected chooseTab(tab: Tab = 'inbox'): Promise<void> {
    return this.show(tab === 'more' ? null : tab);
  }

  protected async show(box: MailBox | null): Promise<void> {
    // If the box could not be loaded, the selection and the scroll position stay as they were.
    if (!(await this.boxes.show(box))) return;
    // The ticked ids belong to the box that was just left.
    this.selection.end();
    await this.content().scrollToTop();
  }

  protected async tap(mail: MailMessage, box: MailBox): Promise<void> {
    const id = mail.easMessageId;
    // While selecting, a tap ticks the mail and does not open it.
    if (this.selection.isOn()) return this.selection.toggle(id);
    // Handed to MailActions as a callback, so the row is not marked as read by the tap itself. It
    // also stores the id that scrollBack() looks for later.
    const markRead = (): void => {
      this.boxes.change(box, id, { statusId: MailStatus.READ });
      void storeSet(LAST_OPENED, String(id));
    };
    await this.actions.open(mail, box, markRead, { refused: this.reload });
  }

  /**
   * The new star arrives in a callback and is written to the cached box, from which the row is
   * drawn again.
   */
  protected toggleStar(mail: MailMessage, box: MailBox): Promise<void> {
    return this.actions.toggleStar(mail, (star) =>
      this.boxes.change(box, mail.easMessageId, { star }),
    );
  }

  /**
   * A swiped mail takes the same path as a selection, as a set of one id. The result tells whether
   * the portal agreed.
   */
  protected moveOne({ easMessageId }: MailMessage, destination: Destination): Promise<boolean> {
    return this.boxes.move(new Set([easMessageId]), destination);
  }

  protected async moveSelected(destination: Destination): Promise<void> {
    // After a refusal the selection stays on, so the user can try again without ticking the mails
    // anew.
    if (await this.boxes.move(this.selection.ids(), destination)) this.selection.end();
  }

  /** Scrolls to the mail that was opened last, which may have moved down in the list. */
  private async scrollBack(): Promise<void> {
    const id = await storeGet(LAST_OPENED);
    if (!id) return;
    // Removed before the search, so that one opened mail causes one scroll at most and later
    // reloads leave the list where the user has moved it.
    await storeRemove(LAST_OPENED);
    // The stored id is text while the mail's id is a number, so a strict comparison would not find
    // it.
    const index = this.mails().findIndex(({ mail }) => isSameValue(mail.easMessageId, id));
    // The index is -1 if the mail has gone or a filter hides it. The page may also have left the
    // document during the awaits above.
    if (index < 0 || !this.host.isConnected) return;
    // A row that is not yet shown has no element to scroll to. For index 12 the list grows until
    // it shows at least 13 rows.
    while (this.list.shown().length <= index) this.list.grow();
    const row = () => this.host.querySelector(`#msg-${CSS.escape(id)}`);
    // The added rows reach the document only with the next render, so the row is looked up inside
    // the callback. The injector is passed explicitly because the injection context is lost after
    // an await.
    afterNextRender(() => row()?.scrollIntoView({ block: 'center', behavior: 'smooth' }), {
      injector: this.injector,
    });
  }
}
