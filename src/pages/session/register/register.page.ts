import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { isBlank } from '@app/common/blank';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import {
  SelectSearchable,
  SelectValue,
} from '@app/components/controls/searchable-select/select-searchable';
import { askedQuestions, questionText, RegisterInfo } from '@app/domain/session/registration';
import { AuthService } from '@app/providers/session/auth.service';
import { Forms } from '@app/providers/portal/forms';
import { pageParameters, Pages } from '@app/providers/navigation/pages';
import { SECURITY_QUESTIONS } from '../security-questions';

/** Makes a login on this portal. The portal checks every entry. */
@Component({
  selector: 'app-register',
  imports: [
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    SelectSearchable,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './register.page.html',
})
export class RegisterPage {
  private readonly auth = inject(AuthService);
  private readonly forms = inject(Forms);
  private readonly pages = inject(Pages);

  protected readonly info = pageParameters<{ userInfo: RegisterInfo }>().userInfo ?? {};
  protected readonly questionText = questionText;
  protected readonly questions = askedQuestions(this.info).map((asked) => ({
    ...asked,
    ...SECURITY_QUESTIONS[asked.number],
  }));
  /** The portal has refused the form: what is empty is marked. */
  private readonly isDirty = signal(false);

  /** Nothing chosen is no text either. */
  protected asText(choice: SelectValue): string {
    return String(choice ?? '');
  }

  protected missing(entry: string | undefined, complaint: string): string {
    return this.isDirty() && isBlank(entry) ? complaint : '';
  }

  protected async submitRegister(): Promise<void> {
    const isRegistered = await this.forms.send(
      () => this.auth.saveRegister(this.info),
      'login.register.registerSucce',
    );
    this.isDirty.set(!isRegistered);
  }

  protected cancel(): void {
    void this.pages.back();
  }
}
