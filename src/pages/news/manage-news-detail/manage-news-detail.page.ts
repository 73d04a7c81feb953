/*
 * Displays one managed post and carries out the decisions on it: deny, retract, approve or post to
 * the social network. The displayed post is a signal from which the available actions, media,
 * status colour and layout label derive, so replacing it updates them together. Before an
 * approval, and after a decision that failed, the post is loaded again with the query the page was
 * opened with. Editing and the recipients have pages of their own, and an edited post comes back
 * as the answer of the edit page.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { getSelectLabels } from '@app/common/choice-labels';
import { requestCredential, timeZoneCredential } from '@app/common/credential';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  type ManagedPost,
  type PostAction,
  postActions,
  postStatusColor,
  readableContent,
} from '@app/domain/news/manage-news';
import { hasSameContent } from '@app/domain/portal/merge';
import { shownMedia } from '@app/domain/news/media';
import { HtmlPipe } from '@app/pipes/html.pipe';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { NewsService } from '@app/providers/news/news.service';
import { Forms } from '@app/providers/portal/forms';
import { type CallOptions, Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { NewsFiles } from '../news-files';
import { NewsMedia } from '../news-media';

const BUTTONS: Record<PostAction, { label: string; look: string }> = {
  deny: { label: 'supervisor.messageBoard.Deny', look: 'danger' },
  retract: { label: 'supervisor.messageDetail.Retract', look: 'danger' },
  postToSocialNet: { label: 'supervisor.messageDetail.PostToSocialNet', look: '' },
  edit: { label: 'common.edit', look: '' },
  approve: { label: 'supervisor.messageBoard.Approve', look: 'submit' },
};

/**
 * The operations are names of methods of NewsService, and "as const" keeps them as literal types
 * so that they can be used to call it. Edit has no entry, because it opens a page instead of
 * sending a decision.
 */
const DECISIONS = {
  deny: { operation: 'denyMessage', done: 'supervisor.messageBoard.denySucces' },
  retract: { operation: 'retractMessage', done: 'supervisor.messageDetail.RetractSucces' },
  postToSocialNet: { operation: 'postMessage', done: 'supervisor.messageDetail.PostSucces' },
  approve: { operation: 'approveMessage', done: 'supervisor.messageBoard.approveSucces' },
} as const;

/** A post under management, with the actions that the portal offers for it. */
@Component({
  selector: 'app-manage-news-detail',
  imports: [
    CommonHeader,
    HtmlPipe,
    IonContent,
    PageFooter,
    PageHeader,
    NewsFiles,
    NewsMedia,
    TranslatePipe,
  ],
  templateUrl: './manage-news-detail.page.html',
  styles: 'h1 { overflow-wrap: anywhere; }',
})
export class ManageNewsDetailPage {
  private readonly forms = inject(Forms);
  private readonly news = inject(NewsService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /**
   * Set before the first wait in run, so that a second tap is ignored even while the post is still
   * being checked.
   */
  private isSending = false;

  protected readonly page = currentPage('manage-news-detail');
  protected readonly post = signal(this.page.parameters.requestDetailData);
  protected readonly buttons = BUTTONS;
  protected readonly actions = computed(() => postActions(this.post()));
  protected readonly media = computed(() => shownMedia(this.post()));
  protected readonly statusColor = computed(() => postStatusColor(this.post()));
  protected readonly layout = computed(() =>
    getSelectLabels(this.post().messageLayoutItems, this.post().messageLayout),
  );

  protected async run(action: PostAction): Promise<void> {
    if (action === 'edit') return this.edit();
    if (this.isSending) return;
    const { operation, done } = DECISIONS[action];
    this.isSending = true;
    // Only an approval needs the check. If it finds a change, isRead is false: nothing is sent,
    // the buttons are released, and the reload below is skipped because the new post is already
    // displayed. A denial goes straight to the request.
    const isRead = action !== 'approve' || (await this.isAsRead());
    // After a success the buttons stay disabled, because the page can still be tapped while it closes.
    this.isSending =
      isRead && (await this.forms.send(() => this.news[operation](this.request()), done));
    // Somebody else may have decided, or the decision has arrived without an answer.
    if (isRead && !this.isSending) await this.isAsRead({ overlay: false, silent: true });
  }

  /** Nobody approves what they have not read: a post that was changed since it was opened is shown first. */
  private async isAsRead(options?: CallOptions): Promise<boolean> {
    const { query } = this.page.parameters;
    const { ok, reply } = await this.portal.call(
      () => this.news.loadMessageForMessageBoard({ ...query, credential: timeZoneCredential() }),
      options,
    );
    // A post that can't be loaded counts as not read, so an approval stops here.
    if (!ok) return false;
    // Must be compared before the signal is set, or the reply would be compared with itself.
    // Because the new post is displayed either way, a second approval passes if the content hasn't
    // changed again.
    const isAsRead = hasSameContent(readableContent(reply), readableContent(this.post()));
    this.post.set(reply);
    if (!isAsRead) this.uiTool.warn('news.changedMeanwhile');
    return isAsRead;
  }

  protected async openRecipients(): Promise<void> {
    await this.pages.loadAndOpen(
      'manage-news-detail-recipients',
      () => this.news.loadRecipients(this.request()),
      (requestDetailData) => ({ requestDetailData }),
    );
  }

  private async edit(): Promise<void> {
    const saved = await this.pages.open('manage-news-detail-edit', {
      requestDetailData: this.post(),
      query: this.page.parameters.query,
    });
    // Leaving the edit page without saving gives no post, and the displayed one stays.
    if (saved) this.post.set(saved);
  }

  private request(): ManagedPost {
    // Built at the moment of sending, so an approval contains the post that the check has just
    // loaded. The credential comes last, to replace one that the post may carry.
    return { ...this.post(), credential: requestCredential() };
  }
}
