import { inject, Injectable, Injector } from '@angular/core';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import * as app from '@app/device/app';
import { setBadge } from '@app/device/badge';
import { onCharging } from '@app/device/battery';
import { onHeadset } from '@app/device/headset';
import * as keyboard from '@app/device/keyboard';
import { connectionType, onNetworkChange } from '@app/device/network';
import { lockOrientation } from '@app/device/orientation';
import { clearDelivered } from '@app/device/push';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { ChatService } from '@app/providers/chat/chat.service';
import { EventsService } from '@app/providers/navigation/events.service';
import { Pages } from '@app/providers/navigation/pages';
import { SessionService } from '@app/providers/session/session.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { applySollant30SafeAreas } from './safe-areas';

const BACK_PRIORITY = 10;
const SETTLED_AFTER_RESUME_MS = 500;
/** After a shorter time in the background, for example in the camera, the screen is still new enough. */
const OUTDATED_AFTER_MS = 60_000;

/** Handles the events of the device: pause, resume, Back, network, keyboard, power. */
@Injectable({ providedIn: 'root' })
export class DeviceEvents {
  private readonly appData = inject(AppDataService);
  private readonly auth = inject(AuthService);
  private readonly chat = inject(ChatService);
  private readonly events = inject(EventsService);
  private readonly injector = inject(Injector);
  private readonly pages = inject(Pages);
  private readonly session = inject(SessionService);
  private readonly uiTool = inject(UiTool);
  private pauseTime = 0;
  private backTimestamp = 0;
  /** With a slow portal it can outlast another short pause. */
  private logout: Promise<unknown> = Promise.resolve();

  /** The network is watched in every browser, the rest only inside the native shell. */
  register(): void {
    this.registerNetworkMonitor();
    if (!appState.isNative) return;
    this.registerKeyboard();
    app.onBackButton(BACK_PRIORITY, () => void this.goBack());
    app.onPause(() => this.pause());
    app.onResume(() => this.resume());
    onCharging((isCharging) => (appState.batteryIsCharging = isCharging));
    onHeadset((isPluggedIn) => (appState.headsetIsPluggedIn = isPluggedIn));
    void this.appData.ready().then(() => this.reconnectProbe());
    void this.checkScanner();
  }

  private async checkScanner(): Promise<void> {
    const { BarcodeReaderService } = await import('@app/providers/devices/barcode-reader.service');
    await this.injector.get(BarcodeReaderService).checkDataWedge();
  }

  private pause(): void {
    UiTool.inBackgroundMode = true;
    this.pauseTime = Date.now();
  }

  private resume(): void {
    void this.appData.ready().then(() => this.restoreDevice());
    this.logout = Promise.all([this.logout, this.logoutAfterTimeout()]).catch((error: unknown) =>
      console.log('The user was not logged out:', error),
    );
    setTimeout(async () => {
      await this.logout;
      UiTool.inBackgroundMode = false;
      // After a logout, the old home may still be there. The next one asks for the link by itself.
      if (appState.userInfo) this.events.publish('deepLinkTriggered');
      this.refreshScreen();
    }, SETTLED_AFTER_RESUME_MS);
    // A shorter break does not reset it: the network may not have come back before.
    if (this.pauseTime > 0 && Date.now() - this.pauseTime > OUTDATED_AFTER_MS)
      UiTool.isScreenOutdated = true;
    this.restoreRealtimeConnections();
    void applySollant30SafeAreas();
  }

  /** Some devices need a while to find their network again: then it is called a second time. */
  private refreshScreen(): void {
    if (!UiTool.isScreenOutdated || UiTool.inBackgroundMode || !UiTool.connected) return;
    UiTool.isScreenOutdated = false;
    this.events.publish('userReturned');
  }

  private restoreDevice(): void {
    if (this.appData.getBoolean('MOBILE_PORTRAIT_ONLY')) void lockOrientation('portrait');
    void this.reconnectProbe();
    if (!this.appData.getBoolean(AppDataKeys.SOLLANT_AUTO_CLEAR_NOTIFICATIONS, true)) return;
    logOutcome('Notification', clearDelivered());
    logOutcome('Badge', setBadge(0));
  }

  /** Reconnects the temperature probe for which the user has chosen auto-connect. */
  private async reconnectProbe(): Promise<void> {
    const stored = this.appData.get(AppDataKeys.AUTO_CONNECT_BLE_DEVICE);
    if (stored) (await import('@app/providers/devices/bluetherm')).reconnectStoredProbe(stored);
  }

  /** Logs the user out of a shared device that was in the background for too long. */
  private async logoutAfterTimeout(): Promise<void> {
    const isInUse = this.pauseTime > 0 && !!sessionStorage.getItem('focusId');
    if (!isInUse || !this.appData.getBoolean(AppDataKeys.SHARED_DEVICE)) return;
    const minutes = this.appData.getNumber('SOLLANT_SHARED_DEVICE_TIMEOUT', 30);
    if (Date.now() - this.pauseTime <= minutes * 60_000) return;
    this.pauseTime = 0;
    UiTool.isScreenOutdated = false;
    await this.session.timeOut();
  }

  private restoreRealtimeConnections(): void {
    if (!appState.userInfo) return;
    this.auth.ensurePushSocket();
    void this.chat.ensureConnected(appState.userInfo);
  }

  /** Goes back one page. On the last one it asks whether to exit; a second press within a second is ignored. */
  private async goBack(): Promise<void> {
    // Ionic has already closed any overlay that Back may close.
    if (this.uiTool.hasOpenOverlay()) return;
    if (!this.pages.isRoot()) return void this.pages.leave();
    if (Date.now() - this.backTimestamp < 1000) return;
    this.backTimestamp = Date.now();
    await this.showExit();
  }

  private async showExit(): Promise<void> {
    const labels = { title: 'common.exit', yes: 'common.exit', no: 'common.cancel' };
    if (await this.uiTool.confirm('common.exitQuestion', labels)) await app.exit();
  }

  private registerNetworkMonitor(): void {
    const update = (isConnected: boolean, type?: string) => {
      UiTool.connected = isConnected;
      UiTool.isWIFI = type !== 'none' && type !== '2g';
      this.refreshScreen();
    };
    onNetworkChange(update);
    void connectionType().then((type) => update(type !== 'none', type));
  }

  private registerKeyboard(): void {
    const { classList } = document.documentElement;
    const shown = () => {
      classList.add('s30-keyboard-open');
      void applySollant30SafeAreas();
    };
    const hidden = () => {
      classList.remove('s30-keyboard-open');
      void applySollant30SafeAreas();
    };
    keyboard.onWillShow(shown);
    keyboard.onWillHide(hidden);
    if (!appState.isIOS) return;
    keyboard.onDidShow(shown);
    keyboard.onDidHide(hidden);
  }
}

function logOutcome(what: string, clearing: Promise<void>): void {
  clearing.then(
    () => console.log(`${what} is cleared`),
    (error: unknown) => console.log(`${what} is not cleared`, error),
  );
}
