import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AppDataKeys } from '@app/common/app-data-keys';
import { appState } from '@app/common/app-state';
import { BuildConfig } from '@app/common/build-config';
import { getJsonRequestOptions2 } from '@app/common/request-options';
import { isFilledRecord, type ReplyRules } from '@app/domain/portal/reply-check';
import type { DeviceLogin, PipeErrorReport } from '@app/domain/session/operations';
import { setBadge } from '@app/device/badge';
import { clearDelivered } from '@app/device/push';
import { ErrorReport, LoginInfo, ServerEntry } from '@app/domain/session/login';
import { UserInfo } from '@app/domain/session/user-info';
import { ChatService } from '@app/providers/chat/chat.service';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { DeviceUnregistration } from './device-unregistration';
import { PushSocket } from './push-socket';

const USER = {
  lists: ['permissionList', 'channelIdList'],
  isValid: (user) => !user.successful || isFilledRecord(user.credential),
} as const satisfies ReplyRules<UserInfo>;
const LOGIN = { ...USER, http: () => getJsonRequestOptions2(true) };
const REDUCED_ROLE = {
  lists: ['orgList', 'positionList', 'orgTypeList', 'focusIndivList'],
} as const;

/** The session's portal client: logins, configuration and what belongs to no other client. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly appData = inject(AppDataService);
  private readonly service = new PortalService('/mobileSecurityServer');
  private readonly http = inject(HttpClient);
  private readonly chat = inject(ChatService);
  private readonly push = inject(PushSocket);
  private readonly unregistration = inject(DeviceUnregistration);

  readonly getSystemConfiguration = this.service.read('getSystemConfiguration', { reply: 'list' });
  readonly getSystemConfigurationWithLoginMode = this.service.read(
    'getSystemConfigurationWithLoginMode',
    { reply: 'list' },
  );
  readonly getLocaleList = this.service.read('getLocaleList', { reply: 'list' });

  readonly saveAgreement = this.service.change('saveAgreement', RECEIPT);
  readonly saveAppReviewLog = this.service.change('saveAppReviewLog', RECEIPT);

  readonly fetchAvailableOrgs = this.service.read('fetchAvailableOrgs', REDUCED_ROLE);
  readonly fetchAvailablePositions = this.service.read('fetchAvailablePositions', REDUCED_ROLE);
  readonly fetchAvailableOrgTypes = this.service.read('fetchAvailableOrgTypes', REDUCED_ROLE);
  readonly fetchAvailableIndivs = this.service.read('fetchAvailableIndivs', REDUCED_ROLE);
  readonly reduceRole = this.service.read('reduceRole', USER);

  readonly enterResetPassword = this.service.read('enterResetPassword', RECEIPT);
  readonly validateLoginId = this.service.read('validateLoginId', { lists: ['answerList'] });
  readonly validateQueAndAnsByLoginId = this.service.read('validateQueAndAnsByLoginId', {
    lists: ['answerList'],
  });
  readonly saveNewPassword = this.service.set('saveNewPassword', RECEIPT);
  readonly enterChangePassword = this.service.read('enterChangePassword', RECEIPT);
  readonly saveChangePassword = this.service.set('saveChangePassword', RECEIPT);
  readonly enterRegister = this.service.read('enterRegister', { lists: ['questionItems'] });
  readonly saveRegister = this.service.change('saveRegister', RECEIPT);

  readonly findContact = this.service.read('findContact');
  readonly submitContactUs = this.service.change('submitContactUs', {
    reply: 'receipt',
    errorField: 'msg',
  });
  readonly enterMessageFilter = this.service.read('enterMessageFilter', {
    lists: ['messageOptList'],
    // The record goes back whole, so a form without its rows would save an empty filter.
    isValid: ({ messageOptList }) => !!messageOptList,
  });
  readonly saveMessageFilter = this.service.set('saveMessageFilter', RECEIPT);

  private readonly loginPost = this.service.read('loginPost', LOGIN);
  private readonly loginPostEncode = this.service.read('loginPostEncode', LOGIN);
  private readonly sendErrorReport = this.service.change('logAppError', RECEIPT);

  loginHttpPost(login: Pick<LoginInfo, 'username' | 'password'>): Promise<UserInfo> {
    this.ensurePushSocket();
    return this.unregistration.guardLogin(this.loginPost({ ...login, ...this.device() }));
  }

  /** A login without a password: the access token, or the portal's own sign-on page, stands for it. */
  loginHttpPostEncode(
    userName: string,
    focus: number | string | null,
    token: string,
  ): Promise<UserInfo> {
    this.ensurePushSocket();
    return this.unregistration.guardLogin(this.loginPostEncode({ userName, focus, token }));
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

  /** Does not return a promise, since nobody waits for the outcome of an error report. */
  logAppError(report: ErrorReport | PipeErrorReport): void {
    this.sendErrorReport(report).catch((error: unknown) => console.log('Not reported:', error));
  }

  /** Unregisters the device on the portal. Nothing waits for it, and a failure is ignored. */
  unregisterDevice(): void {
    void this.unregistration.send();
    this.disconnectRealtimeConnections();
    clearDelivered().catch((error: unknown) => console.log('Notification is not cleared', error));
    setBadge(0).catch((error: unknown) => console.log('Badge is not cleared', error));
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
