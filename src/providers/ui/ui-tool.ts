import { inject, Injectable, Injector, signal } from '@angular/core';
import { appState } from '@app/common/app-state';
import { CommonLabel } from '@app/common/common-label';
import { errorText, isCodeMissing, lineBreaks } from '@app/common/error-text';
import { text, TextParams } from '@app/common/text';
import { SessionEnded, SessionLeft } from '@app/domain/portal/reply-check';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import type { MenuAction } from './action-menu.sheet';
import type { ConfirmOptions, PromptOptions, Question } from './alerts';
import { LoadingOverlay } from './loading-overlay';
import { SlowServerWarning } from './slow-server-warning';
import type { ToastPosition } from './toasts';

const MAX_LOADING_MS = 120_000;
const DEFAULT_TOAST_MS = 5000;
const OVERLAYS = ['ion-alert', 'ion-modal', 'ion-popover', 'ion-toast'];

const connected = signal(true);

/**
 * Toasts, warnings, questions, the menu of actions and the loading overlay of all screens. Each text is given by its
 * key, or finished (from the portal, or from `text`); it is escaped.
 *
 *     uiTool.toast('task.toastSubmitSuccess');
 *     uiTool.warn('settings.oldVersion', { appName });
 *     if (await uiTool.confirm('common.exitQuestion')) …
 *     await uiTool.menu('task.taskQuestionList.Action', [{ label: 'common.view', run: () => this.view() }]);
 */
@Injectable({ providedIn: 'root' })
export class UiTool {
  /** Whether the device has any network connection. Backed by a signal, so templates follow it. */
  static get connected(): boolean {
    return connected();
  }
  static set connected(value: boolean) {
    connected.set(value);
  }
  /**
   * Whether the connection is good enough to send and look things up: neither missing nor 2G. It need not be Wi-Fi, in
   * spite of the name.
   */
  static isWIFI = true;
  /** The app is paused, or back for less than half a second; errors are not shown meanwhile. */
  static inBackgroundMode = false;
  /** The screen may lack what is new on the portal. The next return or network event loads it again. */
  static isScreenOutdated = false;

  private readonly injector = inject(Injector);
  private readonly overlayCode = import('./overlays');
  private readonly appData = inject(AppDataService);
  private readonly log = inject(LogService);
  private readonly renewal = inject(SessionRenewal);
  private readonly slowServer = new SlowServerWarning((message) => this.warn(message));
  private readonly loading = new LoadingOverlay(() =>
    this.log.logToLocal('hideLoading after timeout', 'error'),
  );

  constructor() {
    for (const kind of ['Alert', 'Modal', 'Popover']) {
      addEventListener(`ion${kind}DidDismiss`, () => setTimeout(showPage));
    }
  }

  /** Waits for another app, such as the camera, and then shows errors again: this one was in the background. */
  static async fromOtherApp<T>(answer: Promise<T>): Promise<T> {
    try {
      return await answer;
    } finally {
      UiTool.inBackgroundMode = false;
    }
  }

  toast(key: string, params?: TextParams): void {
    void this.showToast(text(key, params));
  }

  /** An alert about something that the app itself found; it reads the same without a network. */
  warn(key: string, params?: TextParams): void {
    this.showError(text(key, params), false);
  }

  /** Whether the user said yes. */
  async confirm(key: string, options?: ConfirmOptions): Promise<boolean> {
    return (await this.overlays()).alerts.confirm(key, options);
  }

  /**
   * A question with answers of its own; resolves with nothing when it is cancelled.
   * `ask({ title, message, answers: { save: 'common.save', drop: 'common.delete' }, danger: 'drop' })`
   */
  async ask<A extends string>(question: Question<A>): Promise<A | undefined> {
    return (await this.overlays()).alerts.ask(question);
  }

  /** Asks for one text, which may be empty; resolves with nothing when it is cancelled. */
  async prompt(titleKey: string, options?: PromptOptions): Promise<string | undefined> {
    return (await this.overlays()).alerts.prompt(titleKey, options);
  }

  /** Offers actions and runs the one that is tapped; resolves when that is done. To pick a value, use `Choices`. */
  async menu(titleKey: string, actions: readonly MenuAction[]): Promise<void> {
    return (await this.overlays()).menu(titleKey, actions);
  }

  /** Blocks the screen until every request has ended. The number names this request for `hideLoadingOf`. */
  showLoading(message = CommonLabel.WAIT, timeout = MAX_LOADING_MS): number {
    this.log.logToLocal('showLoading');
    return this.loading.add(text(message), timeout);
  }

  /** Ends one request; the overlay stays for the others. */
  hideLoadingOf(request: number): void {
    if (this.loading.isOpen) this.log.logToLocal('hideLoading');
    this.loading.remove(request);
  }

  /** Removes the overlay, whatever still runs. */
  hideLoading(): void {
    if (this.loading.isOpen) this.log.logToLocal('hideLoading');
    this.loading.clear();
  }

  /** Runs it as soon as no request blocks the screen, which may be at once. */
  whenIdle(run: () => void): void {
    this.loading.whenClosed(run);
  }

  /** Shows a refusal or anything that was thrown. Without a network it says only that, unless the check is off. */
  showError(error: unknown, networkCheck = true): void {
    if (UiTool.inBackgroundMode) console.log('Not shown in the background:', error);
    else this.showErrorWithoutCheck(error, networkCheck);
  }

  showErrorWithoutCheck(error: unknown, networkCheck = true): void {
    if (error instanceof SessionLeft) return;
    if (error instanceof SessionEnded && appState.userInfo) return void this.renewal.ask();
    if (isCodeMissing(error) && UiTool.connected) return void this.offerReload(error);
    const message = this.wordsFor(error, networkCheck);
    if (message !== null) void this.tell(CommonLabel.WARN, message, CommonLabel.OK);
  }

  /** A new release replaces the code of the one that is still open: then only a reload gets further. */
  private async offerReload(error: unknown): Promise<void> {
    const home = await fetch(document.baseURI, { cache: 'no-store' }).catch(() => undefined);
    if (!home?.ok) return this.tell(CommonLabel.WARN, this.wordsFor(error) ?? '', CommonLabel.OK);
    if (await this.confirm('common.reloadQuestion', { yes: 'common.reload' })) location.reload();
  }

  /** What `showError` says; null where it shows nothing. */
  wordsFor(error: unknown, networkCheck = true): string | null {
    return errorText(error, {
      offline: networkCheck && !UiTool.connected,
      language: this.appData.get('language'),
    });
  }

  /** A message with a title of its own and one button; resolves when it is closed. */
  showAlert(titleKey: string, messageKey: string, buttonKey?: string): Promise<void> {
    return this.tell(titleKey, lineBreaks(text(messageKey)), buttonKey || CommonLabel.OK);
  }

  private async tell(title: string, message: string, ok: string): Promise<void> {
    await this.ask({ title, message, answers: { ok }, cancel: null });
  }

  /** A toast with a duration or a position of its own. */
  async showToast(
    message: string,
    duration = this.getToastDuration(),
    position: ToastPosition = 'bottom',
  ): Promise<void> {
    if (duration === 0) return;
    const { toasts } = await this.overlays();
    const shownMs = Number.isNaN(duration) ? DEFAULT_TOAST_MS : duration;
    await toasts.show(message.replaceAll('\\n', ''), shownMs, position);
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

  /** Whether something lies over the screen and waits for the user, or for the portal. */
  hasOpenOverlay(): boolean {
    return this.loading.isOpen || openOverlays('ion-alert, ion-modal').length > 0;
  }

  /** Closes whatever lies over the screen, the top one first, so that a scan lands on the bare screen. */
  async dismissOpenOverlays(reason = 'programmatic'): Promise<void> {
    this.hideLoading();
    await Promise.all(OVERLAYS.map((tag) => closeAll(tag, reason)));
  }

  private async overlays() {
    return this.injector.get((await this.overlayCode).Overlays);
  }
}

/** The framework leaves the page hidden from screen readers where one overlay leaves while another one does. */
function showPage(): void {
  if (openOverlays('ion-alert, ion-modal, ion-popover').length) return;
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
