import { inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { NewsPost } from '@app/domain/news/message-board';
import { Pages } from '@app/providers/navigation/pages';
import type { CallOptions, CallResult } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { NewsService } from './news.service';

/** The way from a list of news to one of its posts. Each list provides its own, which remembers what was opened there. */
@Injectable()
export class PostOpener {
  private readonly news = inject(NewsService);
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  private readonly opened = signal<ReadonlySet<number>>(new Set());

  /** An opened post counts at once: the portal gets its read receipt a moment later. */
  isRead({ read, messageId }: NewsPost): boolean {
    return !!read || this.opened().has(messageId);
  }

  /** `complete` adds what only the list knows. */
  async open(post: NewsPost, complete = (post: NewsPost) => post): Promise<void> {
    if (!post.messageId) return;
    const { ok, reply } = await this.load(post);
    if (ok) await this.show(complete(reply));
  }

  /** For a list whose posts are whole: one that cannot be loaded is shown as the list has it. */
  async openAnyway(post: NewsPost): Promise<void> {
    const { ok, reply, error } = await this.load(post, { silent: true });
    if (ok) return this.show(reply);
    // The user has gone elsewhere meanwhile.
    if (!error) return;
    if (typeof error === 'string') void this.uiTool.showToast(error);
    await this.pages.open('news-detail', { requestDetailData: post });
  }

  private load({ messageId }: NewsPost, options?: CallOptions): Promise<CallResult<NewsPost>> {
    return this.pages.loadFor(
      'news-detail',
      () => this.news.loadMessageFromMessageBoard(requestCredential({ paramLong1: messageId })),
      options,
    );
  }

  private async show(post: NewsPost): Promise<void> {
    this.opened.update((ids) => new Set(ids).add(post.messageId));
    await this.pages.open('news-detail', { requestDetailData: post });
  }
}
