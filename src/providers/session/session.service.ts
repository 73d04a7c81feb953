import { inject, Injectable } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { syncCredentialLanguage } from '@app/common/credential';
import { updateWeekList } from '@app/common/option-lists';
import { BACKGROUND_DELAY_MS } from '@app/common/background-delay';
import { WalkMe } from '@app/device/guidance';
import { clearCached } from '@app/device/storage/attachment-cache';
import { roleKey } from '@app/domain/session/credential';
import type { ReduceRoleData } from '@app/domain/session/reduced-role';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from './auth.service';
import { BrowserTabs, LiveSession, TabSession } from './browser-tabs';
import { ChatService } from '@app/providers/chat/chat.service';
import { EventsService } from '@app/providers/navigation/events.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { LanguageService } from '@app/providers/ui/language.service';
import { NotificationService } from '@app/providers/messages/notification.service';
import { Pages } from '@app/providers/navigation/pages';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { forgetUser } from './remembered-user';
import { SessionEnd } from './session-end';
import { SystemConfiguration } from './system-configuration';
import { UiTool } from '@app/providers/ui/ui-tool';
import { Unsaved } from '@app/providers/navigation/unsaved';

/** Starts and ends the session of a user, for every kind of login and logout. */
@Injectable({ providedIn: 'root' })
export class SessionService {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly chat = inject(ChatService);
  private readonly configuration = inject(SystemConfiguration);
  private readonly events = inject(EventsService);
  private readonly home = inject(HomeNavigation);
  private readonly language = inject(LanguageService);
  private readonly notifications = inject(NotificationService);
  private readonly pages = inject(Pages);
  private readonly renewal = inject(SessionRenewal);
  private readonly sessionEnd = inject(SessionEnd);
  private readonly tabs = inject(BrowserTabs);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  private following = Promise.resolve();
  /** How the user took the role of a colleague; nothing in a role of their own. */
  reducedRole?: ReduceRoleData;

  constructor() {
    this.tabs.onChange = (session) => void this.change(session);
  }

  /** The portal has another session now than this tab: nothing more is sent until the tab has followed. */
  change(session: TabSession): Promise<void> {
    this.renewal.isOtherUserActive = !!appState.userInfo && !isCurrentRole(session.user);
    this.following = this.following
      .then(() => this.follow(session))
      .catch((error: unknown) => console.error('The new session was not followed:', error));
    return this.following;
  }

  /** Makes the reply of a login the app's user and shows their home screen. If that fails, nobody is logged in. */
  async begin(user: UserInfo, userName: string): Promise<boolean> {
    try {
      await this.start(user, userName);
      await this.enter(user);
      return true;
    } catch (error) {
      console.warn('The session did not begin:', error);
      await this.end();
      await this.pages.root(this.pageWithoutUser());
      this.uiTool.showError(error, false);
      return false;
    }
  }

  /** The home screen is opened by `enter`, once the locale is in line. */
  private async start(user: UserInfo, userName: string): Promise<void> {
    // Until now the device has the language of its last user.
    const isNewUser = userName !== this.appData.get(AppDataKeys.USER_NAME);
    if (isNewUser) await this.syncLocaleIfNeeded(user);
    this.sessionEnd.announce();
    void this.makeClockToken();
    sessionStorage.setItem('TIME_OFFSET', String(user.offset ?? ''));
    updateWeekList(user);
    this.resume(user, userName);
  }

  /** The portal has renewed the session, for another store or role of the same user: their language stays. */
  resume(user: UserInfo, userName: string): void {
    sessionStorage.setItem('user_name', userName);
    this.appData.set(AppDataKeys.USER_NAME, userName);
    this.appData.set(AppDataKeys.ACCESS_TOKEN, user.token ?? '');
    this.appData.updateServer(user);
    this.actAs(user);
    // A chat page that opens sooner connects by itself.
    setTimeout(() => {
      if (appState.userInfo === user) void this.chat.ensureConnected(user);
    }, BACKGROUND_DELAY_MS);
  }

  /** Acts for this user from now on. In a reduced role that is a colleague of the one who has logged in. */
  actAs(user: UserInfo, reducedRole?: ReduceRoleData): void {
    sessionStorage.setItem('focusId', String(user.credential.focusId));
    sessionStorage.setItem('associateId', String(user.credential.associateId));
    syncCredentialLanguage(user);
    this.reducedRole = reducedRole;
    appState.inReduceRoleStatus = !!reducedRole;
    appState.userInfo = user;
    const userName = this.appData.get(AppDataKeys.USER_NAME, '');
    const token = this.appData.get(AppDataKeys.ACCESS_TOKEN, '');
    this.tabs.tell({ user, userName, token, reducedRole });
  }

  /** Shows the new user's home screen, and then what can wait for it: the menus, the counters and unsent work. */
  private async enter(user: UserInfo): Promise<void> {
    await this.appData.saved();
    await this.home.navigateToHomeDashboard();
    this.events.publish('reloadSideMenu', user);
  }

  /** Shows the menus and the home screen of another role; false when the home screen did not open. */
  async enterRole(user: UserInfo): Promise<boolean> {
    await this.appData.saved();
    this.events.publish('reloadSideMenu', user);
    return this.home.completeRoleSwitchToHome();
  }

  /** Asks before a logout or another role, which end the session of the browser's other tabs too. */
  async confirmSessionEnd(within?: Element): Promise<boolean> {
    if (!(await this.unsaved.confirmDiscard(within))) return false;
    if (!(await this.tabs.isUnsentElsewhere())) return true;
    return this.uiTool.confirm('common.leaveUnsentTab', { danger: true });
  }

  /** Logs the user out. Nothing of them stays on the device except answers that wait to be sent. */
  async logout(): Promise<void> {
    if (appState.isNative) {
      WalkMe.stop().catch((error: unknown) => console.log('WalkMe.stop failed', error));
    }
    await this.end();
    this.forgetLogin();
    await this.pages.root(this.pageWithoutUser());
  }

  /** Logs out the user of a shared device that was left alone, and opens the login for the next one. */
  async timeOut(): Promise<void> {
    await this.sessionEnd.keepUnsaved();
    await this.end();
    if (this.configuration.hasSingleSignOn()) {
      this.appData.remove(AppDataKeys.REMEMBER_ME);
      this.appData.remove(AppDataKeys.ACCESS_TOKEN);
    }
    await this.pages.root(this.pageWithoutUser());
  }

  /** Brings dates, numbers and texts in line with the user's language; resolves whatever the portal answers. */
  private async syncLocaleIfNeeded({ credential: { language } }: UserInfo): Promise<void> {
    if (!language || !this.appData.needsLocaleSync(language)) return;
    try {
      const locales = await this.auth.getLocaleList();
      const item = AppDataKeys.findLocaleItemForCredential(locales, language);
      if (!item) return;
      this.appData.applyLocaleItem(item);
      await this.language.use(item.mobileFile);
      this.language.updateLabels(this.appData.get(AppDataKeys.LANGUAGE, language));
    } catch (error) {
      console.log('The locale was not synchronised:', error);
    }
  }

  /** Takes over a new session of the same user in the same role. */
  renew({ user, userName, token, reducedRole }: LiveSession): void {
    if (!reducedRole) return this.resume(user, userName);
    // The record of a colleague whose role was taken has no token.
    this.appData.set(AppDataKeys.ACCESS_TOKEN, token);
    this.actAs(user, reducedRole);
  }

  /** Takes over the session of another tab, and opens the home screen. */
  async join(session: LiveSession): Promise<void> {
    await this.takeOver(session);
    await this.enter(session.user);
  }

  private async takeOver(session: LiveSession): Promise<void> {
    await this.start(session.user, session.userName);
    this.renew(session);
  }

  /** Takes over a session that has begun elsewhere, or its end. Unsent input is stored for its user's next login. */
  private async follow({ user, ...session }: TabSession): Promise<void> {
    if (user && isCurrentRole(user)) {
      this.renewal.noteRenewal();
      this.renew({ user, ...session });
      return this.events.publish('reloadSideMenu', user);
    }
    if (appState.userInfo) {
      await this.sessionEnd.keepUnsaved();
      await this.sessionEnd.sendUnsaved();
      this.auth.disconnectRealtimeConnections();
      this.clear();
    }
    this.renewal.isOtherUserActive = false;
    if (user) {
      await this.takeOver({ user, ...session });
      return void (await this.enterRole(user));
    }
    this.forgetLogin();
    await this.pages.root(this.pageWithoutUser());
  }

  private async end(): Promise<void> {
    const request = this.uiTool.showLoading();
    await this.sessionEnd.sendUnsaved();
    this.uiTool.hideLoadingOf(request);
    this.auth.unregisterDevice();
    this.clear();
    this.tabs.tell({ user: null, userName: '', token: '' });
  }

  private clear(): void {
    void this.uiTool.dismissOpenOverlays('logout');
    this.notifications.notifyOff();
    sessionStorage.clear();
    appState.userInfo = null;
    appState.inReduceRoleStatus = false;
    this.reducedRole = undefined;
    appState.kerovaSollantClockToken = '';
    appState.speakMsgPush = appState.speakMsgNotification = null;
    this.appData.clearLoginOverrides();
    this.sessionEnd.announce();
    // The cache outlives the app, so it is cleared here, whether or not its service was loaded in this run.
    clearCached().catch((error: unknown) => console.log('Attachments are not cleared', error));
    this.events.publish('reloadSideMenu', null);
  }

  private forgetLogin(): void {
    forgetUser(this.appData);
    this.appData.remove(AppDataKeys.ACCESS_TOKEN);
  }

  private pageWithoutUser(): 'settings' | 'login' {
    return this.configuration.hasSingleSignOn() ? 'settings' : 'login';
  }

  private async makeClockToken(): Promise<void> {
    try {
      const token = await this.appData.generateInitToken(BuildConfig.clock_marker);
      appState.kerovaSollantClockToken = token;
    } catch (error) {
      console.log('The clock starts without an opening token:', error);
    }
  }
}

function isCurrentRole(user: UserInfo | null): boolean {
  return roleKey(user?.credential) === roleKey(appState.userInfo?.credential);
}
