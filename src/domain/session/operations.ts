import type { LocaleItem, SystemConfigurationItem } from './configuration';
import type { Credential } from './credential';
import type { AppReviewLog, ErrorReport, LoginInfo } from './login';
import type { ChangePasswordData } from './password-change';
import type { MobileRegisterDetail } from './password-reset';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { ReduceRoleData } from './reduced-role';
import type { RegisterInfo } from './registration';
import type { UserInfo } from './user-info';
import type { Call, NoArguments } from '@app/domain/portal/services';

/** The operations for logging in and out, and those that are needed before the login. */
export interface SecurityOperations {
  loginPost: Call<DeviceLogin, UserInfo>;
  /** The login without a password: of a remembered user, after single sign-on, and into another focus. */
  loginPostEncode: Call<TokenLogin, UserInfo>;
  /** A GET request with its arguments in the query. */
  unregisterDevice: Call<{ token: string; deviceId: string }, PortalReply>;
  saveAgreement: Call<Credential, PortalReply>;

  getSystemConfiguration: Call<NoArguments, SystemConfigurationItem[]>;
  getSystemConfigurationWithLoginMode: Call<Credential, SystemConfigurationItem[]>;
  getLocaleList: Call<NoArguments, LocaleItem[]>;

  logAppError: Call<ErrorReport | PipeErrorReport, PortalReply>;
  saveAppReviewLog: Call<AppReviewLog, PortalReply>;

  fetchAvailableOrgs: Call<Credential, ReduceRoleData>;
  fetchAvailablePositions: Call<ReduceRoleData, ReduceRoleData>;
  fetchAvailableOrgTypes: Call<ReduceRoleData, ReduceRoleData>;
  fetchAvailableIndivs: Call<ReduceRoleData, ReduceRoleData>;
  reduceRole: Call<ReduceRoleData, UserInfo>;

  enterResetPassword: Call<NoArguments, MobileRegisterDetail>;
  validateLoginId: Call<MobileRegisterDetail, MobileRegisterDetail>;
  validateQueAndAnsByLoginId: Call<MobileRegisterDetail, MobileRegisterDetail>;
  saveNewPassword: Call<MobileRegisterDetail, PortalReply>;
  enterChangePassword: Call<NoArguments, ChangePasswordData>;
  saveChangePassword: Call<ChangePasswordData, PortalReply>;
  enterRegister: Call<NoArguments, RegisterInfo>;
  saveRegister: Call<RegisterInfo, PortalReply>;
}

/** The login form with the device that sends it. */
export interface DeviceLogin extends LoginInfo {
  registerId: string;
  registerType: string;
  deviceId: string;
  deviceName: string;
  appPackage: string;
  appVersion: string;
}

export interface TokenLogin {
  userName: string;
  /** The focus to work in: empty for the usual one, null for all roles at once. */
  focus: number | string | null;
  token: string;
}

export interface PipeErrorReport {
  inputValue: string | null;
  patternStr: string | null;
  transformedValue: string | null;
  enableValue: boolean | null;
  format: string | null;
  language: string | null;
  parsedDateValue: string | null;
  errorMessage: string | null;
}
