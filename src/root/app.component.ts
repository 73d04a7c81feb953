import { Component, inject, Injector, viewChild, ViewContainerRef } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { defer, firstValueFrom, retry } from 'rxjs';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { readFontSize, setAppFontSize } from '@app/common/font-size';
import { BACKGROUND_DELAY_MS } from '@app/common/background-delay';
import { pause } from '@app/common/pause';
import { platform } from '@app/device/platform';
import { SystemConfigurationItem } from '@app/domain/session/configuration';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { DeviceIdentity } from '@app/providers/session/device-identity';
import { DeviceUnregistration } from '@app/providers/session/device-unregistration';
import { EventsService } from '@app/providers/navigation/events.service';
import { LanguageService } from '@app/providers/ui/language.service';
import { StorageService } from '@app/providers/storage/storage.service';
import { AppInitService } from './app-init.service';
import { loadOfflineCode } from './preload';
import { DeviceEvents } from './device-events';
import { clearSelectionOnLeave } from './clear-selection';
import { initLinkOnclickEvent } from './outside-links';
import { PushNotifications } from './push-notifications';
import { configureNativeChrome } from './safe-areas';

/** The editions of the app. A portal can ask for one of them. */
const EDITIONS = [
  ['com.kerova.qel', 'Kerova Sollant'],
  ['com.kerova.tolm', 'Tolm Sollant'],
  ['com.kerova.zorvi', 'Kerova Zorvi'],
  ['com.kerova.zan', 'Kerova Sollant 2.0'],
] as const;

const RETRY_MS = 5000;

/** Lives as long as the app: prepares configuration and device while the start page decides where to go. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: `
    <ion-app>
      <ng-container #menu />
      <ion-router-outlet id="pages" [swipeGesture]="false" />
    </ion-app>
  `,
})
export class AppComponent {
  private readonly appData = inject(AppDataService);
  private readonly deviceEvents = inject(DeviceEvents);
  private readonly identity = inject(DeviceIdentity);
  private readonly init = inject(AppInitService);
  private readonly language = inject(LanguageService);
  private readonly push = inject(PushNotifications);
  private readonly storage = inject(StorageService);
  private readonly injector = inject(Injector);
  private readonly menu = viewChild.required('menu', { read: ViewContainerRef });

  constructor() {
    void this.appData.initConfiguration(this.cachedConfiguration());
    void this.initApp();
    initLinkOnclickEvent();
    clearSelectionOnLeave();
    inject(DeviceUnregistration).resendWhenOnline();
    this.loadMenuAfterLogin();
  }

  /** The side menu is large, and has nothing to show before the login. */
  private loadMenuAfterLogin(): void {
    const login = inject(EventsService).subscribe('reloadSideMenu', async (user) => {
      if (!user) return;
      login.unsubscribe();
      // Without the menu nobody can log out, so a download that fails is tried again.
      const loaded = defer(() => import('./menus/side-menu')).pipe(retry({ delay: RETRY_MS }));
      const { SideMenu } = await firstValueFrom(loaded);
      this.menu().createComponent(SideMenu);
      await pause(BACKGROUND_DELAY_MS);
      await loadOfflineCode();
    });
  }

  /** The portal's configuration from the last start. The cold start always loads it anew. */
  private async cachedConfiguration(): Promise<SystemConfigurationItem[]> {
    await this.init.initializeApp();
    if (!(await firstValueFrom(this.storage.sysConfigState()))) return [];
    return firstValueFrom(this.storage.fetchSysConfigs()).catch(() => []);
  }

  private async initApp(): Promise<void> {
    await platform.ready();
    appState.isNative = platform.isNative;
    appState.isAndroid = platform.name === 'android';
    appState.isIOS = platform.name === 'ios';
    for (const [packageId, name] of EDITIONS) appState.limitedPackagesMap.set(packageId, name);
    void this.applyStoredAppearance();
    this.deviceEvents.register();
    if (!appState.isNative) return;
    void this.followDeepLinks();
    void configureNativeChrome();
    await this.identity.load();
    void this.push.registerPush();
  }

  private async followDeepLinks(): Promise<void> {
    const { DeepLinkService } = await import('@app/providers/navigation/deep-link.service');
    this.injector.get(DeepLinkService).register();
  }

  /** Applies the text size and the language of the last run while the rest is still loading. */
  private async applyStoredAppearance(): Promise<void> {
    await this.appData.restored();
    setAppFontSize(readFontSize(this.appData.get(AppDataKeys.APP_FONT_SIZE)));
    await this.language.use(this.appData.get(AppDataKeys.MOBILE_FILE));
  }
}
