/*
 * Shows one mail from the parameters the page was opened with and offers actions on it. The texts
 * and permissions are worked out once at construction; only the star changes afterwards, through a
 * signal. Every request to the server is the mail with a current credential, built by request().
 * Removing and e-mailing just send it, while reply and forward first let the server create a
 * message and then open a page with it.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import {
  archiveOutline,
  arrowRedoOutline,
  arrowUndoOutline,
  attachOutline,
  mailOutline,
  returnUpBackOutline,
  star,
  starOutline,
  trashOutline,
} from 'ionicons/icons';
import { hasPermission } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { formatElapsedShort } from '@app/common/dates/age';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { MailMessageDetail } from '@app/domain/messages/mail';
import { allowedActions, recipientLine, senderName } from '@app/domain/messages/mail-detail';
import { HtmlPipe } from '@app/pipes/html.pipe';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MailActions } from '@app/providers/messages/mail-actions';
import { MessageService } from '@app/providers/messages/message.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { Forms } from '@app/providers/portal/forms';
import { Portal } from '@app/providers/portal/portal';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentList } from '../attachment-list';

/** The actions that remove the mail from its box, each with its confirmation. */
const REMOVALS = {
  archiveMessageSingle: 'common.archivesucce',
  deleteMessageSingle: 'common.deletesucce',
  retractMessageNewUI: 'supervisor.messageDetail.RetractSucces',
} as const;

/** The page of a single mail. */
@Component({
  selector: 'app-message-detail',
  imports: [
    AttachmentList,
    CommonHeader,
    HtmlPipe,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    NameAbbreviationsPipe,
    TranslatePipe,
  ],
  templateUrl: './message-detail.page.html',
  styles: `
    h2 {
      font-size: 2.4rem;
      line-height: 1.2;
    }
    h2,
    .row,
    article {
      overflow-wrap: anywhere;
      user-select: text;
    }
    /* The grey of a quotation is too pale to read. */
    article ::ng-deep [style*='153, 153, 153'] {
      color: var(--hint) !important;
    }
    .row > .avatar {
      background: var(--surface);
    }
    section {
      padding-top: 12px;
      border-top: 1px solid var(--line);
    }
    ion-footer > .btn {
      padding-inline: 4px;
      font-size: 1.6rem;
      gap: 4px;
    }
    ion-footer ion-icon {
      font-size: 1.8rem;
    }
  `,
})
export class MessageDetailPage {
  private readonly actions = inject(MailActions);
  private readonly forms = inject(Forms);
  private readonly message = inject(MessageService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly parameters = currentPage('message-detail').parameters;

  protected readonly mail = this.parameters.messageItemData;
  /**
   * The entry of the mail in its list. It supplies the star, the names and the message id, while
   * mail is what gets sent to the server.
   */
  protected readonly row = this.parameters.dl;
  /**
   * Needed because row keeps the value from opening; from here on only this signal is current.
   */
  protected readonly star = signal(!!this.row.star);
  protected readonly sender = senderName(this.row);
  protected readonly recipients = recipientLine(this.row);
  /**
   * The time of the row wins, and the one of the mail steps in if that is missing or empty. Age is
   * derived from it just below, so this field must come first.
   */
  protected readonly sendTime = this.row.sendTime || this.mail.sendTime;
  protected readonly age = formatElapsedShort(this.sendTime);
  protected readonly attachments = this.mail.attachments ?? [];
  /**
   * An attachment without a URL does not count: two attachments with no URL give false, although
   * the list is not empty.
   */
  protected readonly hasFiles = this.attachments.some(({ attachmentUrl }) => attachmentUrl);
  protected readonly may = allowedActions(this.mail, this.parameters.messageBox);
  /**
   * Both conditions must hold: the mail in its box allows retracting, and the user has the
   * permission.
   */
  protected readonly mayRetract = this.may.retract && hasPermission('EEM_MSG_RTRACT');

  constructor() {
    // The star here is the imported icon, not the signal of the same name, which is reached only
    // through this.
    addIcons({
      archiveOutline,
      arrowRedoOutline,
      arrowUndoOutline,
      attachOutline,
      mailOutline,
      returnUpBackOutline,
      star,
      starOutline,
      trashOutline,
    });
  }

  /**
   * The row is copied with the current star, since its own value is outdated after the first
   * toggle. The setter can be passed without its signal because Angular's set does not depend on
   * this.
   */
  protected toggleStar(): Promise<void> {
    return this.actions.toggleStar({ ...this.row, star: this.star() }, this.star.set);
  }

  /**
   * The operation is both the name of the service method and the key of its confirmation, so a new
   * entry in REMOVALS needs a method of exactly that name. The request is built inside the
   * callback, at the moment of sending.
   */
  protected remove(operation: keyof typeof REMOVALS): Promise<boolean> {
    return this.forms.send(() => this.message[operation](this.request()), REMOVALS[operation]);
  }

  /**
   * Sends the mail on directly and opens no page, unlike forward(). The toast appears only after
   * success.
   */
  protected async email(): Promise<void> {
    const { ok } = await this.portal.call(() => this.message.forwardMessageSingle(this.request()));
    if (ok) this.uiTool.toast('message.messageCompose.sendquenesucces');
  }

  /**
   * Without an argument the spread adds nothing and the mail's own values apply. A given replyAll
   * overrides them, as it is spread last. The original mail goes along to the reply page next to
   * the created message.
   */
  protected reply(reach?: Pick<MailMessageDetail, 'replyAll'>): Promise<unknown> {
    return this.pages.loadAndOpen(
      'message-reply',
      () => this.message.createReplyMessage({ ...this.request(), ...reach }),
      (messageItemData) => ({
        messageItemData,
        messageItemDataOld: this.mail,
        draftName: `reply_${this.row.easMessageId}`,
      }),
    );
  }

  /**
   * Hands over the original attachments together with the created message. The prefix of the draft
   * name keeps both kinds of draft apart: for the id 5 they are "reply_5" and "forward_5".
   */
  protected forward(): Promise<unknown> {
    return this.pages.loadAndOpen(
      'message-compose',
      () => this.message.createForwardMessage(this.request()),
      (messageItemData) => ({
        messageItemData,
        originAttachmentsForForward: this.attachments,
        draftName: `forward_${this.row.easMessageId}`,
      }),
    );
  }

  /**
   * The credential is set after the spread, so it replaces any that came with the mail. The copy
   * leaves the mail of the page unchanged.
   */
  private request(): MailMessageDetail {
    return { ...this.mail, credential: requestCredential() };
  }
}
