/*
 * Collects content and recipients of a new or forwarded mail and sends them. Text and photos live
 * in DraftContent and the addressees in Recipients; both are provided by this page, so its fields
 * share one instance of each. Their changes decide whether leaving needs a question and whether
 * input is kept under the draft's name. On opening, the initial content is set first and kept
 * input is put over it afterwards.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { hasPermission } from '@app/common/app-state';
import { subBody } from '@app/common/plain-text';
import { text } from '@app/common/text';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { outgoingMail } from '@app/domain/messages/outgoing';
import { receiverRule, withoutSearch } from '@app/domain/messages/recipients';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { MessageService } from '@app/providers/messages/message.service';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { keepInput } from '@app/providers/storage/input-drafts';
import { AttachmentList } from '../attachment-list';
import { BodyField } from '../body-field';
import { DraftContent } from '../draft-content';
import { PhotoButtons } from '../photo-buttons';
import { PhotoList } from '../photo-list';
import { RecipientField } from './recipient-field';
import { Recipients } from './recipients';

/** Writes a new mail, or forwards one. */
@Component({
  selector: 'app-message-compose',
  imports: [
    AppForm,
    AttachmentList,
    BodyField,
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    PhotoButtons,
    PhotoList,
    RecipientField,
    TextField,
    TranslatePipe,
  ],
  providers: [DraftContent, Recipients],
  templateUrl: './message-compose.page.html',
})
export class MessageComposePage {
  protected readonly content = inject(DraftContent);
  private readonly forms = inject(Forms);
  private readonly message = inject(MessageService);
  private readonly recipients = inject(Recipients);
  private readonly parameters = currentPage('message-compose').parameters;

  protected readonly from = subBody(this.parameters.messageItemData.from, 40);
  protected readonly forwarded = this.parameters.originAttachmentsForForward;
  protected readonly rule = receiverRule(hasPermission);
  /**
   * Starts with the type from the permission rule; send() and restore() may switch it later.
   */
  protected readonly type = signal(this.rule.type);
  protected readonly types = computed(() => [
    { value: 'Contact', label: text('message.messageCompose.Contact') },
    { value: 'E-Mail', label: text('message.messageCompose.Email') },
  ]);
  /**
   * Supplies what is to be kept: type, content and recipients together, in the shape that
   * restore() reads back. Without a change it supplies undefined, so an untouched mail is not kept
   * as input.
   */
  private readonly kept = keepInput(
    () => this.parameters.draftName ?? '',
    () =>
      this.isChanged()
        ? {
            type: this.type(),
            content: this.content.entered(),
            recipients: this.recipients.entered(),
          }
        : undefined,
  );

  constructor() {
    holdsUnsaved(() => this.isChanged());
    const { messageItemData, base64ImgFromTask: shared } = this.parameters;
    // Photos of the mail come first, then the shared one: two and one give three, none at all
    // gives an empty list.
    const photos = [...(messageItemData.base64ImageList ?? []), ...(shared ? [shared] : [])];
    // Makes these photos part of the baseline, so a forwarded mail does not count as changed from
    // the start.
    this.content.begin({ ...messageItemData, base64ImageList: photos });
    // Has to follow begin(), which would otherwise overwrite the restored input and take it as the
    // baseline.
    if (this.parameters.draftName) void this.restore();
  }

  /**
   * Sends the mail unless a name was typed but not chosen from the contacts. In that case it shows
   * the contact field and returns the result of the validation, so the user sees what is left to
   * do.
   */
  protected async send(form: AppForm): Promise<boolean> {
    const { forwarded, recipients } = this;
    if (recipients.hasUnchosenName()) {
      // The field that has no error now is the one for addresses.
      this.type.set('Contact');
      return form.validate();
    }
    const draft = withoutSearch(recipients.request());
    // The content is awaited while the request is being put together. If a photo proves
    // unreadable, whole() rejects and the message call is not made; the next attempt goes without
    // that photo. Attachments of a forwarded mail are added only if there are some.
    return this.forms.send(
      () =>
        this.kept.sending(async () =>
          this.message.sendmessageUI15(
            {
              ...outgoingMail(draft, await this.content.whole(), recipients.addresses()),
              ...(forwarded && { originAttachmentsForForward: forwarded }),
            },
            this.kept.transport(),
          ),
        ),
      'message.messageCompose.sendquenesucces',
    );
  }

  private isChanged(): boolean {
    return this.content.isChanged() || this.recipients.isChanged();
  }

  /**
   * Puts kept input back into the type, the content and the recipients. It uses show(), not
   * begin(), so restored text still counts as a change and is kept again.
   */
  private async restore(): Promise<void> {
    const entered = await this.kept.restore();
    if (!entered) return;
    this.type.set(entered.type);
    this.content.show(entered.content);
    this.recipients.show(entered.recipients);
  }
}
