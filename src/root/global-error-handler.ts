import { ErrorHandler, inject, Injectable, Injector } from '@angular/core';
import { appState } from '@app/common/app-state';
import { CommonLabel } from '@app/common/common-label';
import { isCodeMissing, isScriptError } from '@app/common/error-text';
import { exit } from '@app/device/app';
import { appInfo, deviceDetails } from '@app/device/device-info';
import { ErrorReport } from '@app/domain/session/login';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { AuthService } from '@app/providers/session/auth.service';
import { LogService } from '@app/providers/storage/log.service';
import { DrawingFailures } from '@app/providers/ui/drawing-failures';
import { UiTool } from '@app/providers/ui/ui-tool';

const IN_PROMISE = 'Uncaught (in promise)';

/** Slips of the page stack, and of work in the background, that leave the user nothing to do. */
const HARMLESS = [
  'navigation stack needs at least one root page',
  'removeView was not found',
  IN_PROMISE,
];

/** Takes every error that no code caught: logs it, reports the first one, and shows it where the portal says so. */
@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  private static showing = false;
  // The services may themselves fail while they are made, so they are taken when they are needed.
  private readonly injector = inject(Injector);
  private toldAt = '';

  constructor() {
    addEventListener('error', ({ error }) => this.take(error));
    addEventListener('unhandledrejection', ({ reason }) => {
      const { message, stack } = asError(reason);
      this.take(Object.assign(new Error(`${IN_PROMISE}: ${message}`), { stack }));
    });
  }

  /**
   * The framework calls it where a page could not be drawn, or a tap led nowhere: mostly a reply that is not as it
   * should be. A part that fails does so at each drawing, and the user reads it once for each page and sheet.
   */
  handleError(thrown: unknown): void {
    this.take(thrown);
    // Later: the framework is still drawing.
    if (isScriptError(thrown)) setTimeout(() => this.tell(thrown));
  }

  private tell(error: unknown): void {
    const sheetId = [...document.querySelectorAll('ion-modal')].at(-1)?.id ?? '';
    const place = `${location.href} ${sheetId}`;
    if (this.injector.get(DrawingFailures).contain() || this.toldAt === place) return;
    this.toldAt = place;
    if (!this.injector.get(AppDataService).getBoolean('SHOW_APP_ERROR'))
      this.injector.get(UiTool).showError(error);
  }

  private take(thrown: unknown): void {
    console.error(thrown);
    const error = asError(thrown);
    try {
      this.injector.get(LogService).logToLocal(`${error.message}${error.stack ?? ''}`);
      if (isCodeMissing(error)) return this.injector.get(UiTool).showError(error);
      if (GlobalErrorHandler.showing) return;
      GlobalErrorHandler.showing = true;
      if (appState.isNative) void this.report(error);
      if (this.injector.get(AppDataService).getBoolean('SHOW_APP_ERROR')) void this.show(error);
    } catch (failure) {
      console.error('The error was not reported:', failure);
    }
  }

  private async report(error: Error): Promise<void> {
    const details = await deviceDetails().catch(() => undefined);
    const report: ErrorReport = {
      isVirtual: details?.isVirtual,
      manufacturer: details?.manufacturer,
      model: details?.model,
      platform: details?.platform,
      serial: details?.model,
      uuid: details?.webViewVersion,
      version: details?.osVersion,
      errorMessage: `${JSON.stringify(error.message)}${error.stack ?? ''}`,
    };
    try {
      const { version } = await appInfo();
      this.injector.get(AuthService).logAppError({ ...report, appVersion: version });
    } catch (failure) {
      console.log('The error was not reported:', failure);
    }
  }

  private async show(error: Error): Promise<void> {
    if (HARMLESS.some((text) => error.message.includes(text))) {
      GlobalErrorHandler.showing = false;
      return;
    }
    const answer = await this.injector.get(UiTool).ask({
      title: CommonLabel.ERROR,
      message: CommonLabel.SYSTEM_ERROR + String(error),
      answers: { restart: CommonLabel.START_OVER, exit: CommonLabel.EXIT },
      cancel: null,
      mustAnswer: true,
    });
    GlobalErrorHandler.showing = false;
    if (answer === 'restart') location.assign(document.baseURI);
    if (answer === 'exit') await exit();
  }
}

/** Transport errors and the like are records with a message. */
function asError(thrown: unknown): Error {
  if (thrown instanceof Error) return thrown;
  const { message } = (thrown ?? {}) as { message?: string };
  return new Error(message ?? JSON.stringify(thrown) ?? String(thrown));
}
