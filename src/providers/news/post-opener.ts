import { inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import type { NewsPost } from '@app/domain/news/message-board';
import { type LoadOptions, Pages } from '@app/providers/navigation/pages';
import type { CallResult } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { NewsService } from './news.service';

/** Opens the posts of a list of news. Each list provides its own, which remembers the posts that were opened there. */
@Injectable()
export class PostOpener {
  private readonly news = inject(NewsService);
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  private readonly opened = signal<ReadonlySet<number>>(new Set());

  /** An opened post counts as read at once: the portal gets its read receipt a moment later. */
  isRead({ read, messageId }: NewsPost): boolean {
    return !!read || this.opened().has(messageId);
  }

  /** `complete` adds the fields that only the list has. */
  async open(
    post: NewsPost,
    complete = (post: NewsPost) => post,
    options?: LoadOptions,
  ): Promise<void> {
    if (!post.messageId) return;
    const { ok, reply } = await this.load(post, options);
    if (ok) await this.show(complete(reply));
  }

  /** For a list that holds complete posts: one that cannot be loaded is shown as it is in the list. */
  async openAnyway(post: NewsPost): Promise<void> {
    const { ok, reply, error } = await this.load(post, { silent: true });
    if (ok) return this.show(reply);
    // The user has gone elsewhere meanwhile.
    if (!error) return;
    if (typeof error === 'string') void this.uiTool.showToast(error);
    await this.pages.open('news-detail', { requestDetailData: post });
  }

  private load({ messageId }: NewsPost, options?: LoadOptions): Promise<CallResult<NewsPost>> {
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
