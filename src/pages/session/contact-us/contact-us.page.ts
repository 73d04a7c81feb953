/*
 * Keeps a question to support, the contact details and the chosen contact method in signals, and
 * sends them together with the attachments as one request. saveContact() controls the order: it
 * checks the e-mail, validates the form, asks Attachments for what is to be sent and passes the
 * finished request to AuthService. Attachments is provided by the component itself, so its list
 * belongs to this page instance. The check for unsaved work reads the same signals and the same
 * list.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attachOutline, cameraOutline, createOutline, trashOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { extensionOf, isImage } from '@app/domain/attachments/file-kinds';
import { ContactMethod, ContactUsRequest, textFault } from '@app/domain/session/contact';
import type { ContactAttachment } from '@app/domain/session/contact-attachment';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AuthService } from '@app/providers/session/auth.service';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Forms } from '@app/providers/portal/forms';
import { Attachments } from './attachments';

/** The form for a message to support, with optional photos and files. */
@Component({
  selector: 'app-contact-us',
  imports: [
    AppForm,
    ChoiceBar,
    CommonHeader,
    CustomField,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    TextField,
    TranslatePipe,
  ],
  providers: [Attachments],
  templateUrl: './contact-us.page.html',
  styles: '.preview { display: block; max-width: 70%; max-height: 30vh; margin-inline: auto; }',
})
export class ContactUsPage {
  private readonly auth = inject(AuthService);
  private readonly forms = inject(Forms);
  protected readonly attachments = inject(Attachments);
  protected readonly extensionOf = extensionOf;
  protected readonly isImage = isImage;
  protected readonly textFault = textFault;
  protected readonly methods: BarChoice<ContactMethod>[] = [
    { value: 'email', label: text('updateInfo.contact.Email') },
    { value: 'phone', label: text('updateInfo.contact.Phone') },
  ];

  protected readonly question = signal<string | undefined>(undefined);
  protected readonly contactMethod = signal<ContactMethod>('email');
  protected readonly email = signal<string | undefined>(undefined);
  protected readonly phone = signal<string | undefined>(undefined);

  constructor() {
    // One attachment is enough to count as unsaved work, and so is one entry that is more than
    // blanks. A changed contact method alone does not count, since it holds nothing the user
    // typed.
    holdsUnsaved(
      () =>
        this.attachments.attachmentList().length > 0 ||
        [this.question, this.email, this.phone].some((entry) => entry()?.trim()),
    );
    addIcons({ attachOutline, cameraOutline, createOutline, trashOutline });
  }

  /**
   * The name comes from the position and only the extension is taken from the file: index 2 gives
   * "upload3." followed by the result of extensionOf(). If an earlier attachment is removed, the
   * later ones therefore get new numbers.
   */
  protected label({ fileName }: ContactAttachment, index: number): string {
    return `upload${index + 1}.${extensionOf(fileName)}`;
  }

  /**
   * Sends the message. An e-mail address is required for both contact methods, since support may answer by e-mail in
   * any case.
   */
  protected async saveContact(form: AppForm): Promise<void> {
    // Comes before validate(), so that a faulty e-mail address is checked with 'email' selected,
    // even if the user had chosen 'phone'.
    if (textFault(this.email())) this.contactMethod.set('email');
    if (!form.validate()) return;
    // The attachments are prepared inside the callback, so this work is part of the send. If
    // toSend() rejects, submitContactUs() is not called.
    await this.forms.send(
      async () => this.auth.submitContactUs(this.request(await this.attachments.toSend())),
      'updateInfo.contact.SaveSuccessfully',
    );
  }

  /**
   * A missing question or e-mail becomes an empty string, but a missing phone number becomes null.
   * With no attachments the length 0 is spread, which adds nothing, so the request then has no
   * attchments key at all.
   */
  private request(attchments: string[]): ContactUsRequest {
    return {
      credential: requestCredential(),
      option: 'support',
      question: this.question() ?? '',
      language: 'English',
      contactMethod: this.contactMethod(),
      email: this.email() ?? '',
      phone: this.phone() ?? null,
      subject: null,
      message: null,
      receiver: null,
      deviceId: appState.device_id,
      ...(attchments.length && { attchments }),
    };
  }
}
