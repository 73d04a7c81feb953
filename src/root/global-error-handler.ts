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

/** Errors of Ionic's page stack and of background work, about which the user can do nothing. */
const HARMLESS = [
  'navigation stack needs at least one root page',
  'removeView was not found',
  IN_PROMISE,
];

/** Handles every uncaught error: logs it, reports the first one, and shows it where the portal is configured to. */
@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  private static showing = false;
  // Services are injected on use, since they can fail themselves while they are created.
  private readonly injector = inject(Injector);
  private shownAt = '';
  private nextCheck?: ReturnType<typeof setTimeout>;

  constructor() {
    addEventListener('error', ({ error }) => this.handle(error));
    addEventListener('unhandledrejection', ({ reason }) => {
      const { message, stack } = asError(reason);
      this.handle(Object.assign(new Error(`${IN_PROMISE}: ${message}`), { stack }));
    });
  }

  /**
   * Angular calls this when a template or an event handler fails, mostly because of a malformed reply. A template fails
   * again at each rendering, so the user is told once for each page and sheet.
   */
  handleError(thrown: unknown): void {
    this.handle(thrown);
    if (!isScriptError(thrown)) return;
    // Later, since Angular is still rendering. It may try again before, and fail at the same part.
    clearTimeout(this.nextCheck);
    this.nextCheck = setTimeout(() => this.showOnce(thrown));
  }

  private showOnce(error: unknown): void {
    const sheetId = [...document.querySelectorAll('ion-modal')].at(-1)?.id ?? '';
    const place = `${location.href} ${sheetId}`;
    if (this.injector.get(DrawingFailures).handleFailedParts() || this.shownAt === place) return;
    this.shownAt = place;
    if (!this.injector.get(AppDataService).getBoolean('SHOW_APP_ERROR'))
      this.injector.get(UiTool).showError(error);
  }

  private handle(thrown: unknown): void {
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

/** Transport errors are plain records with a message. */
function asError(thrown: unknown): Error {
  if (thrown instanceof Error) return thrown;
  const { message } = (thrown ?? {}) as { message?: string };
  return new Error(message ?? JSON.stringify(thrown) ?? String(thrown));
}
