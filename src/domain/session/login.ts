/** The form of the login page; the auth service adds the device. */
export interface LoginInfo {
  username: string;
  password: string;
  language: string;
  sharedDevice: number | string;
}

/** An uncaught error with the device it happened on. */
export interface ErrorReport {
  appVersion?: string | boolean;
  isVirtual?: boolean;
  manufacturer?: string;
  model?: string;
  platform?: string;
  serial?: string;
  uuid?: string;
  version?: string;
  errorMessage?: string;
}

export interface AppReviewLog {
  loginId: string;
  deviceId: string;
  appPackage: string;
  appVersion: string;
  deviceName: string;
}

/** A company whose portal can be found by a keyword. */
export interface ServerEntry {
  name: string;
  url: string;
  minV?: string;
  logo?: string;
  displayName: string;
  keywords?: string[];
}
