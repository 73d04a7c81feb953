/*
 * Holds the device's settings in signals while the user edits them, and stores them through
 * DeviceChoicesStore on saving. The signals are filled from the storage, chosen gathers them into
 * one object, and saved is the state it is compared with to find unsaved changes. Saving checks
 * the address, keeps the choices, and then either leaves for the page before or the home page, or
 * loads the portal's configuration and lets it decide the next page. The language goes another
 * way: SettingsLocale applies it as soon as it is selected.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, chevronDown, copyOutline, qrCodeOutline, remove } from 'ionicons/icons';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { requestCredential } from '@app/common/credential';
import { MIN_FONT_SIZE, readFontSize, setAppFontSize } from '@app/common/font-size';
import { sollant30DashboardEnabledByServer } from '@app/common/home-routes';
import { readPortalAddress } from '@app/common/portal-address';
import { text } from '@app/common/text';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { CheckField } from '@app/components/controls/form-field/check-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { Choices } from '@app/components/controls/choices';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { copyText } from '@app/device/clipboard';
import { appInfo } from '@app/device/device-info';
import { ServerEntry } from '@app/domain/session/login';
import { findServers, mergeServers } from '@app/domain/session/tenants';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { EventsService } from '@app/providers/navigation/events.service';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { forgetUser, isUserRemembered } from '@app/providers/session/remembered-user';
import { StartupRoutingService } from '@app/providers/session/startup-routing.service';
import { SystemConfiguration } from '@app/providers/session/system-configuration';
import { TaService } from '@app/providers/time/ta.service';
import { ThemeSwitcherService } from '@app/providers/ui/theme-switcher.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { DeviceChoices, DeviceChoicesStore } from './device-choices';
import { SettingsLocale } from './settings-locale';

const TEXT_SIZE_STEP = 5;
const MAX_TEXT_SIZE = 200;

/** The device's choices: its portal, language, text size, home layout, and who uses it. */
@Component({
  selector: 'app-settings',
  imports: [
    AppForm,
    CheckField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    NgTemplateOutlet,
    TextField,
    TranslatePipe,
  ],
  providers: [DeviceChoicesStore, SettingsLocale],
  templateUrl: './settings.page.html',
})
export class SettingsPage {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly barcodes = inject(BarcodeReaderService);
  private readonly choices = inject(Choices);
  private readonly configuration = inject(SystemConfiguration);
  private readonly events = inject(EventsService);
  private readonly home = inject(HomeNavigation);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly startupRouting = inject(StartupRoutingService);
  private readonly store = inject(DeviceChoicesStore);
  private readonly ta = inject(TaService);
  private readonly themes = inject(ThemeSwitcherService);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);
  /**
   * Provided by this component, so each settings page has its own selection.
   */
  protected readonly locale = inject(SettingsLocale);

  /** Whether the page was opened from a main page. Save then only goes back, without reloading anything. */
  private readonly fromMain = !!currentPage('settings').parameters.fromMain;
  /**
   * Read once when the page is created, so it does not follow a later change of the user.
   */
  protected readonly afterLogin = !!appState.userInfo;
  protected readonly isNative = appState.isNative;
  protected readonly fixedURL = !!BuildConfig.portalURL;
  /** Whether there is a page to go back to. On a new device there is none. */
  protected readonly canGoBack = signal(false);

  protected readonly isNewStyle = signal(false);
  protected readonly serverUrl = signal('');
  private readonly allServers = signal<ServerEntry[]>([]);
  /**
   * Typing turns the suggestions on and selecting a server turns them off. Without this, the
   * selected address would itself be searched for and the list would stay open.
   */
  private readonly isTyping = signal(false);
  protected readonly servers = computed(() =>
    this.isTyping() ? findServers(this.allServers(), this.serverUrl()) : [],
  );
  protected readonly sharedDevice = signal(false);
  protected readonly rememberMe = signal(false);
  protected readonly hideRememberMe = signal(false);
  protected readonly ignoreSSO = signal(false);
  protected readonly isSSO = signal(false);
  protected readonly showSchedulingShiftAlert = signal(false);
  protected readonly homeDashboardLayout = signal<'new' | 'classic'>('new');
  protected readonly appFontSize = signal(100);
  /**
   * The choices that wait for Save. The language is missing because it takes effect immediately,
   * without Save. A field added here also counts as an unsaved change and reaches the store.
   */
  private readonly chosen = computed((): DeviceChoices => ({
    portalUrl: this.serverUrl(),
    sharedDevice: this.sharedDevice(),
    ignoreSSO: this.ignoreSSO(),
    rememberMe: this.rememberMe(),
    appFontSize: this.appFontSize(),
    homeDashboardLayout: this.homeDashboardLayout(),
  }));
  /**
   * Has to come after the signals that chosen reads, because fields are initialized in order. It
   * starts with their defaults, so nothing counts as changed before the storage is read.
   */
  protected readonly saved = signal(this.chosen());
  protected readonly versionNumber = signal('');

  constructor() {
    addIcons({ add, chevronDown, copyOutline, qrCodeOutline, remove });
    void this.loadAllServers();
    holdsUnsaved(() => this.isChanged());
    whileShown(() => {
      void this.readSettings();
      return () => this.dropUnsavedTextSize();
    });
  }

  /**
   * Order matters here: the storage has to be ready before it is read, and readPortal may forget
   * the user, which has to happen before readChoices looks up whether the user is remembered.
   */
  private async readSettings(): Promise<void> {
    await this.appData.ready();
    this.themes.setTheme(this.appData.get('SOLLANT_THEME', 'day'));
    this.readPortal();
    // Choices that are not saved yet are left alone, so that the stored values do not overwrite
    // what the user has entered.
    if (!this.isChanged()) this.readChoices();
    this.locale.read();
    // Not awaited, so a slow portal does not hold up the version number. Without an address there
    // is no portal to ask.
    if (this.serverUrl()) void this.locale.refresh();
    const app = await appInfo().catch(() => ({ version: 'unknown' }));
    this.versionNumber.set(app.version);
  }

  /**
   * Compares the contents, since chosen builds a new object whenever a setting changes. Both
   * objects come from chosen, so their keys have the same order and equal settings give equal
   * text.
   */
  private isChanged(): boolean {
    return JSON.stringify(this.chosen()) !== JSON.stringify(this.saved());
  }

  /**
   * Only the applied size goes back. The appFontSize signal keeps the user's choice, which
   * therefore still counts as unsaved.
   */
  private dropUnsavedTextSize(): void {
    if (this.isNewStyle()) setAppFontSize(this.saved().appFontSize);
  }

  protected typeAddress(text: string): void {
    this.isTyping.set(true);
    this.serverUrl.set(text);
  }

  protected selectServer({ url }: ServerEntry): void {
    this.isTyping.set(false);
    this.serverUrl.set(url);
  }

  protected async scanBarcode(): Promise<void> {
    try {
      const scan = await this.barcodes.read(true);
      // A scan without text leaves the address as it is. A scanned address is checked on saving,
      // just like a typed one.
      if (scan?.codeText) this.serverUrl.set(scan.codeText);
    } catch (error) {
      this.uiTool.showError(error, false);
    }
  }

  protected async copyCompanyUrl(): Promise<void> {
    if (!(await copyText(this.serverUrl()))) return;
    this.uiTool.toast('settings.sollant30.urlCopied');
  }

  protected async chooseLanguage(): Promise<void> {
    const title = text('settings.Language');
    const { choices, selected } = this.locale;
    const locale = await this.choices.choose(choices, selected().locale, { title });
    // Without a selection the language stays as it is.
    if (locale) await this.locale.choose(locale);
  }

  /**
   * Changes the text size. The new layout shows a sample until the user saves; the classic one changes the whole app
   * immediately.
   */
  protected resizeText(steps: number): void {
    // With steps = 1, a size of 100 becomes 105. At 200 the result would be 205, which is over the
    // maximum, so the step is ignored and the size stays at 200.
    const size = this.appFontSize() + steps * TEXT_SIZE_STEP;
    if (size < MIN_FONT_SIZE || size > MAX_TEXT_SIZE) return;
    this.appFontSize.set(size);
    if (!this.isNewStyle()) setAppFontSize(size);
  }

  protected goSchedulingAlert(): Promise<unknown> {
    return this.portal.call(() => this.ta.alertInfo(requestCredential()));
  }

  /**
   * Stops with a warning if no address can be read from the input; nothing is stored then.
   */
  protected async saveSettings(): Promise<void> {
    const portalUrl = readPortalAddress(this.serverUrl());
    if (!portalUrl) {
      return this.uiTool.warn('settings.validateUrl');
    }
    // Has to be worked out before keep, which makes saved equal to chosen. Afterwards the two
    // layouts would never differ.
    const isNewHome = this.homeDashboardLayout() !== this.saved().homeDashboardLayout;
    this.keep(portalUrl);
    if (!this.fromMain) return this.reload();
    // Only a new home layout needs the home page to be loaded again. If the user declines to
    // discard unsaved work, the page just goes back; the settings are stored in either case.
    if (isNewHome && (await this.unsaved.confirmDiscard())) await this.goHome();
    else await this.pages.back();
  }

  /**
   * Adjusts the choices before they are copied to saved and stored, so that the page, saved and
   * the storage agree. The address is replaced by the form that readPortalAddress returned.
   */
  private keep(portalUrl: string): void {
    this.serverUrl.set(portalUrl);
    // A shared device does not remember its user, even if both boxes are checked.
    if (this.sharedDevice()) this.rememberMe.set(false);
    this.saved.set(this.chosen());
    setAppFontSize(this.appFontSize());
    this.store.save(this.chosen());
  }

  /** Loads the portal's locales and configuration, and opens the page that follows from them. */
  private async reload(): Promise<void> {
    // The choices are already stored at this point, so they remain if the portal can't be reached.
    // The call is silent because showUnreachable reports the error.
    const { reply, error } = await this.portal.call(
      async () => {
        // The list has to be there before chooseEnglish searches it. A failure to load it is
        // caught in refresh, so the configuration is still requested.
        await this.locale.refresh();
        return this.afterLogin
          ? this.auth.getSystemConfigurationWithLoginMode(requestCredential())
          : this.auth.getSystemConfiguration();
      },
      { silent: true },
    );
    if (!reply) return this.showUnreachable(error);
    const english = this.configuration.store(reply);
    // Changes the language only if the current one uses the en-US texts and the list has the
    // variant that the portal names. Otherwise the current language is applied again.
    await this.locale.chooseEnglish(english);
    this.configuration.apply();
    if (this.afterLogin) await this.goHome();
    else await this.startupRouting.runPostConfigurationRouting();
  }

  /**
   * An error that is already a text is shown as it is. Others follow a hint to check the address,
   * and one without words of its own leaves just the hint.
   */
  private showUnreachable(error: unknown): void {
    if (typeof error === 'string') return this.uiTool.showError(error);
    const hint = text('settings.validateServerUrl');
    this.uiTool.showError(`${hint} ${this.uiTool.wordsFor(error) ?? ''}`);
  }

  private async goHome(): Promise<void> {
    // A new object notifies everything that depends on the user, such as the side menu, so that it reads the new
    // configuration.
    appState.userInfo &&= { ...appState.userInfo };
    // Published after the user object is replaced, so that the listeners receive the new one.
    this.events.publish('reloadSideMenu', appState.userInfo);
    await this.home.reloadHomeDashboard();
  }

  private readPortal(): void {
    const isOn = (key: string) => this.appData.getBoolean(key);
    const portal = this.appData.get(AppDataKeys.PORTAL_URL);
    this.isNewStyle.set(sollant30DashboardEnabledByServer(this.appData));
    // With a stored portal, going back is possible even if this is the root page.
    this.canGoBack.set(!!portal || !this.pages.isRoot());
    this.hideRememberMe.set(isOn('SOLLANT_HIDE_REMEMBER_ME'));
    this.isSSO.set(this.configuration.hasSingleSignOn());
    this.showSchedulingShiftAlert.set(isOn('SHOW_SCHEDULING_SHIFT_ALERTS'));
    const isShared = isOn(AppDataKeys.SHARED_DEVICE);
    // Before login, no user is kept on a shared device or on one without a portal. A logged-in
    // user is left alone.
    if (!this.afterLogin && (!portal || isShared)) forgetUser(this.appData);
  }

  private readChoices(): void {
    const isOn = (key: string, whenAbsent = false) => this.appData.getBoolean(key, whenAbsent);
    // The new layout applies until a choice is stored, whereas the other switches are off when
    // absent.
    const isNewHome = isOn(AppDataKeys.USE_SOLLANT30_DASHBOARD_LOCAL, true);
    this.serverUrl.set(this.appData.get(AppDataKeys.PORTAL_URL, ''));
    this.sharedDevice.set(isOn(AppDataKeys.SHARED_DEVICE));
    this.ignoreSSO.set(isOn(AppDataKeys.IGNORE_SSO));
    this.rememberMe.set(isUserRemembered(this.appData));
    this.homeDashboardLayout.set(isNewHome ? 'new' : 'classic');
    this.appFontSize.set(readFontSize(this.appData.get(AppDataKeys.APP_FONT_SIZE)));
    setAppFontSize(this.appFontSize());
    // Comes last, when all the signals are set. Taken earlier, it would differ from chosen and the
    // page would seem to have unsaved changes.
    this.saved.set(this.chosen());
  }

  /**
   * Both lists start loading at once. The shipped one is shown as soon as it arrives, and the
   * newer one is merged into it later. A list that fails counts as empty, so the other one can
   * still be used.
   */
  private async loadAllServers(): Promise<void> {
    const load = async (list: Promise<{ servers?: ServerEntry[] }>) => {
      try {
        return (await list).servers ?? [];
      } catch (error) {
        console.log('A tenant list was not loaded:', error);
        return [];
      }
    };
    const shipped = load(this.auth.loadAllServers());
    const newer = load(this.auth.loadAllServersRemote());
    this.allServers.set(await shipped);
    this.allServers.set(mergeServers(this.allServers(), await newer));
  }
}
