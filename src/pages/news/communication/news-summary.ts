import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { timeZoneCredential } from '@app/common/credential';
import { NewsTile } from '@app/components/news/news-tile';
import { sortedPosts } from '@app/domain/news/message-board';
import { Modules } from '@app/providers/navigation/modules.service';
import { NewsService } from '@app/providers/news/news.service';
import { PostOpener } from '@app/providers/news/post-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { CardLoad } from './card-load';

/** The posts of the news board, side by side. */
@Component({
  selector: 'app-news-summary',
  imports: [CardFrame, NewsTile, TranslatePipe],
  providers: [PostOpener],
  template: `
    <app-card-frame
      [heading]="'common.news' | translate"
      [count]="unreadCount()"
      [open]="openList"
      [state]="board.state(posts())"
      [none]="'news.none' | translate"
      (retry)="board.refresh()"
    >
      <!-- A tap on a player must not open the list. -->
      <div class="strip" role="presentation" (click)="$event.stopPropagation()">
        @for (post of posts(); track post.messageId) {
          <app-news-tile
            [post]="post"
            [isRead]="opener.isRead(post)"
            (chosen)="opener.open(post)"
          />
        }
      </div>
    </app-card-frame>
  `,
})
export class NewsSummary {
  private readonly modules = inject(Modules);
  private readonly news = inject(NewsService);

  protected readonly opener = inject(PostOpener);
  protected readonly board = new CardLoad(() => this.news.loadMessageBoard(timeZoneCredential()));
  protected readonly posts = computed(() => sortedPosts(this.board.data()?.newCmsMessageList));
  protected readonly unreadCount = computed(
    () => this.posts().filter((post) => !this.opener.isRead(post)).length,
  );
  protected readonly openList = () => this.modules.open('news-list');
}
