/*
 * Lists the managed posts for a query that the user can change through two chips or a filter page.
 * Each change and each refresh ends in one method, find, which asks the portal and then replaces
 * the query and the rows together. Opening a post loads it first and passes it to the detail page
 * along with the query. The list is loaded when the page is created and again on return to it.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { chevronDown, optionsOutline } from 'ionicons/icons';
import { getSelectLabels } from '@app/common/choice-labels';
import { timeZoneCredential } from '@app/common/credential';
import { getCurrentDate, isToday } from '@app/common/dates/calendar';
import { subBody } from '@app/common/plain-text';
import { Choices } from '@app/components/controls/choices';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { ListState } from '@app/components/controls/list-state/list-state';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { PullRefresh } from '@app/components/controls/pull-refresh/pull-refresh';
import { NewsEntry } from '@app/components/news/news-entry';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { CommonFooter } from '@app/components/shell/footer-bar/common-footer';
import {
  type ManagedPost,
  type ManageNewsListData,
  postStatusColor,
} from '@app/domain/news/manage-news';
import { completedQuery } from '@app/domain/news/manage-query';
import { sentAt } from '@app/domain/news/send-date';
import { DateTimeWithoutYearPipe } from '@app/pipes/date-pipes';
import { TimeOnlyFormatPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { onReturn } from '@app/providers/navigation/page-lifecycle';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { NewsService } from '@app/providers/news/news.service';
import type { CallOptions } from '@app/providers/portal/portal';

/**
 * Pairs the field of the query that holds the choice with the field that lists its options. The
 * literal types let both be used to index the query.
 */
const CHIPS = [
  { field: 'status', items: 'statusItems', title: 'supervisor.messageBoard.Status' },
  { field: 'mean', items: 'dateRangeMeanItems', title: 'supervisor.messageBoard.SortBy' },
] as const;

/** The posts that need approval, and those already decided. */
@Component({
  selector: 'app-manage-news-list',
  imports: [
    CommonFooter,
    CommonHeader,
    DateTimeWithoutYearPipe,
    IonContent,
    PageHeader,
    IonIcon,
    IonToolbar,
    ListEnd,
    ListState,
    NewsEntry,
    PullRefresh,
    TimeOnlyFormatPipe,
    TranslatePipe,
  ],
  templateUrl: './manage-news-list.page.html',
})
export class ManageNewsListPage {
  private readonly choices = inject(Choices);
  private readonly news = inject(NewsService);
  private readonly pages = inject(Pages);

  /**
   * The signals are declared further down, so they are passed through a function and not read
   * here.
   */
  protected readonly load = new ListLoad(() => [this.query, this.posts]);
  /** The query to which the displayed rows belong. It changes only after the portal has answered. */
  protected readonly query = signal(
    completedQuery(currentPage('manage-news-list').parameters.requestListData),
  );
  /**
   * Undefined means that no answer has come yet, while an empty array means that the portal found
   * nothing.
   */
  protected readonly posts = signal<readonly ManagedPost[] | undefined>(undefined);
  protected readonly list = longList(() => this.posts() ?? []);
  protected readonly chips = CHIPS;
  protected readonly labelOf = getSelectLabels;
  protected readonly statusColor = postStatusColor;
  protected readonly sentAt = sentAt;
  protected readonly subBody = subBody;
  protected readonly isOfToday = (post: ManagedPost): boolean => {
    const sent = sentAt(post);
    // A post without a send date is treated like one of today.
    return !sent || isToday(sent, getCurrentDate());
  };

  /**
   * An arrow function, because it is handed on as a callback. It must be declared above the next
   * field, which reads it during initialization.
   */
  protected readonly refresh = (): Promise<void> => this.find(this.query());
  private readonly returns = onReturn(this.refresh);

  constructor() {
    addIcons({ chevronDown, optionsOutline });
    void this.refresh();
  }

  protected async choose({ field, items, title }: (typeof CHIPS)[number]): Promise<void> {
    const query = this.query();
    const value = await this.choices.choose(query[items] ?? [], query[field], { title });
    // Undefined means that nothing was chosen; other falsy values are valid choices and must get
    // through. The new query goes to find and not into the signal, so the chip keeps its old label
    // until the portal has answered.
    if (value !== undefined) await this.find({ ...query, [field]: value }, { overlay: true });
  }

  protected async openFilter(): Promise<void> {
    // The return from the filter would otherwise reload the list with the old query, just before
    // find loads it with the new one.
    const query = await this.returns.withoutReload(
      this.pages.open('manage-news-list-filter', { requestListData: this.query() }),
    );
    if (query) await this.find(query, { overlay: true });
  }

  protected async open({ messageId }: ManagedPost): Promise<void> {
    // The message ID is added to a copy, so the query of the list stays free of it. The detail
    // page keeps this copy and uses it to load the same post again.
    const query = { ...this.query(), messageId };
    const load = () =>
      this.news.loadMessageForMessageBoard({ ...query, credential: timeZoneCredential() });
    // The detail page opens only with a loaded post. If the portal refuses, the list is refreshed.
    const { ok, reply } = await this.pages.loadFor('manage-news-detail', load, {
      refused: this.refresh,
    });
    if (!ok) return;
    await this.pages.open('manage-news-detail', { requestDetailData: reply, query });
  }

  private async find(query: ManageNewsListData, options?: CallOptions): Promise<void> {
    const { ok, reply } = await this.load.call(
      () => this.news.findAllMessageList({ ...query, credential: timeZoneCredential() }),
      options,
    );
    // After a failure neither signal has changed, so the chips still describe the rows on display.
    if (!ok) return;
    const { startDate, endDate } = query;
    // The query in the reply takes over if there is one, but the dates stay as they were asked
    // for. They have to follow the spread, or the dates of the reply would win.
    this.query.set({ ...(reply.mobileCombineMessageList ?? query), startDate, endDate });
    this.posts.set(reply.newCmsMessageList ?? []);
  }
}
