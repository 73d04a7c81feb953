import { inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { NewsPost } from '@app/domain/news/message-board';
import { Pages } from '@app/providers/navigation/pages';
import { NewsService } from './news.service';

/** The way from a list of news to one of its posts. Each list provides its own, which remembers what was opened there. */
@Injectable()
export class PostOpener {
  private readonly news = inject(NewsService);
  private readonly pages = inject(Pages);
  private readonly opened = signal<ReadonlySet<number>>(new Set());

  /** An opened post counts at once: the portal gets its read receipt a moment later. */
  isRead({ read, messageId }: NewsPost): boolean {
    return !!read || this.opened().has(messageId);
  }

  /** `complete` adds what only the list knows. */
  async open({ messageId }: NewsPost, complete = (post: NewsPost) => post): Promise<void> {
    if (!messageId) return;
    const { ok, reply } = await this.pages.loadFor('news-detail', () =>
      this.news.loadMessageFromMessageBoard(requestCredential({ paramLong1: messageId })),
    );
    if (!ok) return;
    this.opened.update((ids) => new Set(ids).add(messageId));
    await this.pages.open('news-detail', { requestDetailData: complete(reply) });
  }
}
