import { inject, Injectable, Injector } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { pause } from '@app/common/pause';
import { setAppFontSize, readFontSize } from '@app/common/font-size';
import { text } from '@app/common/text';
import { openStoreLink } from '@app/device/in-app-browser';
import { launcherSession } from '@app/device/launcher-session';
import { onNetworkChange } from '@app/device/network';
import * as splash from '@app/device/splash';
import { Refusal } from '@app/domain/portal/reply-check';
import { SystemConfigurationItem } from '@app/domain/session/configuration';
import { launcherUserName } from '@app/domain/session/launcher-user';
import { checkUpdate } from '@app/domain/session/version';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from './auth.service';
import { BrowserTabs } from './browser-tabs';
import { DeviceIdentity } from './device-identity';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { LanguageService } from '@app/providers/ui/language.service';
import { LoginAgain } from './login-again';
import { LogService } from '@app/providers/storage/log.service';
import { Pages } from '@app/providers/navigation/pages';
import { forgetUser, isUserRemembered } from './remembered-user';
import { SessionService } from './session.service';
import { SingleSignOn } from './single-sign-on';
import { SystemConfiguration } from './system-configuration';
import { ThemeSwitcherService } from '@app/providers/ui/theme-switcher.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** A browser has no splash screen: after this time the empty page says that something is going on. */
const SLOW_START_MS = 1000;

/** After this long without a reply, the user reads that the portal does not answer yet. */
const SLOW_PORTAL_MS = 15_000;

/** Background work waits this long, so that the first screen is drawn sooner. */
const FIRST_SCREEN_MS = 500;

const STILL_WAITING = { title: 'settings.noAnswerYet', message: 'settings.stillWaiting' };
const ANSWERED = 'answered';

/**
 * Decides the first real screen: settings without a portal, an update alert, home for a user whom the device
 * remembers, else the login. While it decides, the splash screen stays up; every outcome takes it away once.
 */
@Injectable({ providedIn: 'root' })
export class StartupRoutingService {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly configuration = inject(SystemConfiguration);
  private readonly home = inject(HomeNavigation);
  private readonly identity = inject(DeviceIdentity);
  private readonly injector = inject(Injector);
  private readonly language = inject(LanguageService);
  private readonly log = inject(LogService);
  private readonly loginAgain = inject(LoginAgain);
  private readonly pages = inject(Pages);
  private readonly session = inject(SessionService);
  private readonly singleSignOn = inject(SingleSignOn);
  private readonly tabs = inject(BrowserTabs);
  private readonly themes = inject(ThemeSwitcherService);
  private readonly uiTool = inject(UiTool);
  private coldStartInProgress = false;
  private slowStart?: ReturnType<typeof setTimeout>;
  private prefetched?: { portal: string; reply: Promise<SystemConfigurationItem[]> };
  /** The cold start has run since the page was loaded. */
  hasStarted = false;

  async runColdStart(): Promise<void> {
    // An address whose page is closed leads here too, in the middle of a session.
    if (appState.userInfo) return void (await this.home.navigateToHomeDashboard());
    this.hasStarted = true;
    this.coldStartInProgress = true;
    this.loginAgain.start();
    if (appState.isNative) {
      splash.show().catch((error: unknown) => console.log('showStartupSplash', error));
    }
    let loading = 0;
    if (!appState.isNative)
      this.slowStart = setTimeout(() => (loading = this.uiTool.showLoading()), SLOW_START_MS);
    try {
      void this.prefetchConfiguration();
      await this.appData.ready();
      this.applyThemeAndFontSize();
      await this.language.use(this.configuration.mobileFile);
      if (!this.appData.get(AppDataKeys.PORTAL_URL)) return await this.open('settings');
      const items = await this.replyTo(() => this.getSystemConfiguration());
      if (!items) return;
      await this.applySystemConfiguration(items);
      await this.runVersionControlAndRoute();
    } catch (error) {
      console.error('runColdStart', error);
      await this.open('settings');
      this.uiTool.showError(error, false);
    } finally {
      this.finishColdStart();
      this.uiTool.hideLoadingOf(loading);
    }
  }

  /** Goes on from the settings screen, once the configuration of a newly chosen portal is applied. */
  runPostConfigurationRouting(): Promise<void> {
    return this.runVersionControlAndRoute();
  }

  private applyThemeAndFontSize(): void {
    this.themes.setTheme(this.appData.get('SOLLANT_THEME', 'day'));
    setAppFontSize(readFontSize(this.appData.get(AppDataKeys.APP_FONT_SIZE)));
  }

  /** Asks the last known portal early. The reply is used unless the device's configuration names another portal. */
  private async prefetchConfiguration(): Promise<void> {
    await this.appData.restored();
    this.tabs.join();
    const portal = this.appData.get(AppDataKeys.PORTAL_URL);
    if (!portal) return;
    this.prefetched = { portal, reply: this.auth.getSystemConfiguration() };
    this.prefetched.reply.catch(() => undefined);
  }

  private getSystemConfiguration(): Promise<SystemConfigurationItem[]> {
    const early = this.prefetched;
    this.prefetched = undefined;
    return early && early.portal === this.appData.get(AppDataKeys.PORTAL_URL)
      ? early.reply
      : this.auth.getSystemConfiguration();
  }

  /**
   * The reply to a request without which the start cannot go on. An outage logs nobody out: the user tries again, or
   * corrects the address on the page below, and then there is no reply.
   */
  private async replyTo<T>(request: () => Promise<T>): Promise<T | undefined> {
    let reply = request();
    for (;;) {
      const failure = await Promise.race([failureOf(reply), pause(SLOW_PORTAL_MS)]);
      if (failure === null) return reply;
      const closing = new AbortController();
      const stop = onNetworkChange((isConnected) => isConnected && closing.abort());
      if (!failure) void failureOf(reply).then(() => closing.abort(ANSWERED));
      await this.open('settings');
      const answer = await this.uiTool.ask({
        ...(failure ? this.wordsFor(failure.error) : STILL_WAITING),
        answers: { retry: 'task.temperatureSetting.tryagin' },
        cancel: 'updateInfo.info.Setting',
        signal: closing.signal,
      });
      stop();
      if (closing.signal.reason === ANSWERED) continue;
      if (!answer && !closing.signal.aborted) return undefined;
      this.uiTool.showLoading();
      const next = request();
      // A slow portal may still answer the earlier request first.
      reply = Promise.race([next, reply.catch(() => next)]);
    }
  }

  private wordsFor(error: unknown): { title: string; message: string } {
    console.log(error);
    const title = error instanceof Refusal ? 'common.warn' : 'settings.unreachable';
    return { title, message: this.uiTool.wordsFor(error) ?? '' };
  }

  private async applySystemConfiguration(items: SystemConfigurationItem[]): Promise<void> {
    const english = this.configuration.store(items);
    if (english && this.configuration.mobileFile === 'en-US') {
      this.appData.set(AppDataKeys.MOBILE_FILE, english);
    }
    await this.language.use(this.configuration.mobileFile);
    this.configuration.apply();
  }

  /** A portal that names an edition of the app lets only that edition in, and from a certain version on. */
  private async runVersionControlAndRoute(): Promise<void> {
    await this.identity.load();
    const wanted = this.appData.get(AppDataKeys.SOLLANT_PACKAGE_NAME, '');
    const appName = appState.limitedPackagesMap.get(wanted);
    if (!appState.isNative || !appName) return this.confirmedGotoRoot();

    if (appState.app_package_name !== wanted) {
      return this.showUpdateAlert(text('settings.wrongPackage', { appName }), wanted);
    }
    const required = this.appData.get(AppDataKeys.SOLLANT_MIN_VERSION, '');
    if (checkUpdate(required, appState.app_version)) {
      return this.showUpdateAlert(text('settings.oldVersion', { appName }), wanted);
    }
    const recommended = this.appData.get(AppDataKeys.SOLLANT_RECOMMAND_VERSION, '');
    if (required && checkUpdate(recommended, appState.app_version)) await this.showUpdatePopup();
    return this.confirmedGotoRoot();
  }

  /** Shows an alert that cannot be closed: it returns until another version or edition of the app is installed. */
  private async showUpdateAlert(message: string, packageId: string): Promise<void> {
    this.finishColdStart();
    for (;;) {
      await this.uiTool.ask({
        title: 'common.warn',
        message,
        answers: { update: 'common.update' },
        cancel: null,
        mustAnswer: true,
      });
      await this.openStore(packageId);
    }
  }

  private async showUpdatePopup(): Promise<void> {
    this.finishColdStart();
    const wantsUpdate = await this.uiTool.confirm('common.updateAvailable', {
      title: 'common.versionAvailable',
      yes: 'common.update',
      no: 'common.remindMe',
    });
    const link = appState.isIOS ? BuildConfig.apple_store_link : BuildConfig.android_store_link;
    if (wantsUpdate && link) openStoreLink(link);
  }

  private async openStore(packageId: string): Promise<void> {
    const link = appState.isIOS
      ? BuildConfig.edition_apple_store_links[packageId]
      : `market://details?id=${packageId}`;
    if (link) openStoreLink(link);
  }

  private async confirmedGotoRoot(): Promise<void> {
    this.language.updateLabels(this.appData.get(AppDataKeys.LANGUAGE, ''));
    const isRemembered = this.isRemembered();
    this.log.logToLocal(`remember me ${isRemembered}`);
    this.log.logToLocal(`user_name ${this.appData.get(AppDataKeys.USER_NAME)}`);
    const launcherUser = await this.launcherUser();
    const shared = await this.tabs.sessionOfOtherTabs();
    if (shared) await this.session.join(shared);
    else if (launcherUser) {
      await this.autoLogin(launcherUser, this.appData.get('SOLLANT_SSO_TOKEN', ''));
    } else await this.routeWithoutLauncherSession(isRemembered);
    this.startOutbox().catch((error: unknown) => console.log('startOutbox', error));
  }

  /** What was saved without a network reaches the portal from now on. Loading the code for it can wait a moment. */
  private async startOutbox(): Promise<void> {
    await pause(FIRST_SCREEN_MS);
    const [{ OfflineSync }, { OfflineRecords }, { PrintReports }, { Outbox }] = await Promise.all([
      import('@app/providers/tasks/offline-sync'),
      import('@app/providers/production/offline-records'),
      import('@app/providers/labels/print-reports'),
      import('@app/providers/portal/outbox'),
    ]);
    // Each adds what it keeps to the outbox.
    this.injector.get(OfflineSync);
    this.injector.get(OfflineRecords);
    this.injector.get(PrintReports);
    this.injector.get(Outbox).start();
  }

  private isRemembered(): boolean {
    return !this.appData.getBoolean(AppDataKeys.SHARED_DEVICE) && isUserRemembered(this.appData);
  }

  /** The user of a shared Android device, if its launcher knows who holds it. */
  private async launcherUser(): Promise<string> {
    if (!appState.isAndroid || !appState.isNative) return '';
    const session = await launcherSession()?.catch((error: unknown) =>
      console.log('The launcher tells no session:', error),
    );
    return launcherUserName(session, this.appData.get('SOLLANT_USERNAME_ATTRIBUTE', 'userName'));
  }

  private async routeWithoutLauncherSession(isRemembered: boolean): Promise<void> {
    const userName = this.appData.get(AppDataKeys.USER_NAME);
    const token = this.appData.get(AppDataKeys.ACCESS_TOKEN);
    if (isRemembered && userName && token) return this.autoLogin(userName, token);
    if (!this.configuration.usesSignOnPage()) return this.open('login');
    if (!isRemembered) forgetUser(this.appData);
    return this.ssoLogin();
  }

  private async ssoLogin(): Promise<void> {
    this.appData.remove(AppDataKeys.ACCESS_TOKEN);
    const signingOn = await this.singleSignOn.begin();
    if (!signingOn) return this.open('login');
    this.finishColdStart();
    const userName = await signingOn.userName;
    if (userName === null) return this.open('settings');
    return this.autoLogin(userName, '');
  }

  /** Logs in without the form: the remembered user, whom the launcher knows, or who has signed on. */
  private async autoLogin(userName: string, token: string): Promise<void> {
    this.uiTool.showLoading();
    const user = await this.replyTo(() =>
      this.auth.loginHttpPostEncode(userName, '', token).catch(refusedUser),
    );
    if (!user) return;
    this.uiTool.hideLoading();
    if (!user.successful) return this.refuseAutoLogin(user.message);
    await this.session.begin(user, userName);
  }

  private async refuseAutoLogin(message: string | null | undefined): Promise<void> {
    this.appData.remove(AppDataKeys.USER_NAME);
    await this.open('login');
    this.uiTool.showError(message);
  }

  /** The page replaces whatever is open, and the start is over. */
  private async open(page: 'settings' | 'login'): Promise<void> {
    await this.pages.root(page);
    this.uiTool.hideLoading();
    this.finishColdStart();
  }

  private finishColdStart(): void {
    if (!this.coldStartInProgress) return;
    this.coldStartInProgress = false;
    clearTimeout(this.slowStart);
    if (!appState.isNative) return;
    splash.hide().catch((error: unknown) => console.log('finishColdStart', error));
  }
}

/** Null when there is a reply. */
function failureOf(reply: Promise<unknown>): Promise<{ error: unknown } | null> {
  return reply.then(
    () => null,
    (error: unknown) => ({ error }),
  );
}

function refusedUser(error: unknown): { successful: false; message: string } {
  if (error instanceof Refusal) return { successful: false, message: error.message };
  throw error;
}
