import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { errorText } from '@app/common/error-text';
import type { DeviceLogin, PipeErrorReport } from '@app/domain/session/operations';
import { setBadge } from '@app/device/badge';
import { clearDelivered } from '@app/device/push';
import { LocaleItem, SystemConfigurationItem } from '@app/domain/session/configuration';
import { ContactData, ContactUsRequest } from '@app/domain/session/contact';
import { Credential } from '@app/domain/session/credential';
import { AppReviewLog, ErrorReport, LoginInfo, ServerEntry } from '@app/domain/session/login';
import { MessageFilterSettings } from '@app/domain/session/message-filter';
import { ChangePasswordData } from '@app/domain/session/password-change';
import { MobileRegisterDetail } from '@app/domain/session/password-reset';
import { PortalReply } from '@app/domain/portal/portal-reply';
import { ReduceRoleData } from '@app/domain/session/reduced-role';
import { RegisterInfo } from '@app/domain/session/registration';
import { UserInfo } from '@app/domain/session/user-info';
import { ChatService } from '@app/providers/chat/chat.service';
import { PortalClient } from '@app/providers/portal/portal-client';
import { PushSocket } from './push-socket';

/** The portal's codes, or its reason for giving none. */
export type Configuration = SystemConfigurationItem[] | PortalReply;

/** The session's portal client: logins, configuration and what belongs to no other client. */
@Injectable({ providedIn: 'root' })
export class AuthService extends PortalClient<'/mobileSecurityServer'> {
  protected readonly path = '/mobileSecurityServer';
  private readonly chat = inject(ChatService);
  private readonly push = inject(PushSocket);
  private isUnregistering = false;

  loginHttpPost(login: LoginInfo): Promise<UserInfo> {
    this.ensurePushSocket();
    appState.inReduceRoleStatus = false;
    const options = this.appData.getJsonRequestOptions2(true);
    return this.post('loginPost', { ...login, ...this.device() }, options);
  }

  /** A login without a password: the access token, or the portal's own sign-on page, stands for it. */
  loginHttpPostEncode(
    userName: string,
    focus: number | string | null,
    token: string,
  ): Promise<UserInfo> {
    this.ensurePushSocket();
    const options = this.appData.getJsonRequestOptions2(true);
    return this.post('loginPostEncode', { userName, focus, token }, options);
  }

  getSystemConfiguration(): Promise<Configuration> {
    return this.post('getSystemConfiguration', {});
  }

  getSystemConfigurationWithLoginMode(credential: Credential): Promise<Configuration> {
    return this.post('getSystemConfigurationWithLoginMode', credential);
  }

  getLocaleList(): Promise<LocaleItem[]> {
    return this.post('getLocaleList', {});
  }

  /** The companies that ship with the app. */
  loadAllServers(): Promise<{ servers: ServerEntry[] }> {
    return this.getServers('assets/data/servers.json');
  }

  /** Companies that joined since, where the build names such a list. */
  async loadAllServersRemote(): Promise<{ servers: ServerEntry[] }> {
    const address = BuildConfig.remote_tenant_list;
    return address ? this.getServers(address) : { servers: [] };
  }

  saveAgreement(credential: Credential): Promise<PortalReply> {
    return this.post('saveAgreement', credential);
  }

  saveAppReviewLog(log: AppReviewLog): Promise<PortalReply> {
    return this.post('saveAppReviewLog', log);
  }

  fetchAvailableOrgs(credential: Credential): Promise<ReduceRoleData> {
    return this.post('fetchAvailableOrgs', credential);
  }
  fetchAvailablePositions(data: ReduceRoleData): Promise<ReduceRoleData> {
    return this.post('fetchAvailablePositions', data);
  }
  fetchAvailableOrgTypes(data: ReduceRoleData): Promise<ReduceRoleData> {
    return this.post('fetchAvailableOrgTypes', data);
  }
  fetchAvailableIndivs(data: ReduceRoleData): Promise<ReduceRoleData> {
    return this.post('fetchAvailableIndivs', data);
  }
  reduceRole(data: ReduceRoleData): Promise<UserInfo> {
    return this.post('reduceRole', data);
  }

  enterResetPassword(): Promise<MobileRegisterDetail> {
    return this.post('enterResetPassword', {});
  }
  validateLoginId(detail: MobileRegisterDetail): Promise<MobileRegisterDetail> {
    return this.post('validateLoginId', detail);
  }
  validateQueAndAnsByLoginId(detail: MobileRegisterDetail): Promise<MobileRegisterDetail> {
    return this.post('validateQueAndAnsByLoginId', detail);
  }
  saveNewPassword(detail: MobileRegisterDetail): Promise<PortalReply> {
    return this.post('saveNewPassword', detail);
  }
  enterChangePassword(): Promise<ChangePasswordData> {
    return this.post('enterChangePassword', {});
  }
  saveChangePassword(data: ChangePasswordData): Promise<PortalReply> {
    return this.post('saveChangePassword', data);
  }
  enterRegister(): Promise<RegisterInfo> {
    return this.post('enterRegister', {});
  }
  saveRegister(info: RegisterInfo): Promise<PortalReply> {
    return this.post('saveRegister', info);
  }

  findContact(credential: Credential): Promise<ContactData> {
    return this.post('findContact', credential);
  }
  submitContactUs(request: ContactUsRequest): Promise<PortalReply> {
    return this.post('submitContactUs', request);
  }
  enterMessageFilter(credential: Credential): Promise<MessageFilterSettings> {
    return this.post('enterMessageFilter', credential);
  }
  saveMessageFilter(settings: MessageFilterSettings): Promise<PortalReply> {
    return this.post('saveMessageFilter', settings);
  }

  /** Sends by itself: nobody waits for the outcome of an error report. */
  logAppError(report: ErrorReport | PipeErrorReport): void {
    this.post('logAppError', report).catch((error: unknown) => console.log('Not reported:', error));
  }

  /** Takes the device off the portal's list. Nothing waits for it, and its failure holds nothing up. */
  unregisterDevice(): void {
    void this.sendUnregistration();
    this.disconnectRealtimeConnections();
    clearDelivered().catch((error: unknown) => console.log('Notification is not cleared', error));
    setBadge(0).catch((error: unknown) => console.log('Badge is not cleared', error));
  }

  /** Logout unregisters the device and so does the login page that it opens: one request serves both. */
  private async sendUnregistration(): Promise<void> {
    if (this.isUnregistering) return;
    this.isUnregistering = true;
    const params = { token: appState.device_token, deviceId: appState.device_id };
    const url = `${this.serviceUrl()}/unregisterDevice`;
    try {
      await firstValueFrom(this.http.get(url, { params, responseType: 'text' }));
      console.log('Unregistered.');
    } catch (error) {
      // The error's own message names the address, and with it the token.
      const { status = 0 } = error as { status?: number };
      const language = this.appData.get(AppDataKeys.LANGUAGE);
      window.alert(errorText([0, 503].includes(status) ? { status } : '', { language }));
    } finally {
      this.isUnregistering = false;
    }
  }

  ensurePushSocket(options?: { force?: boolean }): void {
    this.push.ensure(options).catch((error: unknown) => console.log('No push socket:', error));
  }

  disconnectRealtimeConnections(): void {
    this.push.close();
    this.chat.disconnect();
  }

  private getServers(address: string): Promise<{ servers: ServerEntry[] }> {
    return firstValueFrom(this.http.get<{ servers: ServerEntry[] }>(address));
  }

  /** What a login tells about the device that it comes from. */
  private device(): Omit<DeviceLogin, 'username' | 'password'> {
    const platform = appState.isIOS ? 'FCM-IOS' : appState.isAndroid ? 'FCM-ANDROID' : 'FCM';
    return {
      language: this.appData.get(AppDataKeys.LOCALE, ''),
      sharedDevice: this.appData.getBoolean(AppDataKeys.SHARED_DEVICE) ? 1 : 0,
      registerId: appState.device_token || appState.device_id,
      registerType: appState.device_token ? platform : 'DEVICE-ID',
      deviceId: appState.device_id,
      deviceName: appState.device_name,
      appPackage: appState.app_package_name,
      appVersion: appState.app_version,
    };
  }
}
