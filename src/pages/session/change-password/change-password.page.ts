import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { TranslatePipe } from '@ngx-translate/core';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TextField } from '@app/components/controls/form-field/text-field';
import { ChangePasswordData } from '@app/domain/session/password-change';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { Forms } from '@app/providers/portal/forms';
import { pageParameters } from '@app/providers/navigation/pages';

/** Replaces a password that the user still knows. The portal checks all of it. */
@Component({
  selector: 'app-change-password',
  imports: [CommonHeader, IonContent, IonFooter, IonHeader, TextField, TranslatePipe],
  templateUrl: './change-password.page.html',
})
export class ChangePasswordPage {
  private readonly auth = inject(AuthService);
  private readonly forms = inject(Forms);

  protected readonly userInfo = pageParameters<{ userInfo: ChangePasswordData }>().userInfo ?? {};
  protected readonly hasDigitsOnly = inject(AppDataService).getBoolean('PASSWORD_NUMERIC_ONLY');

  protected save(): Promise<boolean> {
    return this.forms.send(
      () => this.auth.saveChangePassword(this.userInfo),
      'login.changePassword.changePassSucce',
    );
  }
}
