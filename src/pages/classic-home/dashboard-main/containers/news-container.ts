import { Component, computed, inject, signal } from '@angular/core';
import { timeZoneCredential } from '@app/common/credential';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { NewsStrip } from '@app/components/news/news-strip';
import { type MessageBoardData, sortedPosts } from '@app/domain/news/message-board';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { NewsService } from '@app/providers/news/news.service';
import { PostOpener } from '@app/providers/news/post-opener';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CardFrame, cardState } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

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
      [reason]="load.reason()"
      (retry)="refresh()"
    >
      <app-news-strip [posts]="topPosts()" (chosen)="opener.openAnyway($event)" />
    </app-card-frame>
  `,
})
export class NewsContainer extends HomeContainer {
  private readonly modules = inject(Modules);
  private readonly news = inject(NewsService);

  protected readonly opener = inject(PostOpener);
  protected readonly load = new ListLoad();
  private readonly board = signal<MessageBoardData | undefined>(undefined);
  protected readonly topPosts = computed(() => sortedPosts(this.board()?.newCmsMessageTopList));
  protected readonly unreadCount = computed(() => {
    const posts = this.board()?.newCmsMessageList ?? [];
    return posts.filter((post) => !this.opener.isRead(post)).length;
  });
  protected readonly state = computed(() => {
    if (this.board()) return cardState(true, this.topPosts());
    return this.load.state() === 'failed' ? 'failed' : 'loading';
  });
  protected readonly openList = () => this.modules.open('news-list');

  constructor() {
    super();
    whileShown(() => {
      if (UiTool.connected) void this.refresh();
    });
  }

  protected async refresh(): Promise<void> {
    const { ok, reply, error } = await this.load.call(
      () => this.news.loadMessageBoard(timeZoneCredential()),
      { silent: true },
    );
    if (ok) this.board.set(reply);
    else if (error) this.home.tell(error);
  }
}
