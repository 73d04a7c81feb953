/*
 * Leads through a password reset: first the login id, then security questions, then the new
 * password. The whole state is in the signal detail, and resetStep() derives the current step from
 * it. Each check sends the detail to the portal and replaces it with the reply, which is how the
 * page moves on. The new password is sent through Forms instead, as the last step.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { MobileRegisterDetail, resetStep } from '@app/domain/session/password-reset';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { Forms } from '@app/providers/portal/forms';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { SECURITY_QUESTIONS } from '../security-questions';

/** Resets a forgotten password. The portal decides what to ask at each step. */
@Component({
  selector: 'app-reset-password',
  imports: [
    AppForm,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './reset-password.page.html',
})
export class ResetPasswordPage {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly forms = inject(Forms);
  private readonly portal = inject(Portal);

  protected readonly detail = signal(currentPage('reset-password').parameters.mobileRegisterDetail);
  /**
   * Describes the detail as the page received it and is not renewed after a check, so progress
   * made through replies can count as unsaved as well.
   */
  private readonly begun = JSON.stringify(this.detail());
  protected readonly step = computed(() => resetStep(this.detail()));
  /**
   * The comparison with undefined is deliberate in effect: question is an index, and 0 means the
   * first one. With index 0 and three entries in answerList, place is "1/3". A missing answerList
   * counts as empty.
   */
  protected readonly question = computed(() => {
    const { question } = this.step();
    if (question === undefined) return undefined;
    const questions = this.detail().answerList ?? [];
    return {
      ...SECURITY_QUESTIONS[question],
      text: questions[question]?.questionText,
      place: `${question + 1}/${questions.length}`,
    };
  });
  /**
   * This and the password keyboard are read once, when the page is created, from the same settings
   * that the login page uses for its fields.
   */
  protected readonly usernameType = this.appData.getBoolean('LOGIN_ID_NUMERIC_ONLY')
    ? 'number'
    : 'url';
  protected readonly passwordKeyboard = this.appData.getBoolean('PASSWORD_NUMERIC_ONLY')
    ? 'numeric'
    : 'text';

  constructor() {
    holdsUnsaved(() => JSON.stringify(this.detail()) !== this.begun);
  }

  protected checkLoginId(): Promise<void> {
    return this.goOn(() => this.auth.validateLoginId(this.detail()));
  }

  protected checkAnswer(): Promise<void> {
    return this.goOn(() => this.auth.validateQueAndAnsByLoginId(this.detail()));
  }

  protected savePassword(): Promise<boolean> {
    // Does not go through goOn(), since no further step follows and the reply is not needed as a
    // new detail.
    return this.forms.send(
      () => this.auth.saveNewPassword(this.detail()),
      'login.changePassword.changePassSucce',
    );
  }

  /**
   * The reply replaces the detail completely, and the step and question follow from it. Without a
   * reply nothing changes, so the user stays at the same step with the entries intact and can try
   * again.
   */
  private async goOn(check: () => Promise<MobileRegisterDetail>): Promise<void> {
    const { reply } = await this.portal.call(check);
    if (reply) this.detail.set(reply);
  }
}
