import { randomBytes } from 'node:crypto';
import { SIGN_ON_PATHS } from './sign-on';

export interface PortalOptions {
  /** The folder of the built app. Without it the portal answers its operations only. */
  app?: string;
  /** The address to listen on. Without it only this machine reaches the portal. */
  host?: string;
  /** 0 takes any free port. */
  port?: number;
  /** The capability level that this portal claims. */
  level?: number;
  /** The app asks the portal's sign-on page who the user is, where it runs on a phone. */
  signOn?: boolean;
  /** Codes of the system configuration that differ from the usual ones. */
  configuration?: Configuration;
}

/**
 * Codes of the system configuration. A value that begins with "/" is an address on this portal. "TRANSLATION" holds the
 * portal's own American texts by key, as JSON.
 */
export type Configuration = Record<string, string>;

/** The system configuration of a current portal, changed by the options. */
export function systemConfiguration(options: PortalOptions): Configuration {
  const { level = 28, signOn = false, configuration } = options;
  return {
    NEED_SEVER_CODE_VERSION: String(level),
    SOLLANT_PACKAGE_NAME: 'com.kerova.zorvi',
    SOLLANT_MIN_VERSION: '1.0.0',
    USE_SOLLANT30_DASHBOARD: 'true',
    SOLLANT_THEME: 'day',
    SOLLANT_SHARED_DEVICE_TIMEOUT: '30',
    URL: '/',
    MOBILE_SOCKET_HOST: '/',
    MOBILE_PUSH_ENABLE: 'true',
    ALLOW_REMOVE_SCANNED_ITEM: 'true',
    COLLAPSE_TEMP_CHECK_QUESTIONS: 'true',
    MOBILE_IMG_WIDTH_MAX: '1600',
    MONITOR_BY_SUMMARY_ORG_LEVEL: '3',
    APP_WARN_TIMEOUT_SECOND: '20',
    ATTACHMENT_SUFFIX_ALLOWED: 'jpg,jpeg,png,bmp,pdf,docx',
    MOBILE_SCHEDULE_SHOW_ALL_DAY: 'true',
    MOBILE_SHOW_TOR_CALENDAR: 'true',
    SHOW_DOLLARS: 'true',
    SHOW_SCHEDULING_SHIFT_ALERTS: 'true',
    SHOW_TA_EXCEPTIONS: 'true',
    CLIPBOARD_FILTER_TIEDTO_MOBILE_CLIPBOARD_CONTAINER: 'true',
    OFFLINE_TASK_DURATION_IN_HOUR: '8',
    UPC_TASK_ENABLE: 'true',
    WEATHER_ENABLE: 'true',
    SHOW_USER_MANAGEMENT_LINK: 'true',
    ALLOW_REGISTER_IN_SOLLANT: 'true',
    ILVO_ENABLED: 'true',
    FLAG_STORE_TALK_MESSAGES: 'true',
    CLOCK_ENABLED_IN_APP: 'true',
    CLOCK_INIT_SECRET_KEY: randomBytes(64).toString('base64'),
    ...(signOn && {
      MOBILE_SAML_LOGIN_URL: SIGN_ON_PATHS.login,
      MOBILE_SAML_LOGOUT_URL: SIGN_ON_PATHS.logout,
    }),
    ...configuration,
  };
}

/** The same options from the environment, so that every way of starting the portal takes them. */
export function environmentOptions(environment = process.env): PortalOptions {
  const { HOST, PORTAL_LEVEL, PORTAL_SIGN_ON, PORTAL_CONFIGURATION } = environment;
  return {
    ...(HOST && { host: HOST }),
    ...(PORTAL_LEVEL && { level: Number(PORTAL_LEVEL) }),
    ...(PORTAL_SIGN_ON && { signOn: PORTAL_SIGN_ON === 'true' }),
    ...(PORTAL_CONFIGURATION && {
      configuration: JSON.parse(PORTAL_CONFIGURATION) as Configuration,
    }),
  };
}
