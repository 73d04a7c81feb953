import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { attachOutline, cameraOutline, createOutline, trashOutline } from 'ionicons/icons';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { extensionOf, isImage } from '@app/domain/attachments/file-kinds';
import { ContactMethod, ContactUsRequest, textFault } from '@app/domain/session/contact';
import type { ContactAttachment } from '@app/domain/session/contact-attachment';
import { AuthService } from '@app/providers/session/auth.service';
import { Forms } from '@app/providers/portal/forms';
import { Attachments } from './attachments';

const QUESTION_FAULTS = {
  missing: 'updateInfo.contact.Questionisrequired',
  tooLong: 'updateInfo.contact.Questionistoolong',
};
const EMAIL_FAULTS = {
  missing: 'updateInfo.contact.Emailisrequired',
  tooLong: 'updateInfo.contact.Emailistoolong',
};

/** A question to support, with photos and files where they help. */
@Component({
  selector: 'app-contact-us',
  imports: [CommonHeader, IonContent, IonFooter, IonHeader, IonIcon, TextField, TranslatePipe],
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

  protected readonly question = signal<string | undefined>(undefined);
  protected readonly contactMethod = signal<ContactMethod>('email');
  protected readonly email = signal<string | undefined>(undefined);
  protected readonly phone = signal<string | undefined>(undefined);
  private readonly isDirty = signal(false);

  private readonly questionFault = computed(() => textFault(this.question()));
  private readonly emailFault = computed(() => textFault(this.email()));
  protected readonly questionError = computed(() => {
    const fault = this.questionFault();
    return this.isDirty() && fault ? QUESTION_FAULTS[fault] : '';
  });
  protected readonly emailError = computed(() => {
    const fault = this.emailFault();
    return this.isDirty() && fault ? EMAIL_FAULTS[fault] : '';
  });

  constructor() {
    addIcons({ attachOutline, cameraOutline, createOutline, trashOutline });
  }

  protected label({ fileName }: ContactAttachment, index: number): string {
    return `upload${index + 1}.${extensionOf(fileName)}`;
  }

  protected switchContactMethod(method: ContactMethod): void {
    this.contactMethod.set(method);
  }

  /** Support answers by e-mail at times in any case, so the address is asked for with both methods. */
  protected async saveContact(): Promise<void> {
    if (this.questionFault()) return this.isDirty.set(true);
    if (this.emailFault()) {
      this.switchContactMethod('email');
      return this.isDirty.set(true);
    }
    await this.forms.send(
      async () => this.auth.submitContactUs(this.request(await this.attachments.toSend())),
      'updateInfo.contact.SaveSuccessfully',
      { errorField: 'msg' },
    );
  }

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
