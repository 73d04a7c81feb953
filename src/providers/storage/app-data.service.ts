import { inject, Injectable, Injector } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState, configurationValue, ConfigurationValue } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { WS_ROOT } from '@app/common/outside-address';
import { stampCredential, syncCredentialLanguage } from '@app/common/credential';
import { pause } from '@app/common/pause';
import { autoFixUrl } from '@app/common/portal-address';
import * as requestOptions from '@app/common/request-options';
import { readExternalText } from '@app/device/storage/external-file';
import { storeGet, storeRemove, storeSet } from '@app/device/storage/key-value-store';
import { managedValue } from '@app/device/managed-config';
import { secureGet, secureRemove, secureSet } from '@app/device/storage/secure-store';
import { LocaleItem, SystemConfigurationItem } from '@app/domain/session/configuration';
import { enabledModules, ModuleName } from '@app/domain/session/modules';
import { UserInfo } from '@app/domain/session/user-info';
import type { OfflineTaskEntry, TaskFile } from '@app/domain/tasks/offline-list';
import type { TaskData } from '@app/domain/tasks/task-data';
import type { OfflineTaskFiles } from '@app/providers/tasks/offline-task-files';

/** The start gives the device's configuration this long, and more while no portal address is known. */
const CONFIGURATION_MS = 500;
const MAX_WAIT_MS = 3000;

/** The key under which each server that a login names is stored. */
const LOGIN_SERVERS = [
  ['taServer', 'TA_SERVER'],
  ['schedulingServer', 'SCHEDULING_SERVER'],
  ['gh4Server', 'GH4_SERVER'],
] as const;

/** The key under which each member of a locale is stored. */
const LOCALE_MEMBERS: readonly (readonly [keyof LocaleItem, string])[] = [
  ['language', AppDataKeys.LANGUAGE],
  ['locale', AppDataKeys.LOCALE],
  ['localName', AppDataKeys.LOCALE_NAME],
  ['mobileFile', AppDataKeys.MOBILE_FILE],
  ['currencyFormat', AppDataKeys.CURRENCY_FORMAT],
  ['numberFormat', AppDataKeys.NUMBER_FORMAT],
  ['standardDateFormat', AppDataKeys.STANDARD_DATE_FORMAT],
  ['monthAndDayFormat', AppDataKeys.MONTH_AND_DAY_FORMAT],
  ['timeOnlyFormat', AppDataKeys.TIME_ONLY_FORMAT],
  ['timeOnlyFormatSeconds', AppDataKeys.TIME_ONLY_FORMAT_SECONDS],
  ['monthDayFormat', AppDataKeys.MONTH_DAY_FORMAT],
];

/**
 * The app's one configuration store: what the device, the user's choices, the locale and the portal say, by key.
 * The values of the logged-in user lie over all others until logout.
 */
@Injectable({ providedIn: 'root' })
export class AppDataService {
  private readonly injector = inject(Injector);
  private readonly values = appState.SingletonConfigMap;
  private modules = enabledModules('');
  private restoring?: Promise<void>;
  private saving: Promise<unknown> = Promise.resolve();
  private becomeReady = (): void => undefined;
  private readonly readiness = new Promise<void>((resolve) => (this.becomeReady = resolve));

  get(key: string): string | undefined;
  get(key: string, whenAbsent: string): string;
  get(key: string, whenAbsent?: string): string | undefined {
    const value = configurationValue(key);
    return value === null || (value === '' && whenAbsent !== undefined)
      ? whenAbsent
      : String(value);
  }

  getBoolean(key: string, whenAbsent = false): boolean {
    const value = this.get(key);
    return value ? value === 'true' : whenAbsent;
  }

  getNumber(key: string, whenAbsent: number): number {
    const value = this.get(key)?.trim();
    return value && Number.isFinite(Number(value)) ? Number(value) : whenAbsent;
  }

  set(key: string, value: ConfigurationValue): void {
    this.values.set(key, value);
    if (AppDataKeys.isPersistedKey(key)) this.save(key, value);
  }

  remove(key: string): void {
    this.values.delete(key);
    if (AppDataKeys.isPersistedKey(key)) this.save(key, null);
  }

  clear(): void {
    const keys = [...AppDataKeys.sharedKeys, ...AppDataKeys.privateKeys, ...AppDataKeys.localeKeys];
    for (const key of keys) this.remove(key);
    this.values.clear();
  }

  /** Resolves when everything that was set so far would be there after a reload. */
  async saved(): Promise<void> {
    await this.saving;
  }

  /** Resolves when the values of the device and of the earlier run are there. */
  ready(): Promise<void> {
    return this.readiness;
  }

  /** Resolves when the values of the app's last run are there. It does not wait for those of the device. */
  restored(): Promise<void> {
    return (this.restoring ??= this.restore());
  }

  /** Adds the device's own configuration to the stored values, and then the portal's codes from the cache. */
  async initConfiguration(cached: Promise<readonly SystemConfigurationItem[]>): Promise<void> {
    const granted = pause(CONFIGURATION_MS);
    await this.restored();
    // The cache is not waited for. A late one is dropped, or it would replace what the portal has sent by then.
    const completed = this.completeLoad(granted);
    const inTime = Promise.race([cached, completed.then(() => [])]);
    const [items] = await Promise.all([inTime, completed]);
    this.takeCached(items);
    this.becomeReady();
  }

  /** The cache names its portal, and counts only for that one. */
  private takeCached(items: readonly SystemConfigurationItem[]): void {
    const portal = items.find(({ paraCode }) => paraCode === AppDataKeys.PORTAL_URL);
    if (portal?.paraValue !== this.get(AppDataKeys.PORTAL_URL)) return;
    for (const { paraCode, paraValue } of items) {
      if (!AppDataKeys.isPersistedKey(paraCode)) this.values.set(paraCode, paraValue);
    }
  }

  private async completeLoad(granted: Promise<void>): Promise<void> {
    if (BuildConfig.portalURL) this.set(AppDataKeys.PORTAL_URL, BuildConfig.portalURL);
    const waits = [granted];
    if (!this.get(AppDataKeys.PORTAL_URL) || !this.get(AppDataKeys.APP_FONT_SIZE)) {
      const sources = Promise.all([this.readManagedConfiguration(), this.readDeviceFile()]);
      // Without an address the app can only ask the user for one, so the device gets time to tell it.
      if (!this.get(AppDataKeys.PORTAL_URL)) {
        waits.push(Promise.race([sources.then(() => undefined), pause(MAX_WAIT_MS)]));
      }
    }
    await Promise.all(waits);
    const address = this.get(AppDataKeys.PORTAL_URL);
    if (address) this.set(AppDataKeys.PORTAL_URL, autoFixUrl(address));
  }

  private async readManagedConfiguration(): Promise<void> {
    try {
      for (const key of [AppDataKeys.PORTAL_URL, AppDataKeys.SHARED_DEVICE]) {
        const value = await managedValue(key);
        if (value) this.takeFromDevice(key, value);
      }
    } catch (error) {
      console.log(`Error getting managed configurations: ${JSON.stringify(error)}`);
    }
  }

  private async readDeviceFile(): Promise<void> {
    try {
      const text = await readExternalText(`Documents/${BuildConfig.package_name}/sollant.json`);
      const file = JSON.parse(text) as Record<string, ConfigurationValue>;
      for (const key of AppDataKeys.sharedKeys) {
        if (file[key]) this.takeFromDevice(key, String(file[key]));
      }
    } catch (error) {
      console.log('No device configuration file was read:', error);
    }
  }

  /** Corrects the address here too, because the device can answer after the start has corrected the stored one. */
  private takeFromDevice(key: string, value: string): void {
    this.set(key, key === AppDataKeys.PORTAL_URL ? autoFixUrl(value) : value);
  }

  /** Takes what a login says about servers, overrides and modules; called at every login and role switch. */
  updateServer(user: UserInfo | null | undefined): void {
    if (!user) return;
    stampCredential(user.credential);
    for (const [member, key] of LOGIN_SERVERS) {
      const server = user[member];
      if (server !== undefined) this.set(key, server);
    }
    appState.configurationOverrides = user.overrideConfigMap ?? {};
    this.initModuleEnabled(user);
  }

  /** The next user of the device gets the portal's own values again. */
  clearLoginOverrides(): void {
    appState.configurationOverrides = {};
    for (const [, key] of LOGIN_SERVERS) this.remove(key);
    this.initModuleEnabled();
  }

  initModuleEnabled(user?: UserInfo | null): void {
    const [ofUser, ofAll] = this.getBoolean(AppDataKeys.SHARED_DEVICE)
      ? [user?.disabledModulesOnShared, AppDataKeys.MODULES_DISABLED_ON_SHARED_DEVICE]
      : [user?.disabledModulesOnPersonal, AppDataKeys.MODULES_DISABLED_ON_PERSONAL_DEVICE];
    this.modules = enabledModules(String(ofUser ?? '') || this.get(ofAll, ''));
  }

  moduleEnabled(name: ModuleName): boolean {
    return this.modules.has(name);
  }

  get moduleSchedulingEnabled(): boolean {
    return this.modules.has('scheduling');
  }
  get moduleTaEnabled(): boolean {
    return this.modules.has('ta');
  }
  get moduleTaskEnabled(): boolean {
    return this.modules.has('task');
  }
  get moduleReportEnabled(): boolean {
    return this.modules.has('report');
  }
  get moduleIMSEnabled(): boolean {
    return this.modules.has('ims');
  }
  get moduleCommunicationEnabled(): boolean {
    return this.modules.has('communication');
  }
  get moduleClockEnabled(): boolean {
    return this.modules.has('clock');
  }

  applyLocaleItem(item: LocaleItem | null | undefined): void {
    const complete = AppDataKeys.mergeLocaleItemWithBuiltInDefaults(item);
    if (!complete) return;
    for (const [member, key] of LOCALE_MEMBERS) {
      const value = complete[member];
      if (value) this.set(key, value);
    }
    syncCredentialLanguage();
  }

  /** The locale in use, as it was last applied. */
  storedLocale(): LocaleItem {
    const members = LOCALE_MEMBERS.map(([member, key]) => [member, this.get(key, '')]);
    return Object.fromEntries(members) as unknown as LocaleItem;
  }

  /** Whether the stored locale belongs to another language than the user's. */
  needsLocaleSync(language: string): boolean {
    const stored = [this.get(AppDataKeys.LOCALE), this.get(AppDataKeys.LANGUAGE)];
    return !this.get(AppDataKeys.MOBILE_FILE) || !stored.includes(language);
  }

  getLoginLogoUrl(): string {
    return this.get('SOLLANT_LOGIN_LOGO_URL', 'assets/img/login_icon.png');
  }

  /** The portal's own welcome; the login page has one for all others. */
  getLoginWelcomeText(): string {
    return this.get('SOLLANT_LOGIN_WELCOME_TEXT', '');
  }

  /** Whether a push text may be spoken now, as the user's speaking choices say. */
  async canSpeakPush(): Promise<boolean> {
    if (!this.getBoolean(AppDataKeys.SPEAK_MAIN_SWITCH)) return false;
    if (this.getBoolean(AppDataKeys.SPEAK_WHEN_CHARGING) && !appState.batteryIsCharging) {
      return false;
    }
    if (
      this.getBoolean(AppDataKeys.SPEAK_WHEN_HEADSET_PLUGGED_IN) &&
      !appState.headsetIsPluggedIn
    ) {
      return false;
    }
    const { isWithinTimeRanges } = await import('@app/providers/speech/speaking-times');
    return isWithinTimeRanges(this.get(AppDataKeys.SPEAK_TIME_RANGE, ''));
  }

  /** The root of the portal's web services. */
  getBaseUrl(): string {
    return `${this.get(AppDataKeys.PORTAL_URL, '')}${WS_ROOT}`;
  }

  getWsUrl(path: string): string {
    return this.getBaseUrl() + path;
  }

  getTaWsUrl(path: string): string {
    return this.serverRoot('TA_SERVER') + path;
  }

  getGh4WsUrl(path: string): string {
    return this.serverRoot('GH4_SERVER') + path;
  }

  getSchedulingWsUrl(path: string): string {
    return this.serverRoot('SCHEDULING_SERVER') + path;
  }

  /** The login names these servers like portals; one that it does not name is the portal itself. */
  private serverRoot(key: string): string {
    const server = this.get(key);
    return server ? autoFixUrl(server) + WS_ROOT : this.getBaseUrl();
  }

  readonly getJsonRequestOptions2 = requestOptions.getJsonRequestOptions2;
  readonly getJsonRequestOptionsGzip = requestOptions.getJsonRequestOptionsGzip;
  readonly getJsonRequestOptionsClock = requestOptions.getJsonRequestOptionsClock;
  readonly getJsonRequestOptionsForIms = requestOptions.getJsonRequestOptionsForIms;
  readonly generateInitToken = requestOptions.generateInitToken;

  readonly loadOfflineTaskList = async () => (await this.offlineTasks()).loadOfflineTaskList();
  readonly saveOfflineTaskList = async (list: OfflineTaskEntry[]) =>
    (await this.offlineTasks()).saveOfflineTaskList(list);
  readonly saveOfflineTask = async (task: TaskData, onlyIfExists?: boolean) =>
    (await this.offlineTasks()).saveOfflineTask(task, onlyIfExists);
  readonly saveOfflineTaskToList = async (entry: OfflineTaskEntry) =>
    (await this.offlineTasks()).saveOfflineTaskToList(entry);
  readonly readOfflineTask = async (entry: OfflineTaskEntry) =>
    (await this.offlineTasks()).readOfflineTask(entry);
  readonly removeOfflineTask = async (nodeDetailId: number, upload?: boolean) =>
    (await this.offlineTasks()).removeOfflineTask(nodeDetailId, upload);
  readonly removeOfflineTaskFromList = async (nodeDetailId: number) =>
    (await this.offlineTasks()).removeOfflineTaskFromList(nodeDetailId);
  readonly uploadTaskFiles = async (file: TaskFile) =>
    (await this.offlineTasks()).uploadTaskFiles(file);

  /** Lazy: keeps moment out of the initial bundle. */
  private async offlineTasks(): Promise<OfflineTaskFiles> {
    return this.injector.get(
      (await import('@app/providers/tasks/offline-task-files')).OfflineTaskFiles,
    );
  }

  private async restore(): Promise<void> {
    const keys = [...AppDataKeys.sharedKeys, ...AppDataKeys.privateKeys, ...AppDataKeys.localeKeys];
    await Promise.all(
      keys.map(async (key) => {
        const value = await (key === AppDataKeys.ACCESS_TOKEN ? secureGet(key) : storeGet(key));
        if (value) this.values.set(key, value);
      }),
    );
  }

  private save(key: string, value: ConfigurationValue): void {
    const kept = this.keep(key, value).catch((error: unknown) =>
      console.error(`${key} will be forgotten at the next start:`, error),
    );
    this.saving = Promise.all([this.saving, kept]);
  }

  /** The access token opens a session, so it goes into the device's secure store. */
  private keep(key: string, value: ConfigurationValue): Promise<void> {
    if (key === AppDataKeys.ACCESS_TOKEN) {
      return value ? secureSet(key, String(value)) : secureRemove(key);
    }
    return value === null ? storeRemove(key) : storeSet(key, String(value));
  }
}
