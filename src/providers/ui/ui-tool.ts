import { inject, Injectable, Injector } from '@angular/core';
import type { AlertOptions } from '@ionic/core/components';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, Observable } from 'rxjs';
import { CommonLabel } from '@app/common/common-label';
import { errorText, lineBreaks } from '@app/common/error-text';
import { escapeHtml, messageHtml } from '@app/common/escape-html';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { SlowServerWarning } from './slow-server-warning';

type Timer = ReturnType<typeof setTimeout>;

const LONGEST_LOADING_MS = 120_000;
const DEFAULT_TOAST_MS = 5000;
const OVERLAYS = ['ion-alert', 'ion-modal', 'ion-popover', 'ion-action-sheet', 'ion-toast'];

/** The loading overlay, alerts, toasts and the slow-server warning of all screens. */
@Injectable({ providedIn: 'root' })
export class UiTool {
  /** The device has a network connection; the app's only offline test. */
  static connected = true;
  /** The connection is of a usable kind. */
  static isWIFI = true;
  /** The app is paused, or back for less than half a second; errors are not shown meanwhile. */
  static inBackgroundMode = false;
  static loadingSeq = 0;
  static loading: HTMLIonLoadingElement | null = null;

  private readonly injector = inject(Injector);
  private readonly overlays = import('./overlay-controllers');
  /** For alerts with buttons of their own. */
  readonly alertCtrl = {
    create: async (options: AlertOptions): Promise<HTMLIonAlertElement> =>
      (await this.controllers()).alerts.create(options),
  };
  private readonly appData = inject(AppDataService);
  private readonly log = inject(LogService);
  private readonly slowServer = new SlowServerWarning((text) => this.showError(text, false));
  private timeoutHandler?: Timer;
  /** The overlay that is still to cover the screen. */
  private arriving?: number;

  constructor() {
    addEventListener('click', (tap) => this.dropWhileArriving(tap), { capture: true });
    for (const kind of ['Alert', 'Loading', 'Modal', 'Popover', 'ActionSheet']) {
      addEventListener(`ion${kind}DidDismiss`, () => setTimeout(showPage));
    }
  }

  /** What another app answers, as the camera's. It pauses this one, which must not stay mute after that. */
  static async fromOtherApp<T>(answer: Promise<T>): Promise<T> {
    try {
      return await answer;
    } finally {
      UiTool.inBackgroundMode = false;
    }
  }

  private async controllers() {
    return (await this.overlays).overlayControllers(this.injector);
  }

  /** Shows the loading overlay; the newest request wins. The number names this request for `hideLoadingOf`. */
  showLoading(message = CommonLabel.WAIT, timeout = LONGEST_LOADING_MS): number {
    this.hideLoading();
    this.log.logToLocal('showLoading');
    const request = ++UiTool.loadingSeq;
    this.arriving = request;
    void this.presentLoading(request, message, timeout).finally(() => {
      if (this.arriving === request) this.arriving = undefined;
    });
    return request;
  }

  /** A second tap would send everything twice. */
  private dropWhileArriving(tap: Event): void {
    if (this.arriving !== UiTool.loadingSeq) return;
    tap.preventDefault();
    tap.stopImmediatePropagation();
  }

  private async presentLoading(request: number, message: string, timeout: number): Promise<void> {
    const isNewest = () => UiTool.loadingSeq === request;
    const { loadings } = await this.controllers();
    const overlay = await loadings.create({
      message: escapeHtml(message),
      spinner: 'bubbles',
      cssClass: 'custom-loading-class',
      animated: false,
    });
    if (!isNewest()) return void overlay.dismiss().catch(() => false);
    UiTool.loading = overlay;
    await overlay.present().catch(() => undefined);
    if (isNewest()) {
      this.timeoutHandler = setTimeout(() => {
        this.log.logToLocal('hideLoading after timeout', 'error');
        this.hideLoading();
      }, timeout);
      return;
    }
    if (UiTool.loading === overlay) UiTool.loading = null;
    await overlay.dismiss().catch(() => false);
  }

  hideLoading(): void {
    UiTool.loadingSeq++;
    clearTimeout(this.timeoutHandler);
    const overlay = UiTool.loading;
    if (!overlay) return;
    this.log.logToLocal('hideLoading');
    UiTool.loading = null;
    void overlay.dismiss().catch(() => false);
  }

  /** Hides the overlay of this request, and leaves a newer one alone. */
  hideLoadingOf(request: number): void {
    if (UiTool.loadingSeq === request) this.hideLoading();
  }

  /** Shows what went wrong. Texts of a screen's own checks are passed with the network check off. */
  showError(error: unknown, networkCheck = true): void {
    this.hideLoading();
    if (UiTool.inBackgroundMode) console.log('Not shown in the background:', error);
    else this.showErrorWithoutCheck(error, networkCheck);
  }

  showErrorWithoutCheck(error: unknown, networkCheck = true): void {
    const text = errorText(error, {
      offline: networkCheck && !UiTool.connected,
      language: this.appData.get('language'),
    });
    if (text !== null) void this.presentAlert(CommonLabel.WARN, text, CommonLabel.OK);
  }

  async showI18nError(translate: TranslateService, key: string): Promise<void> {
    this.showError(await firstValueFrom(translate.get(key) as Observable<string>));
  }

  /** Shows one message with one button; with a translation service all three texts are keys. */
  async showAlert(
    header: string,
    message: string,
    button?: string,
    translate?: TranslateService,
  ): Promise<void> {
    this.hideLoading();
    if (!translate) {
      return this.presentAlert(header, lineBreaks(message), button || CommonLabel.OK);
    }
    const text = (key: string) => translate.instant(key) as string;
    return this.presentAlert(text(header), text(message), button ? text(button) : CommonLabel.OK);
  }

  /** Asks with buttons of the question's own; answers with the role of the one that was tapped. */
  async ask(question: AlertOptions): Promise<string | undefined> {
    const alert = await this.alertCtrl.create(question);
    const closed = alert.onDidDismiss();
    await alert.present();
    return (await closed).role;
  }

  private async presentAlert(header: string, message: string, button: string): Promise<void> {
    const alert = await this.alertCtrl.create({
      header,
      message: messageHtml(message),
      buttons: [button],
      cssClass: 'error-alert',
    });
    await alert.present();
  }

  async showToast(
    message: string,
    duration = this.getToastDuration(),
    position: 'top' | 'bottom' = 'bottom',
  ): Promise<void> {
    if (duration === 0) return;
    const { toasts } = await this.controllers();
    const toast = await toasts.create({
      message: escapeHtml(message.replaceAll('\\n', '')),
      duration: Number.isNaN(duration) ? DEFAULT_TOAST_MS : duration,
      position,
      cssClass: 'custom-toast-class',
    });
    await toast.present();
  }

  showI18nToast(translate: TranslateService, key: string): Promise<void> {
    return this.showToast(translate.instant(key) as string);
  }

  getToastDuration(): number {
    const seconds = this.appData.get('TIPS_CONFIRMATION_POPUP_LENGTH');
    return seconds ? parseInt(seconds, 10) * 1000 : DEFAULT_TOAST_MS;
  }

  /** Arms the slow-server warning for a request and names it. */
  setTimeoutWarn(): number {
    return this.slowServer.arm(this.appData.getNumber('APP_WARN_TIMEOUT_SECOND', 0));
  }

  /** Whether the reply of the request that armed the warning is to be used. */
  clearTimeoutWarn(id?: number): boolean {
    return this.slowServer.clear(id);
  }

  /** Something lies over the screen and waits for the user, or for the portal. */
  hasOpenOverlay(): boolean {
    return openOverlays('ion-alert, ion-modal, ion-loading').length > 0;
  }

  /** Closes whatever lies over the screen, the top one first, so that a scan lands on the bare screen. */
  async dismissOpenOverlays(reason = 'programmatic'): Promise<void> {
    this.hideLoading();
    await Promise.all(OVERLAYS.map((tag) => closeAll(tag, reason)));
  }
}

/** The framework leaves the page hidden from screen readers where one overlay leaves while another one does. */
function showPage(): void {
  if (openOverlays('ion-alert, ion-loading, ion-modal, ion-popover, ion-action-sheet').length)
    return;
  document.querySelector('ion-router-outlet')?.removeAttribute('aria-hidden');
}

async function closeAll(tag: string, reason: string): Promise<void> {
  try {
    for (const overlay of openOverlays(tag).reverse()) await overlay.dismiss(undefined, reason);
  } catch (error) {
    console.warn(`An ${tag} did not close:`, error);
  }
}

function openOverlays(tags: string): HTMLIonModalElement[] {
  const overlays = [...document.querySelectorAll<HTMLIonModalElement>(tags)];
  return overlays.filter(({ classList }) => !classList.contains('overlay-hidden'));
}
