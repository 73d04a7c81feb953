import type { Choice } from '@app/domain/session/choice';
import type { LocaleItem, SystemConfigurationItem } from '@app/domain/session/configuration';
import type { ContactData, ContactUsRequest } from '@app/domain/session/contact';
import type { Credential } from '@app/domain/session/credential';
import type { AppReviewLog, ErrorReport, LoginInfo } from '@app/domain/session/login';
import type { MessageFilterSettings } from '@app/domain/session/message-filter';
import type { ChangePasswordData } from '@app/domain/session/password-change';
import type { MobileRegisterDetail } from '@app/domain/session/password-reset';
import type { PortalReply } from '@app/domain/session/portal-reply';
import type { ReduceRoleData } from '@app/domain/session/reduced-role';
import type { RegisterInfo } from '@app/domain/session/registration';
import type { FooterMenuEntry, UserInfo } from '@app/domain/session/user-info';
import type { TaskFile, UploadReply } from '@app/domain/tasks/offline-list';

/**
 * Every path of the portal below its web-services root: the services, their operations, and what is sent there and
 * comes back. The app's clients can call nothing else and the local portal must answer all of it, since both are
 * typed by this file. It holds types only, so nothing of it is downloaded.
 */
export interface PortalServices {
  '/mobileSecurityServer': SecurityOperations & ProfileOperations;
  '/mobileSupTaskServer': TaskOperations;
  '/mobileTaServer': TaOperations;
}

/** An operation. Any of them may answer with its error field alone instead of the whole reply. */
export interface Call<Request, Reply> {
  request: Request;
  reply: Reply;
}

export type ServicePath = keyof PortalServices;
export type OperationName<Service extends ServicePath> = keyof PortalServices[Service] & string;
export type PortalPath = {
  [Service in ServicePath]: `${Service}/${OperationName<Service>}`;
}[ServicePath];

export interface TaskOperations {
  uploadTaskFiles: Call<TaskFile, UploadReply>;
}

export interface TaOperations {
  alertInfo: Call<Credential, PortalReply>;
}

/** Starting and ending a session, and what the app asks before there is one. */
export interface SecurityOperations {
  loginPost: Call<DeviceLogin, UserInfo>;
  /** The login without a password: of a remembered user, after single sign-on, and into another focus. */
  loginPostEncode: Call<TokenLogin, UserInfo>;
  /** A GET: its arguments stand in the query. */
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

/** What users keep on the portal about themselves, and small services that several screens ask. */
export interface ProfileOperations {
  findContact: Call<Credential, ContactData>;
  submitContactUs: Call<ContactUsRequest, PortalReply>;
  enterMessageFilter: Call<Credential, MessageFilterSettings>;
  saveMessageFilter: Call<MessageFilterSettings, PortalReply>;
  saveQuickLink: Call<UserInfo, QuickLinkLists>;
  saveFooterMenuOrder: Call<FooterMenuOrder, FooterMenuReply>;
  initOrgSelector: Call<Credential, OrgSelector>;
  changeOrgLevelForOrg: Call<OrgSelector, OrgSelector>;
  getWeather: Call<{ latitude: number; longitude: number }, Weather>;
}

/** Posted as an empty record. */
export type NoArguments = Record<string, never>;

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

export interface QuickLinkData {
  /** The translation key of the title. */
  name: string;
  /** An app target, or the address of an outside page. */
  quickLinkPath: string;
  groupName?: string;
  icon: string;
  checked?: boolean;
  displayOrder?: number;
}

export interface QuickLinkLists extends PortalReply {
  addedQuickLinkDataList?: QuickLinkData[];
  unAddedQuickLinkDataList?: QuickLinkData[];
}

export interface FooterMenuOrder {
  credential: Credential;
  footerMenuOrderList: FooterMenuEntry[];
}

export interface FooterMenuReply extends PortalReply {
  userInfo?: UserInfo;
}

/** The organisations that a supervisor's lists cover. */
export interface OrgSelector extends PortalReply {
  credential?: Credential;
  orgLevelList?: Choice[];
  selectedOrgLevel?: number | string | null;
  orgList?: Choice[];
  selectedOrgsList?: (number | string)[];
  deptOrgTypeList?: Choice[];
  selectedDeptOrgTypeList?: (number | string)[];
  subDeptOrgTypeList?: Choice[];
  selectedSubDeptOrgTypeList?: (number | string)[];
}

export interface Weather extends PortalReply {
  name?: string;
  main?: { temp_min: number; temp: number };
  /** The icon is a code such as "01d" by day and "01n" by night. */
  weather?: { main: string; icon: string }[];
}
