/*
 * Edits the `userInfo` object received as a page parameter and sends that same object when the
 * user saves. A text copy taken at the start tells whether anything has changed since, which the
 * page reports to `holdsUnsaved`.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { Forms } from '@app/providers/portal/forms';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';

/** Changes the user's password. The portal checks all entries. */
@Component({
  selector: 'app-change-password',
  imports: [AppForm, CommonHeader, IonContent, PageFooter, PageHeader, TextField, TranslatePipe],
  templateUrl: './change-password.page.html',
})
export class ChangePasswordPage {
  private readonly auth = inject(AuthService);
  private readonly forms = inject(Forms);

  protected readonly userInfo = currentPage('change-password').parameters.userInfo;
  /**
   * The object is changed in place, so a second reference to it would always look equal. As text
   * the start is fixed, and an entry that is typed and then removed again no longer counts as a
   * change.
   */
  private readonly begun = JSON.stringify(this.userInfo);
  /**
   * Chooses only the keyboard that is suggested; it does not restrict what can be entered.
   */
  protected readonly passwordKeyboard = inject(AppDataService).getBoolean('PASSWORD_NUMERIC_ONLY')
    ? 'numeric'
    : 'text';

  constructor() {
    holdsUnsaved(() => JSON.stringify(this.userInfo) !== this.begun);
  }

  protected save(): Promise<boolean> {
    return this.forms.send(
      () => this.auth.saveChangePassword(this.userInfo),
      'login.changePassword.changePassSucce',
    );
  }
}
