/*
 * Lets the user write a reply or a feedback text and sends it through one of two portal
 * operations. The page parameters decide the mode once, and the mode supplies both the labels and
 * the name of the operation. DraftContent, provided for this page and shared with its child
 * components, holds what is entered. The constructor first fills it with the starting text and
 * then lays any kept input over it; sending collects the whole content from it again.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { textOutline } from 'ionicons/icons';
import { requestCredential } from '@app/common/credential';
import { subBody } from '@app/common/plain-text';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { outgoingMail, withQuotation } from '@app/domain/messages/outgoing';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MessageService } from '@app/providers/messages/message.service';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { keepInput } from '@app/providers/storage/input-drafts';
import { BodyField } from '../body-field';
import { DraftContent } from '../draft-content';
import { PhotoButtons } from '../photo-buttons';
import { PhotoList } from '../photo-list';

/**
 * MAIL and FEEDBACK need the same keys, because the page reads either one through `mode`. The
 * operation is the name of a MessageService method, and `as const` keeps it a literal type so that
 * it can index the service.
 */
const MAIL = {
  title: 'common.mail',
  to: 'message.messageReply.To',
  subject: 'common.subject',
  bodyRequired: 'common.bodyisrequired',
  send: 'common.send',
  sent: 'message.messageReply.sendSucces',
  operation: 'sendReplyMessage',
} as const;

const FEEDBACK = {
  title: 'supervisor.taskFeedBackForDetail.title',
  to: 'supervisor.taskFeedBackForDetail.To',
  subject: 'supervisor.taskFeedBackForDetail.Subject',
  bodyRequired: 'supervisor.taskFeedBackForDetail.Contentisrequired',
  send: 'common.submit',
  sent: 'supervisor.taskFeedBackForDetail.Submit',
  operation: 'sendFeedBackMessage',
} as const;

/** Replies to a mail, or sends feedback on a news post. The portal has set the recipient. */
@Component({
  selector: 'app-message-reply',
  imports: [
    AppForm,
    BodyField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    PhotoButtons,
    PhotoList,
    TextField,
    TranslatePipe,
  ],
  providers: [DraftContent],
  templateUrl: './message-reply.page.html',
})
export class MessageReplyPage {
  protected readonly content = inject(DraftContent);
  private readonly forms = inject(Forms);
  private readonly message = inject(MessageService);
  private readonly parameters = currentPage('message-reply').parameters;

  /**
   * Input is offered for keeping only when it has been changed; undefined stands for nothing to
   * keep.
   */
  private readonly kept = keepInput(
    () => this.parameters.draftName,
    () => (this.content.isChanged() ? this.content.entered() : undefined),
  );

  protected readonly isFeedback = !!this.parameters.isNewsFeedback;
  protected readonly mode = this.isFeedback ? FEEDBACK : MAIL;
  protected readonly draft = this.parameters.messageItemData;
  protected readonly from = subBody(this.draft.from, 40);

  constructor() {
    holdsUnsaved(() => this.content.isChanged());
    addIcons({ textOutline });
    const answered = this.parameters.messageItemDataOld;
    // Feedback starts from the draft alone, while a reply also takes in the mail it answers.
    this.content.begin(this.isFeedback ? this.draft : withQuotation(this.draft, answered));
    // The callback runs after begin() in any case, since a promise settles asynchronously, so kept
    // input replaces the starting text and not the reverse. With nothing kept, the starting text
    // remains.
    void this.kept.restore().then((entered) => entered && this.content.show(entered));
  }

  protected send(): Promise<boolean> {
    // The credential is made anew for each attempt and replaces the one in the draft, which dates
    // from when the page was opened.
    const draft = { ...this.draft, credential: requestCredential() };
    // The work is passed as nested functions, so the content is gathered when the request is run.
    // The call to the portal waits for whole(), and transport() is read after that.
    return this.forms.send(
      () =>
        this.kept.sending(async () =>
          this.message[this.mode.operation](
            outgoingMail(draft, await this.content.whole()),
            this.kept.transport(),
          ),
        ),
      this.mode.sent,
    );
  }
}
