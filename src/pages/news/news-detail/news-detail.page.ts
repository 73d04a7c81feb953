/*
 * Shows one news post held in a signal, and replaces that signal when the user steps to a
 * neighbour, votes or reacts. The media, the neighbours and the right to vote are derived from the
 * post, while the offers are set separately by `load`. Stepping and voting both go through `load`,
 * which fetches a post by its id; a reaction is merged into the post already on display. These
 * three share one `Load`, which is cancelled with the page. A read receipt follows the first
 * display and each successful step.
 */
import { Component, computed, DestroyRef, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronBack, chevronForward } from 'ionicons/icons';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { mediaWithPreview } from '@app/domain/news/media';
import { neighboursOf, type NewsPost } from '@app/domain/news/message-board';
import { hasVoted } from '@app/domain/news/poll';
import { afterReaction, type NewsReactionCode } from '@app/domain/news/reactions';
import { HtmlPipe } from '@app/pipes/html.pipe';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { DashboardService } from '@app/providers/home/dashboard.service';
import { MessageService } from '@app/providers/messages/message.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { NewsService } from '@app/providers/news/news.service';
import { Load, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { NewsFiles } from '../news-files';
import { NewsMedia } from '../news-media';
import { NewsPollCard } from './news-poll-card';
import { ReactionBar } from './reaction-bar';

/** A news post with its poll, and buttons for the previous and next post of the list. */
@Component({
  selector: 'app-news-detail',
  imports: [
    CommonHeader,
    HtmlPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    NewsFiles,
    NewsMedia,
    NewsPollCard,
    ReactionBar,
    TranslatePipe,
  ],
  templateUrl: './news-detail.page.html',
  styles: `
    ion-footer {
      flex-wrap: nowrap;
      align-items: center;
      justify-content: space-between;
    }
    .icon:last-child {
      margin-inline-end: -12px;
    }
    h1 {
      overflow-wrap: anywhere;
    }
  `,
})
export class NewsDetailPage {
  private readonly dashboard = inject(DashboardService);
  private readonly messages = inject(MessageService);
  private readonly news = inject(NewsService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly content = viewChild.required(IonContent);
  /**
   * Passed to the calls that vote, react and load, so that one cancel covers them all. Feedback is
   * loaded through `Pages` and does not use it.
   */
  private readonly loads = new Load();

  /**
   * Starts with the post that the opener passed, so the page has content before any request of its
   * own.
   */
  protected readonly post = signal(currentPage('news-detail').parameters.requestDetailData);
  /**
   * The available actions. They are computed only when a post is loaded, because the reply to a reaction may lack the
   * fields for them.
   */
  protected readonly offers = signal(offersOf(this.post()));
  /**
   * The answer picked but not yet sent. It belongs to the poll of the current post, which is why
   * `step` clears it.
   */
  protected readonly chosenAnswer = signal<number | undefined>(undefined);
  /**
   * True from the sending of a vote until the reload has ended. `vote` returns early meanwhile, so
   * a double tap sends one vote.
   */
  protected readonly isVoting = signal(false);
  /** The reaction that is being sent: it shows at once, and is gone again if the portal does not accept it. */
  protected readonly reacting = signal<NewsReactionCode | undefined>(undefined);
  protected readonly media = computed(() => mediaWithPreview(this.post()));
  protected readonly neighbours = computed(() => neighboursOf(this.post()));
  /**
   * A missing and an empty answer list both give false, because their length is undefined or 0.
   */
  protected readonly canVote = computed(
    () => !!this.post().pollAnswerList?.length && !hasVoted(this.post()),
  );

  constructor() {
    addIcons({ chevronBack, chevronForward });
    inject(DestroyRef).onDestroy(() => this.loads.cancel());
    // The first post does not come through `step`, so its receipt is sent here.
    this.sendReadReceipt();
  }

  /**
   * Does nothing without an id, as when there is no neighbour on that side. If the load fails, the
   * old post stays together with its chosen answer and scroll position.
   */
  protected async step(messageId: number | undefined): Promise<void> {
    if (messageId === undefined || !(await this.load(messageId))) return;
    this.chosenAnswer.set(undefined);
    // Must come after the load: the receipt takes its id from `post`, which holds the new post by
    // now.
    this.sendReadReceipt();
    // The content element is reused for the next post and would otherwise keep the old scroll
    // position.
    void this.content().scrollToTop();
  }

  /** Sends the vote and reloads the post, since the reply does not say whether the vote was counted. */
  protected async vote(): Promise<void> {
    // Read before the first await, so the reload asks for the post that was voted on.
    const { messageId, pollQuestionId } = this.post();
    const answer = this.chosenAnswer();
    if (answer === undefined || this.isVoting()) return;
    const slots = { paramLong1: pollQuestionId, paramLong2: Number(answer) };
    this.isVoting.set(true);
    const { ok, reply } = await this.portal.call(
      () => this.news.answerPollQuestion(requestCredential(slots)),
      { overlay: false, load: this.loads },
    );
    // Depends on the reply and not on `ok`, so a message that comes with a refusal is shown too.
    if (reply?.message) void this.uiTool.showToast(reply.message);
    if (ok) await this.load(messageId);
    this.isVoting.set(false);
  }

  /**
   * Works from one snapshot of the post: it is sent with the new code in place of the old one, and
   * the reply is then merged into the same snapshot. On failure `post` is untouched, so the bar
   * falls back to the earlier reaction.
   */
  protected async react(reactionId: NewsReactionCode): Promise<void> {
    const before = this.post();
    this.reacting.set(reactionId);
    const { ok, reply } = await this.portal.call(
      () =>
        this.news.changeReactionType({ ...before, reactionId, credential: requestCredential() }),
      { load: this.loads },
    );
    // No await separates this from the update of `post`, so the old reaction does not flash up in
    // between.
    this.reacting.set(undefined);
    if (ok) this.post.set(afterReaction(before, reply, reactionId));
  }

  /**
   * The reply page opens with the message that the portal creates and with the post it refers to.
   * The draft name contains the post's id, for example `feedback_42` for post 42, so drafts for
   * different posts stay apart.
   */
  protected async openFeedback(): Promise<void> {
    const post = this.post();
    await this.pages.loadAndOpen(
      'message-reply',
      () => this.messages.createFeedbackMessage({ ...post, credential: requestCredential() }),
      (messageItemData) => ({
        messageItemData,
        messageItemDataOld: post,
        isNewsFeedback: true,
        draftName: `feedback_${post.messageId}`,
      }),
    );
  }

  /**
   * Resolves to false on failure, before anything is written, so callers can rely on the page
   * being unchanged.
   */
  private async load(messageId: number): Promise<boolean> {
    const { ok, reply } = await this.portal.call(
      () => this.news.loadMessageFromMessageBoard(requestCredential({ paramLong1: messageId })),
      { load: this.loads },
    );
    if (!ok) return false;
    // The list of ids is spread last and so wins over the one in the reply. Without this, a reload
    // could change the sequence that the user is stepping through.
    this.post.update(({ targetMessageIdList }) => ({ ...reply, targetMessageIdList }));
    this.offers.set(offersOf(reply));
    return true;
  }

  /**
   * A post whose `read` is missing counts as unread and is reported as well.
   */
  private sendReadReceipt(): void {
    const { read, messageId } = this.post();
    if (read === true) return;
    const { associateId, focusId } = requestCredential();
    this.dashboard.readMessage(messageId, associateId, focusId);
  }
}

/**
 * Tests whether the field `reactionId` is present, not its value: a post with `reactionId: null`
 * can be reacted to, one without the field cannot. Feedback needs a strict true, so a missing flag
 * means no.
 */
function offersOf(post: NewsPost) {
  return {
    reaction: hasPermission('REACT_TO_NEWS_POST') && 'reactionId' in post,
    feedback: post.isFeedback === true,
  };
}
