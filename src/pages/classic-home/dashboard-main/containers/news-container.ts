/*
 * Loads the message board and shows its top posts, with the number of unread posts at the heading.
 * The board is updated whenever the page is shown with a connection, and again on retry. Posts,
 * count and state are all derived from that one load. The post opener is provided by this
 * component and serves both to open a post and to tell whether it has been read.
 */
import { Component, computed, inject } from '@angular/core';
import { timeZoneCredential } from '@app/common/credential';
import { NewsStrip } from '@app/components/news/news-strip';
import { sortedPosts } from '@app/domain/news/message-board';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { NewsService } from '@app/providers/news/news.service';
import { PostOpener } from '@app/providers/news/post-opener';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';
import { HomeData } from '../home-data';

/** The top posts, and how many posts of the whole board are unread. They load with every visit of the home. */
@Component({
  selector: 'app-news-container',
  imports: [CardFrame, NewsStrip, TranslatePipe],
  providers: [PostOpener],
  template: `
    <app-card-frame
      [heading]="'common.news' | translate"
      [count]="unreadCount()"
      [open]="openList"
      [state]="state()"
      [none]="'news.none' | translate"
      [reason]="board.reason()"
      (retry)="board.update()"
    >
      <app-news-strip [posts]="topPosts()" (chosen)="opener.openAnyway($event)" />
    </app-card-frame>
  `,
})
export class NewsContainer extends HomeContainer {
  private readonly modules = inject(Modules);
  private readonly news = inject(NewsService);

  protected readonly opener = inject(PostOpener);
  protected readonly board = new HomeData(this.home, () =>
    this.news.loadMessageBoard(timeZoneCredential()),
  );
  protected readonly topPosts = computed(() =>
    sortedPosts(this.board.data()?.newCmsMessageTopList),
  );
  /**
   * Counts over the full list and not over the top posts: 10 posts of which 7 are read give 3,
   * even if fewer are displayed. Without data the count is 0.
   */
  protected readonly unreadCount = computed(() => {
    const posts = this.board.data()?.newCmsMessageList ?? [];
    return posts.filter((post) => !this.opener.isRead(post)).length;
  });
  /**
   * Judged by the top posts, although the unread count may come from other posts.
   */
  protected readonly state = computed(() => this.board.stateWith(this.topPosts()));
  protected readonly openList = () => this.modules.open('news-list');

  constructor() {
    super();
    whileShown(() => {
      // Without a connection the update is skipped, so the board keeps what it has.
      if (UiTool.connected) void this.board.update();
    });
  }
}
