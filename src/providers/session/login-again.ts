import { inject, Injectable } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { stampCredential } from '@app/common/credential';
import { isAllRoles, isCurrentFocus } from '@app/domain/session/focus';
import { EventsService } from '@app/providers/navigation/events.service';
import { Portal } from '@app/providers/portal/portal';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AuthService } from './auth.service';
import { isUserRemembered } from './remembered-user';
import { SessionService } from './session.service';
import { SingleSignOn } from './single-sign-on';
import { SystemConfiguration } from './system-configuration';

/** Brings a user back whose session the portal has ended: same store, same page, nothing entered is lost. */
@Injectable({ providedIn: 'root' })
export class LoginAgain {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly configuration = inject(SystemConfiguration);
  private readonly events = inject(EventsService);
  private readonly portal = inject(Portal);
  private readonly renewal = inject(SessionRenewal);
  private readonly session = inject(SessionService);
  private readonly singleSignOn = inject(SingleSignOn);
  private readonly uiTool = inject(UiTool);

  /** From now on an ended session leads here. */
  start(): void {
    this.renewal.renewSilently = () => this.renewSilently();
    this.renewal.askToLogIn = () => this.askToLogIn();
  }

  /** In a reduced role the portal would bring the user back as another colleague than the pages show. */
  private async renewSilently(): Promise<boolean> {
    const isShared = this.appData.getBoolean(AppDataKeys.SHARED_DEVICE);
    if (isShared || !isUserRemembered(this.appData) || appState.inReduceRoleStatus) return false;
    return this.enterFocus(this.appData.get(AppDataKeys.ACCESS_TOKEN, ''));
  }

  private async askToLogIn(): Promise<boolean> {
    const user = appState.userInfo;
    if (!user) return false;
    const token = await (this.configuration.hasSingleSignOn() ? this.signOn() : this.logIn());
    if (token === undefined || appState.userInfo !== user) return false;
    const { ok, reply } = await this.portal.call(() => this.enterFocus(token));
    return ok && reply;
  }

  /** Resolves with the token of the new login. */
  private async logIn(): Promise<string | undefined> {
    const username = this.userName();
    const password = await this.uiTool.prompt('common.logInAgain', {
      message: 'common.sessionEnded',
      params: { username },
      type: 'password',
      ok: 'login.login.Login',
    });
    if (!password) return undefined;
    const { reply } = await this.portal.call(() => this.auth.loginHttpPost({ username, password }));
    if (reply && !reply.successful) this.uiTool.showError(reply.message);
    return reply?.successful ? (reply.token ?? '') : undefined;
  }

  /** The company's own page lets the user in, and the portal then asks for no token. */
  private async signOn(): Promise<string | undefined> {
    const params = { username: this.userName() };
    const labels = { title: 'common.logInAgain', yes: 'login.login.Login', no: 'common.cancel' };
    if (!(await this.uiTool.confirm('common.sessionEnded', { params, ...labels })))
      return undefined;
    const name = await (await this.singleSignOn.begin())?.userName;
    return name === this.userName() ? '' : undefined;
  }

  /** A login begins in the user's own store; the pages that are open belong to the chosen one. */
  private async enterFocus(token: string): Promise<boolean> {
    const before = appState.userInfo;
    const entry = before?.focusList?.find((one) => isCurrentFocus(one, before));
    const allRole = !!entry && isAllRoles(entry);
    const focus = allRole ? null : (entry?.id ?? '');
    const user = await this.auth.loginHttpPostEncode(this.userName(), focus, token);
    if (!user.successful || appState.userInfo !== before) return false;
    user.credential.allRole = allRole;
    stampCredential(user.credential);
    this.session.resume(user, this.userName());
    this.events.publish('reloadSideMenu', user);
    return true;
  }

  private userName(): string {
    return this.appData.get(AppDataKeys.USER_NAME) || (sessionStorage.getItem('user_name') ?? '');
  }
}
