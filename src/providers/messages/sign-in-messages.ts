import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { type MailMessage, MailStatus, type SignInMails } from '@app/domain/messages/mail';
import { neighboursOf, type NewsPost } from '@app/domain/news/message-board';
import { Pages } from '@app/providers/navigation/pages';
import { NewsService } from '@app/providers/news/news.service';
import { type CallResult, Portal } from '@app/providers/portal/portal';
import { onSessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MailActions } from './mail-actions';
import { MessageService } from './message.service';
import { NotificationService } from './notification.service';

type Answer = 'next' | 'view' | 'previous';

const ANSWERS: Record<Answer, string> = {
  next: 'task.taskList.Next',
  view: 'common.view',
  previous: 'task.taskList.Previous',
};

/** What the portal puts before the user after the login: the posts that everybody must see, else new mails. */
@Injectable({ providedIn: 'root' })
export class SignInMessages {
  private readonly mailActions = inject(MailActions);
  private readonly message = inject(MessageService);
  private readonly news = inject(NewsService);
  private readonly notifications = inject(NotificationService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private wereShown = false;

  constructor() {
    onSessionEnd(() => (this.wereShown = false));
  }

  /** Shows them once after each login. */
  async show(): Promise<void> {
    if (this.wereShown || !UiTool.connected) return;
    this.wereShown = true;
    if (appState.userInfo?.showTargetMessage) {
      const { ok, reply, error } = await this.find(() =>
        this.news.loadTargetMessage(requestCredential()),
      );
      if (ok && reply.targetMessageIdList?.length) return this.showPosts(reply as NewsPost);
      // The mails are shown if the portal refused the posts, but not after a network error.
      if (typeof error !== 'string') return;
    }
    const { reply } = await this.find(() =>
      this.message.loadLoginPopupMessageListUI15(requestCredential()),
    );
    if (reply) await this.showMails(reply);
  }

  private async showPosts(first: NewsPost): Promise<void> {
    // Loading a post tells the portal that it was seen.
    void this.find(() => this.loadPost(first.messageId));
    const { targetMessageIdList } = first;
    let post: NewsPost | undefined = first;
    while (post) {
      const neighbours = neighboursOf(post);
      const message = `<b>${text('home.home.viewTargetMessage')}</b><br>${post.subject}`;
      const answer = await this.ask(message, neighbours);
      if (answer === 'view') {
        const { messageId } = post;
        await this.pages.open('manage-news-detail', {
          requestDetailData: post,
          query: { messageId },
        });
        return;
      }
      const id = answer && neighbours[answer];
      if (!id) return;
      const { reply }: CallResult<NewsPost> = await this.portal.call(() => this.loadPost(id));
      post = reply && { ...reply, targetMessageIdList };
    }
  }

  private async showMails({ messageListAllUI15, messageId }: SignInMails): Promise<void> {
    const mails = messageListAllUI15 ?? [];
    const first = mails.find(({ easMessageId }) => isSameValue(easMessageId, messageId));
    let mail = first ?? mails.at(0);
    while (mail) {
      void this.markRead(mail);
      const index = mails.indexOf(mail);
      const neighbours = { previous: mails[index - 1], next: mails[index + 1] };
      const answer = await this.ask(mail.subject ?? '', neighbours);
      if (answer === 'view') return this.mailActions.open(mail, 'inbox');
      mail = answer && neighbours[answer];
    }
  }

  private async ask(
    message: string,
    { next, previous }: { next?: unknown; previous?: unknown },
  ): Promise<Answer | undefined> {
    const { view } = ANSWERS;
    return this.uiTool.ask<Answer>({
      title: 'message.messageCompose.title',
      message,
      answers: {
        ...(next ? { next: ANSWERS.next } : {}),
        view,
        ...(previous ? { previous: ANSWERS.previous } : {}),
      },
      cancel: null,
      mustAnswer: true,
    });
  }

  /** The portal counts a mail as read once it was loaded. */
  private async markRead(mail: MailMessage): Promise<void> {
    if (!isSameValue(mail.statusId, MailStatus.UNREAD)) return;
    const slots = { paramLong1: mail.easMessageId, paramString3: mail.color ?? null };
    const { ok } = await this.portal.call(() => this.message.loadMessage(requestCredential(slots)));
    if (!ok) return;
    mail.statusId = MailStatus.READ;
    await this.notifications.notifyRefresh();
  }

  private loadPost(messageId: number): Promise<NewsPost> {
    return this.news.loadMessageFromMessageBoard(requestCredential({ paramLong1: messageId }));
  }

  /** The user did not ask for these messages, so errors are only logged. */
  private async find<Reply>(request: () => Promise<Reply>): Promise<CallResult<Reply>> {
    const result = await this.portal.call(request, { overlay: false, silent: true });
    if (result.error) console.log('No sign-in messages:', result.error);
    return result;
  }
}
