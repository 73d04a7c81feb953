/*
 * Shows the posts of the message board as a strip in a card and counts those not yet read. The
 * board is loaded through CardLoad, sorted, and passed to the strip, which reports the chosen post
 * back to be opened. PostOpener both opens posts and answers whether a post is read. It is
 * provided by this component, so each card has its own instance.
 */
import { Component, computed, inject } from '@angular/core';
import { timeZoneCredential } from '@app/common/credential';
import { NewsStrip } from '@app/components/news/news-strip';
import { type NewsPost, sortedPosts } from '@app/domain/news/message-board';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';
import { NewsService } from '@app/providers/news/news.service';
import { PostOpener } from '@app/providers/news/post-opener';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { CardLoad } from './card-load';

/** The posts of the news board, side by side. */
@Component({
  selector: 'app-news-summary',
  imports: [CardFrame, NewsStrip, TranslatePipe],
  providers: [PostOpener],
  template: `
    <app-card-frame
      [heading]="'common.news' | translate"
      [count]="unreadCount()"
      [open]="openList"
      [state]="board.stateWith(posts())"
      [none]="'news.none' | translate"
      (retry)="board.refresh()"
    >
      <app-news-strip [posts]="posts()" (chosen)="open($event)" />
    </app-card-frame>
  `,
})
export class NewsSummary {
  private readonly modules = inject(Modules);
  private readonly news = inject(NewsService);

  protected readonly opener = inject(PostOpener);
  protected readonly board = new CardLoad(() => this.news.loadMessageBoard(timeZoneCredential()));
  /**
   * The optional access covers the time before the first answer, when there is no board;
   * sortedPosts then receives undefined.
   */
  protected readonly posts = computed(() => sortedPosts(this.board.data()?.newCmsMessageList));
  /**
   * The strip gets every post, but the count leaves out read ones: six posts of which two are read
   * give 4.
   */
  protected readonly unreadCount = computed(
    () => this.posts().filter((post) => !this.opener.isRead(post)).length,
  );
  protected readonly openList = () => this.modules.open('news-list');

  protected open(post: NewsPost): Promise<void> {
    // A refusal reloads the board, so that the strip shows its current posts.
    return this.opener.open(post, undefined, { refused: () => this.board.refresh() });
  }
}
