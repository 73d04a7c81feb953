import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { errorText } from '@app/common/error-text';
import { onNetworkChange } from '@app/device/network';
import { secureGet, secureRemove, secureSet } from '@app/device/storage/secure-store';
import type { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';

/** The address of the request that has not arrived. It holds the push token, hence the secure store. */
const PENDING_REQUEST_KEY = 'pending_unregistration';
/** Retries by time as well, because a weak Wi-Fi recovers without any event. */
const RETRY_MS = 60_000;
const TIMEOUT_MS = 30_000;

/** Ends the device's session on the portal. A request that fails is repeated until it arrives or somebody logs in. */
@Injectable({ providedIn: 'root' })
export class DeviceUnregistration {
  private readonly appData = inject(AppDataService);
  private readonly http = inject(HttpClient);
  private isSending = false;
  private loginsInFlight = 0;
  private retry?: ReturnType<typeof setTimeout>;

  /** Called once, at the start: an earlier run may have left a request. */
  resendWhenOnline(): void {
    onNetworkChange((isConnected) => isConnected && void this.resend());
    void this.resend();
  }

  /** Logout unregisters the device and so does the login page that it opens: one request and one alert serve both. */
  async send(): Promise<void> {
    if (this.isSending) return;
    this.isSending = true;
    const url = this.address();
    const isRepeated = (await secureGet(PENDING_REQUEST_KEY)) === url;
    // Stored first: the app may be closed before the reply comes.
    void secureSet(PENDING_REQUEST_KEY, url);
    const status = await this.request(url);
    if (status === undefined || isRepeated) return;
    // Not the error's own message: it names the address, and with it the token.
    const language = this.appData.get(AppDataKeys.LANGUAGE);
    window.alert(errorText([0, 503].includes(status) ? { status } : '', { language }));
  }

  /** Every login goes through here: a repeated request would end the new session. */
  async guardLogin(login: Promise<UserInfo>): Promise<UserInfo> {
    this.loginsInFlight++;
    try {
      const user = await login;
      if (user?.successful) void secureRemove(PENDING_REQUEST_KEY);
      return user;
    } finally {
      this.loginsInFlight--;
    }
  }

  private async resend(): Promise<void> {
    const url = await secureGet(PENDING_REQUEST_KEY);
    if (!url || this.isSending || appState.userInfo) return;
    if (this.loginsInFlight) this.retryLater();
    else await this.request(url);
  }

  /** Resolves with the HTTP status of a failure. */
  private async request(url: string): Promise<number | undefined> {
    this.isSending = true;
    try {
      await firstValueFrom(this.http.get(url, { responseType: 'text', timeout: TIMEOUT_MS }));
      console.log('Unregistered.');
      void secureRemove(PENDING_REQUEST_KEY);
      return undefined;
    } catch (error) {
      const { status = 0 } = error as { status?: number };
      if (status === 0 || status >= 500) this.retryLater();
      else void secureRemove(PENDING_REQUEST_KEY);
      return status;
    } finally {
      this.isSending = false;
    }
  }

  private retryLater(): void {
    clearTimeout(this.retry);
    this.retry = setTimeout(() => void this.resend(), RETRY_MS);
  }

  private address(): string {
    const [token, deviceId] = [appState.device_token, appState.device_id].map(encodeURIComponent);
    const operation = this.appData.getWsUrl('/mobileSecurityServer/unregisterDevice');
    return `${operation}?token=${token}&deviceId=${deviceId}`;
  }
}
