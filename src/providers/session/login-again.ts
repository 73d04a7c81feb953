import { inject, Injectable } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { stampCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { isRefusal } from '@app/domain/portal/reply-check';
import { roleKey } from '@app/domain/session/credential';
import { isAllRoles, isCurrentFocus } from '@app/domain/session/focus';
import type { UserInfo } from '@app/domain/session/user-info';
import { EventsService } from '@app/providers/navigation/events.service';
import { Portal } from '@app/providers/portal/portal';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AuthService } from './auth.service';
import { currentRole } from './current-role';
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

  /** From now on, `SessionRenewal` logs in through this service. */
  start(): void {
    this.renewal.renewSilently = () => this.renewSilently();
    this.renewal.askToLogIn = () => this.askToLogIn();
  }

  private async renewSilently(): Promise<boolean> {
    const isShared = this.appData.getBoolean(AppDataKeys.SHARED_DEVICE);
    if (isShared || !isUserRemembered(this.appData)) return false;
    return this.enterRole(this.appData.get(AppDataKeys.ACCESS_TOKEN, ''));
  }

  private async askToLogIn(): Promise<boolean> {
    const token = await (this.configuration.usesSignOnPage() ? this.signOn() : this.logIn());
    if (token === undefined) return false;
    const { ok, reply } = await this.portal.call(() => this.enterRole(token));
    return ok && reply;
  }

  /** Resolves with the token of the new login, and with nothing when the user gives up. */
  private async logIn(): Promise<string | undefined> {
    const username = this.userName();
    const renewed = new AbortController();
    this.renewal.closeQuestion = () => renewed.abort();
    const { signal } = renewed;
    let message = text('common.sessionEnded', { username });
    for (;;) {
      const options = { message, type: 'password', ok: 'login.login.Login', signal } as const;
      const password = await this.uiTool.prompt('common.logInAgain', options);
      if (password === undefined) return undefined;
      const { reply, error } = await this.portal.call(
        () => this.auth.loginHttpPost({ username, password }),
        { silent: true },
      );
      if (reply?.successful) return reply.token ?? '';
      // The reply is dropped when the user has logged out meanwhile.
      if (!reply && !error) return undefined;
      message = this.uiTool.wordsFor(reply ? reply.message : error) ?? '';
    }
  }

  /** Logs in on the company's own page, after which the portal asks for no token. */
  private async signOn(): Promise<string | undefined> {
    const username = this.userName();
    const labels = { title: 'common.logInAgain', yes: 'login.login.Login', no: 'common.cancel' };
    while (await this.uiTool.confirm('common.signOnAgain', { params: { username }, ...labels })) {
      const page = await this.singleSignOn.begin();
      if (!page) return this.logIn();
      if ((await page.userName) !== username) continue;
      // A sign-on counts only once: the token of its login serves for the way back to the store.
      const { ok, reply } = await this.portal.call(() =>
        this.auth.loginHttpPostEncode(username, '', ''),
      );
      if (ok) return reply.token ?? '';
    }
    return undefined;
  }

  /**
   * Returns to the store and role to which the open pages belong: a new login begins in the user's own. Who has lost that
   * role meanwhile goes on in their own, on its home screen.
   */
  private async enterRole(token: string): Promise<boolean> {
    const before = appState.userInfo;
    const role = currentRole();
    const userName = this.userName();
    const logIn = async (focus: number | string | null): Promise<UserInfo> => {
      const user = await this.auth.loginHttpPostEncode(userName, focus, token);
      if (user.successful) user.credential.allRole = focus === null;
      return user;
    };
    let { reducedRole } = this.session;
    const own = await unlessRefused(logIn(reducedRole ? '' : focusOf(before)), () => logIn(''));
    let user = own;
    if (own.successful && reducedRole) {
      user = await unlessRefused(this.auth.reduceRole(reducedRole), async () => own);
      if (user === own) reducedRole = undefined;
    }
    const isSameUser = !!appState.userInfo && this.userName() === userName;
    if (!user.successful || !isSameUser) return false;
    // The portal would go on in the store or role that the user has left meanwhile.
    if (currentRole() !== role) return this.enterRole(own.token ?? '');
    stampCredential(user.credential);
    const session = { user, userName, token: own.token ?? '', reducedRole };
    if (roleKey(user.credential) !== roleKey(before?.credential)) {
      const role = nameOfRole(before, !!this.session.reducedRole);
      await this.session.change(session);
      this.uiTool.toast('common.roleLost', { role });
      return false;
    }
    this.session.renew(session);
    this.events.publish('reloadSideMenu', user);
    return true;
  }

  private userName(): string {
    return this.appData.get(AppDataKeys.USER_NAME) || (sessionStorage.getItem('user_name') ?? '');
  }
}

/** The reply to the login, or to another one where the portal refuses the first. */
async function unlessRefused(
  login: Promise<UserInfo>,
  other: () => Promise<UserInfo>,
): Promise<UserInfo> {
  try {
    const user = await login;
    if (user.successful) return user;
  } catch (error) {
    if (!isRefusal(error)) throw error;
  }
  return other();
}

/** A taken role is named after the colleague whose it is: the store is often the user's own. */
function nameOfRole(user: UserInfo | null, isTaken: boolean): string {
  const entry = user?.focusList?.find((one) => !isTaken && isCurrentFocus(one, user));
  return entry?.name ?? user?.associateName ?? '';
}

/** As a login without a password names the store or role: null stands for all roles. */
function focusOf(user: UserInfo | null): number | string | null {
  const entry = user?.focusList?.find((one) => isCurrentFocus(one, user));
  return entry && isAllRoles(entry) ? null : (entry?.id ?? '');
}
