/*
 * Fills in the registration data that the login page has loaded and sends it back to the portal as
 * a whole. Which security questions appear depends on that data. Going back is guarded by a
 * comparison with the data as it was at the start.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import {
  SelectSearchable,
  SelectValue,
} from '@app/components/controls/searchable-select/select-searchable';
import { askedQuestions, questionText } from '@app/domain/session/registration';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AuthService } from '@app/providers/session/auth.service';
import { Forms } from '@app/providers/portal/forms';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { SECURITY_QUESTIONS } from '../security-questions';

/** Creates a login for this portal, which checks the entries. */
@Component({
  selector: 'app-register',
  imports: [
    AppForm,
    CommonHeader,
    CustomField,
    IonContent,
    PageFooter,
    PageHeader,
    SelectSearchable,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './register.page.html',
})
export class RegisterPage {
  private readonly auth = inject(AuthService);
  private readonly forms = inject(Forms);

  protected readonly info = currentPage('register').parameters.userInfo;
  /**
   * Taken as text before the user can type, since a mere reference would follow every change to
   * the object. goBack compares against it, so undoing an entry also removes the reason to ask.
   */
  private readonly begun = JSON.stringify(this.info);
  protected readonly goBack = askBeforeBack(() => JSON.stringify(this.info) !== this.begun);
  protected readonly questionText = questionText;
  /**
   * Joins each asked question with the entry of the same number in SECURITY_QUESTIONS, whose
   * values win where names coincide. The list is built once and does not follow later changes to
   * info.
   */
  protected readonly questions = askedQuestions(this.info).map((asked) => ({
    ...asked,
    ...SECURITY_QUESTIONS[asked.number],
  }));

  /** The selected value as text; empty if there is none. */
  protected asText(choice: SelectValue): string {
    // Only null and undefined become empty; a selected 0 stays as "0".
    return String(choice ?? '');
  }

  protected submitRegister(): Promise<boolean> {
    return this.forms.send(() => this.auth.saveRegister(this.info), 'login.register.registerSucce');
  }
}
