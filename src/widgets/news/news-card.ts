/*
 * Loads the message board, merges its posts into one list and shows the first of them, as many as
 * the card's size allows. The 2x2 card can narrow that list by category; the badge counts unread
 * posts over the whole list at any size. The loaded board is also what the news page receives, and
 * a refused post causes it to be loaded again.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { timeZoneCredential } from '@app/common/credential';
import { widgetTimeLabel } from '@app/common/dates/widget-time-label';
import { textOf } from '@app/common/records';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { NewsPicture } from '@app/components/news/news-picture';
import { newsPreviewImage } from '@app/domain/news/media';
import {
  ALL,
  filterNewsByCategory,
  type NewsPost,
  withNeighbours,
} from '@app/domain/news/message-board';
import {
  isUnreadNews,
  mergeNewsPosts,
  newsCategoryTabs,
  newsSummary,
  widgetLayoutForSize,
} from '@app/domain/news/news-preview';
import type { Choice } from '@app/domain/session/choice';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { NewsService } from '@app/providers/news/news.service';
import { PostOpener } from '@app/providers/news/post-opener';
import { CardData } from '@app/widgets/shared/card-data';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { SollantWidgetBase } from '@app/widgets/shared/widget-base';

/**
 * Keyed by layout, so a further layout needs a number here before it can index this table.
 */
const MAX_SHOWN = { '1x1': 1, '2x1': 2, '2x2': 4 };

/** The newest posts: as pictures on the small cards, as a list by category on the large one. */
@Component({
  selector: 'app-widget-news',
  imports: [CardFrame, ChoiceBar, NewsPicture, TranslatePipe],
  providers: [PostOpener],
  host: { '[attr.data-size]': 'layout()' },
  templateUrl: './news-card.html',
  styleUrl: './news-card.css',
})
export class NewsCard extends SollantWidgetBase {
  private readonly news = inject(NewsService);
  private readonly opener = inject(PostOpener);
  private readonly pages = inject(Pages);

  protected readonly board = new CardData(() => this.news.loadMessageBoard(timeZoneCredential()));
  private readonly posts = computed(() => mergeNewsPosts(this.board.data()));
  /** Only the large card shows the tabs, so only it is narrowed by them. */
  private readonly listed = computed(() =>
    filterNewsByCategory(this.posts(), this.layout() === '2x2' ? (this.category() ?? ALL) : ALL),
  );

  /**
   * Sizes are reduced to a known layout here; the checks below compare this value and not the
   * widget's raw size.
   */
  protected readonly layout = computed(() => widgetLayoutForSize(this.widget()?.size));
  protected readonly tabs = computed(() =>
    newsCategoryTabs(this.board.data() ?? {}, text('common.all')).map(({ id, label, count }) => ({
      value: id,
      label,
      figure: count || undefined,
    })),
  );
  /** The chosen category stays after a reload, as long as it has a tab. */
  protected readonly category = linkedSignal<
    BarChoice<Choice['value']>[],
    Choice['value'] | undefined
  >({
    source: this.tabs,
    // Looks for the earlier choice among the new tabs and returns to ALL when it is gone. On the
    // first run there is no earlier value, which normally ends at ALL as well.
    computation: (tabs, before) => tabs.find(({ value }) => value === before?.value)?.value ?? ALL,
  });
  protected readonly items = computed(() =>
    this.listed()
      .slice(0, MAX_SHOWN[this.layout()])
      .map((post) => ({
        post,
        title: textOf(post.subject).trim(),
        imageUrl: newsPreviewImage(post),
        summary: newsSummary(post),
        timeLabel: widgetTimeLabel(post.sendDate),
        unread: isUnreadNews(post),
      })),
  );
  /**
   * With 9 posts in the chosen category the 2x2 card shows 4 and gives 5; smaller cards give 0.
   */
  protected readonly moreCount = computed(() =>
    this.layout() === '2x2' ? this.listed().length - this.items().length : 0,
  );
  /** The smallest card has room for the number alone. */
  protected readonly badge = computed(() => {
    // Counted over the merged posts and not the listed ones, so choosing a category leaves the
    // badge alone.
    const count = this.posts().filter(isUnreadNews).length;
    if (!count || this.layout() === '1x1') return count;
    return text('sollant.widgets.news.unreadBadge', { count });
  });
  /**
   * The 2x2 card takes the board's state as it is; smaller ones pass in the merged posts, not just
   * those shown.
   */
  protected readonly state = computed(() =>
    this.layout() === '2x2' ? this.board.state() : this.board.stateWith(this.posts()),
  );

  /**
   * Loads the board first if there is none and reads it again afterwards. If it is still missing,
   * no page opens.
   */
  protected readonly openList = async (): Promise<void> => {
    if (!this.board.data()) await this.board.refresh();
    const messageItemData = this.board.data();
    if (messageItemData) await this.pages.open('news-list', { messageItemData });
  };

  /**
   * The reply is joined with neighbours from the full merged list, so the chosen category does not
   * limit them.
   */
  protected async openPost(post: NewsPost): Promise<void> {
    await this.opener.open(post, (reply) => withNeighbours(reply, this.posts()), {
      refused: () => this.board.refresh(),
    });
  }
}
