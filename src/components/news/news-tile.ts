/*
 * Shows one post as an upright entry: a shortened subject, a line of small print and, while the
 * post is unread, a chip. The parent decides whether it is read, and the tile passes the entry's
 * `chosen` on.
 */
import { Component, computed, input, output } from '@angular/core';
import { subBody } from '@app/common/plain-text';
import type { NewsPost } from '@app/domain/news/message-board';
import { newsAge } from '@app/domain/news/send-date';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { NewsEntry } from './news-entry';

const MAX_SUBJECT_LENGTH = 35;
const MAX_CATEGORY_LENGTH = 20;

/** A post in a strip that scrolls sideways. */
@Component({
  selector: 'app-news-tile',
  imports: [NewsEntry, TranslatePipe],
  template: `
    <app-news-entry class="upright" [post]="post()" (chosen)="chosen.emit()">
      <b [style.font-weight]="isRead() ? 400 : null">{{ subject() }}</b>
      <small>{{ details() }}</small>
      @if (!isRead()) {
        <small>
          <span class="chip" style="--state: var(--accent)">{{ 'news.unread' | translate }}</span>
        </small>
      }
    </app-news-entry>
  `,
})
export class NewsTile {
  readonly post = input.required<NewsPost>();
  readonly isRead = input.required<boolean>();
  readonly chosen = output();

  protected readonly subject = computed(() => subBody(this.post().subject, MAX_SUBJECT_LENGTH));
  protected readonly details = computed(() => {
    const category = subBody(this.post().msgDspSectionTypeName, MAX_CATEGORY_LENGTH);
    // An empty part is dropped before the join, so the dot stands only between two texts: an age
    // without a category has none after it.
    return [newsAge(this.post()), category].filter(Boolean).join(' · ');
  });
}
