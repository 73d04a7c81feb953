import { Component, inject, input, output } from '@angular/core';
import type { NewsPost } from '@app/domain/news/message-board';
import { PostOpener } from '@app/providers/news/post-opener';
import { NewsTile } from './news-tile';

/** Posts side by side, in a card that provides a `PostOpener`. */
@Component({
  selector: 'app-news-strip',
  imports: [NewsTile],
  // A tap on a player must not open what the card leads to.
  host: { class: 'strip', role: 'presentation', '(click)': '$event.stopPropagation()' },
  template: `
    @for (post of posts(); track post.messageId) {
      <app-news-tile [post]="post" [isRead]="opener.isRead(post)" (chosen)="chosen.emit(post)" />
    }
  `,
})
export class NewsStrip {
  readonly posts = input.required<readonly NewsPost[]>();
  readonly chosen = output<NewsPost>();

  protected readonly opener = inject(PostOpener);
}
