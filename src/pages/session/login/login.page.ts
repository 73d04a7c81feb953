/*
 * Logs a user in and leads to registration, password pages and settings. Whenever the page is
 * shown it drops the access token, unregisters the device and reads the portal's settings from app
 * storage again. A login runs from login() through Portal to accept(), which may ask for an
 * agreement, begins the session and then starts the background tasks of AfterLogin. The
 * registration and password pages open with data that is loaded first.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { eyeOffOutline, eyeOutline, settingsOutline } from 'ionicons/icons';
import { AppDataKeys } from '@app/common/app-data-keys';
import { text } from '@app/common/text';
import { Glyph } from '@app/components/controls/glyph/glyph';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { setStyle } from '@app/device/system-bars';
import { UserInfo } from '@app/domain/session/user-info';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { afterEntering, whileShown } from '@app/providers/navigation/page-lifecycle';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { forgetUser, isUserRemembered } from '@app/providers/session/remembered-user';
import { SessionService } from '@app/providers/session/session.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { AfterLogin } from './after-login';
import { WallClock } from '@app/components/controls/wall-clock/wall-clock';

/** The login page. */
@Component({
  selector: 'app-login',
  imports: [
    AppForm,
    CheckField,
    Glyph,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    TextField,
    TranslatePipe,
    WallClock,
  ],
  templateUrl: './login.page.html',
})
export class LoginPage {
  private readonly afterLogin = inject(AfterLogin);
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly session = inject(SessionService);
  private readonly uiTool = inject(UiTool);

  protected readonly icons = { eyeOffOutline, eyeOutline, settingsOutline };
  protected readonly iconUrl = signal('');
  protected readonly welcome = signal('');
  protected readonly username = signal('');
  protected readonly password = signal('');
  protected readonly hasNumericId = signal(false);
  protected readonly hasNumericPassword = signal(false);
  protected readonly showPassword = signal(false);
  protected readonly rememberMe = signal(false);
  protected readonly offersRememberMe = signal(false);
  protected readonly showUserManagement = signal(false);

  constructor() {
    // The returned function is the counterpart for leaving: it gives the other pages their dark
    // status bar back.
    whileShown(() => {
      this.showStatusBar('light');
      this.auth.unregisterDevice();
      this.appData.remove(AppDataKeys.ACCESS_TOKEN);
      this.refreshServerBranding();
      this.readRememberMe();
      return () => this.showStatusBar('dark');
    });
    // Sets the style again after the page has entered, which overrides one set during the
    // transition.
    afterEntering(() => this.showStatusBar('light'));
  }

  /** Pads a numeric user name with zeros to the length that the portal requires. */
  protected padUsername(): void {
    // A missing setting gives NaN and, like 0, turns the padding off. With length 8, "1234"
    // becomes "00001234". The test looks only at the start, so "12ab" is padded too, while "ab12"
    // stays as it is. A name that already has the length or more is not cut.
    const length = parseInt(this.appData.get('LOGIN_ID_LENGTH', ''), 10);
    if (length && /^\s*[+-]?\d/.test(this.username())) {
      this.username.update((name) => name.padStart(length, '0'));
    }
  }

  protected async login(): Promise<void> {
    // Saved before the request, so the choice is kept even if the login fails.
    this.keepRememberMe(this.rememberMe());
    const login = {
      username: this.username(),
      password: this.password(),
      language: '',
      sharedDevice: '',
    };
    // Called with silent because this method reports the failure itself. An error that is an
    // object is replaced by the general login message; any other kind is passed on to showError()
    // as it is.
    const { reply, error } = await this.portal.call(() => this.auth.loginHttpPost(login), {
      silent: true,
    });
    if (reply?.successful) return this.accept(reply);
    if (typeof error === 'object') {
      return this.uiTool.showError(text('settings.loginFaild'));
    }
    this.uiTool.showError(error);
  }

  protected async register(): Promise<void> {
    // As with the two methods below, the loaded reply is handed to the page as a parameter under
    // the name that page reads, here userInfo. A renamed key must change in both places.
    await this.pages.loadAndOpen(
      'register',
      () => this.auth.enterRegister(),
      (userInfo) => ({ userInfo }),
    );
  }

  protected async forgotPassword(): Promise<void> {
    await this.pages.loadAndOpen(
      'reset-password',
      () => this.auth.enterResetPassword(),
      (mobileRegisterDetail) => ({ mobileRegisterDetail }),
    );
  }

  protected async changePassword(): Promise<void> {
    await this.pages.loadAndOpen(
      'change-password',
      () => this.auth.enterChangePassword(),
      (userInfo) => ({ userInfo }),
    );
  }

  protected openSettings(): void {
    void this.pages.open('settings');
  }

  /**
   * Declining the agreement ends the login here: no session begins, and the user stays on this
   * page. A user without an agreement goes straight on to the session.
   */
  private async accept(user: UserInfo): Promise<void> {
    if (user.agreement && !(await this.acceptsAgreement(user.agreement))) return;
    if (user.agreement) {
      // Not awaited: the session begins while the consent is still being saved, and a failure is
      // only logged.
      this.auth.saveAgreement(user.credential).then(
        (reply) => console.log('Agreement saved', reply.message),
        (error: unknown) => console.log('Agreement not saved', error),
      );
    }
    const userName = this.username();
    // The background tasks start only if the session reports that it has begun.
    if (await this.session.begin(user, userName)) this.afterLogin.begin(user, userName);
  }

  /**
   * The agreement arrives as HTML, so it passes through sanitizeHtml() before the dialog gets it.
   * The sanitizer is imported here, so it is loaded only when there is an agreement to show. Any
   * answer other than 'accept' counts as a refusal.
   */
  private async acceptsAgreement(agreement: string): Promise<boolean> {
    const { sanitizeHtml } = await import('@app/common/sanitize-html');
    const answer = await this.uiTool.ask({
      title: 'agreement.title',
      sanitizedHtml: sanitizeHtml(agreement),
      answers: { accept: 'agreement.ok' },
      cancel: 'agreement.cancel',
    });
    return answer === 'accept';
  }

  /**
   * Copies the stored settings into signals. It has to run on every showing, as otherwise settings
   * that changed while another page was open would not appear on return.
   */
  private refreshServerBranding(): void {
    const isOn = (key: string) => this.appData.getBoolean(key);
    this.iconUrl.set(this.appData.getLoginLogoUrl());
    this.welcome.set(this.appData.getLoginWelcomeText());
    this.hasNumericId.set(isOn('LOGIN_ID_NUMERIC_ONLY'));
    this.hasNumericPassword.set(isOn('PASSWORD_NUMERIC_ONLY'));
    // Both settings must be on. The first must be exactly the text 'true', whereas the others go
    // through getBoolean().
    this.showUserManagement.set(
      this.appData.get('SHOW_USER_MANAGEMENT_LINK') === 'true' && isOn('ALLOW_REGISTER_IN_SOLLANT'),
    );
  }

  /** On a shared device, no user is remembered. */
  private readRememberMe(): void {
    // The order matters: a shared device or a missing portal first erases the remembered user, and
    // only then is the checkbox read, so it shows the state after erasing. Hiding the choice by
    // its setting does not erase anything.
    const portal = this.appData.get(AppDataKeys.PORTAL_URL);
    const isShared = this.appData.getBoolean(AppDataKeys.SHARED_DEVICE);
    this.offersRememberMe.set(!isShared && !this.appData.getBoolean('SOLLANT_HIDE_REMEMBER_ME'));
    if (!portal || isShared) forgetUser(this.appData);
    this.rememberMe.set(isUserRemembered(this.appData));
  }

  /** Saved immediately, because the settings page shows the same choice. */
  protected keepRememberMe(isWanted: boolean): void {
    this.rememberMe.set(isWanted);
    if (!isWanted) return forgetUser(this.appData);
    // The portal's address is stored, not a plain flag, so the entry tells for which portal the
    // user is to be remembered.
    this.appData.set(AppDataKeys.REMEMBER_ME, this.appData.get(AppDataKeys.PORTAL_URL, ''));
  }

  private showStatusBar(style: 'light' | 'dark'): void {
    setStyle(style).catch((error: unknown) => console.log('login setStatusBarStyle failed', error));
  }
}
