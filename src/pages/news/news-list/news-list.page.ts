/*
 * Keeps the whole board in one signal and derives what is displayed from it and the filter
 * conditions. A refresh replaces the board, while the controls, the filter page and a new day
 * replace the conditions; either change recomputes the posts, the unread count and the labels. The
 * board is fetched on creation, on return to the page and on a new day. Opening a post goes
 * through the `PostOpener`, which also tells which posts are read.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { albums, albumsOutline, chevronDown, optionsOutline, searchOutline } from 'ionicons/icons';
import { getSelectLabels } from '@app/common/choice-labels';
import { timeZoneCredential } from '@app/common/credential';
import { isToday } from '@app/common/dates/calendar';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { Choices } from '@app/components/controls/choices';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { NewsTile } from '@app/components/news/news-tile';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import { ALL, messageIds, type NewsPost, withNeighbours } from '@app/domain/news/message-board';
import {
  categoryChoices,
  conditionsOn,
  defaultConditions,
  DisplayMode,
  filterBoard,
  type NewsFilterConditions,
  readStatusChoices,
} from '@app/domain/news/news-filter';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { NewsService } from '@app/providers/news/news.service';
import { PostOpener } from '@app/providers/news/post-opener';
import { currentTime, onNewDay } from '@app/providers/ui/current-time';
import { NewsRow } from './news-row';

/** The news board. The portal sends all posts, and the app filters them. */
@Component({
  selector: 'app-news-list',
  imports: [
    CommonFooter,
    CommonHeader,
    DatePickerBox,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    NewsRow,
    NewsTile,
    PullRefresh,
    SearchField,
    TranslatePipe,
  ],
  providers: [PostOpener],
  templateUrl: './news-list.page.html',
})
export class NewsListPage {
  private readonly choices = inject(Choices);
  private readonly news = inject(NewsService);
  private readonly pages = inject(Pages);

  /**
   * An empty board stands in if the opener passed none, so the filter has something to work on
   * before the first reply.
   */
  private readonly board = signal(currentPage('news-list').parameters.messageItemData ?? {});

  /**
   * Provided by this component, so the page has an instance of its own.
   */
  protected readonly opener = inject(PostOpener);
  protected readonly load = new ListLoad(() => [this.board]);
  /**
   * Can be written to by the user's choices, yet is recomputed when the day changes. At first
   * there is no last value and the defaults apply; later `conditionsOn` gets the new day, the last
   * conditions and the day they were made for, so the user's choices can be carried over.
   */
  protected readonly conditions = linkedSignal<Date, NewsFilterConditions>({
    source: computed(currentTime(), { equal: isToday }),
    // Times on the same day count as equal. A tick from 10:00 to 10:01 therefore leaves the
    // conditions alone, while one past midnight recomputes them.
    computation: (today, last) =>
      last ? conditionsOn(today, last.value, last.source) : defaultConditions(today),
  });
  protected readonly isSearching = signal(false);
  protected readonly shown = computed(() => filterBoard(this.board(), this.conditions()));
  protected readonly list = longList(() => this.shown().posts, this.conditions);
  /**
   * A post can be among the posts and the top posts at once, so ids are counted and not entries:
   * unread posts 1 and 2 with unread top post 2 give 2, not 3.
   */
  protected readonly unreadCount = computed(() => {
    const { posts, topPosts } = this.shown();
    const unread = [...posts, ...topPosts].filter((post) => !this.opener.isRead(post));
    return new Set(messageIds(unread)).size;
  });
  protected readonly showsTopPosts = computed(
    () => this.conditions().listDisplayModesId === DisplayMode.WITH_TOP_POSTS,
  );
  protected readonly status = computed(() =>
    getSelectLabels(readStatusChoices(), this.conditions().readUnreadId),
  );
  /** The conditions that no control on the page shows. */
  protected readonly hiddenConditions = computed(() => {
    // The search text is listed only while the search field is closed. Conditions that do not
    // apply yield a falsy entry, which is dropped before joining: a category “Safety” and the
    // search “gloves” give `Safety · “gloves”`, and no condition gives an empty string.
    const { categoryId, highImportanceOnly, search } = this.conditions();
    const labels = [
      !isSameValue(categoryId, ALL) && getSelectLabels(this.board().categorys, categoryId),
      highImportanceOnly && text('additionalTranslation.HighImportanceOnly'),
      !this.isSearching() && search && `“${search}”`,
    ];
    return labels.filter(Boolean).join(' · ');
  });

  constructor() {
    addIcons({ albums, albumsOutline, chevronDown, optionsOutline, searchOutline });
    void this.refresh();
    onReturn(this.refresh);
    onNewDay(this.refresh);
  }

  /**
   * An arrow function in a field, because it is handed over as a bare callback and must keep its
   * `this`. Fields are initialised before the constructor body runs, so it can be used there
   * although it is declared below.
   */
  protected readonly refresh = async (): Promise<void> => {
    const { ok, reply } = await this.load.call(() =>
      this.news.loadMessageBoard(timeZoneCredential()),
    );
    // After a failed call the previous board stays on display.
    if (ok) this.board.set(reply);
  };

  /**
   * Replaces the named fields and keeps the rest, so one control does not undo what another has
   * set.
   */
  protected change(changes: Partial<NewsFilterConditions>): void {
    this.conditions.update((conditions) => ({ ...conditions, ...changes }));
  }

  protected toggleTopPosts(): void {
    // Any mode other than the one with top posts switches to that one.
    const mode = this.showsTopPosts() ? DisplayMode.LIST : DisplayMode.WITH_TOP_POSTS;
    this.change({ listDisplayModesId: mode });
  }

  protected async chooseStatus(): Promise<void> {
    const readUnreadId = await this.choices.choose(
      readStatusChoices(),
      this.conditions().readUnreadId,
      { title: 'dashboard.dsReviewRequests.Status', ok: 'common.Done' },
    );
    // Undefined means that nothing was chosen. The explicit comparison lets a falsy choice such as
    // 0 through.
    if (readUnreadId !== undefined) this.change({ readUnreadId });
  }

  protected async openFilter(): Promise<void> {
    const conditions = await this.pages.open('news-list-filter', {
      categories: categoryChoices(this.board()),
      filterConditions: this.conditions(),
    });
    // Without an answer from the filter page the conditions stay. An answer replaces them as a
    // whole, since that page started from the full set.
    if (conditions) this.conditions.set(conditions);
  }

  /**
   * `list` is the list in which the post was tapped, and it determines the neighbours to step to.
   */
  protected async open(post: NewsPost, list: readonly NewsPost[]): Promise<void> {
    // Completes the reply with what the board knows. `??` prefers the board's value unless it is
    // null or undefined, so `isFeedback: false` on the board wins over true in the reply.
    const complete = (reply: NewsPost): NewsPost => ({
      ...withNeighbours(reply, list),
      reactionCountMap: post.reactionCountMap ?? reply.reactionCountMap,
      isFeedback: post.isFeedback ?? reply.isFeedback,
    });
    await this.opener.open(post, complete, { refused: this.refresh });
  }
}
