/** Settings of this build, taken from the environment by the build script (`KEROVA_` and the name in capitals). */
declare const BUILD_SETTINGS: Partial<Record<string, string>> | undefined;

const settings = typeof BUILD_SETTINGS === 'undefined' ? {} : BUILD_SETTINGS;
const setting = (name: string, fallback = ''): string => settings[name] ?? fallback;

/** Constants of this build. */
export const BuildConfig = {
  package_name: 'com.kerova.zorvi',
  package_short_name: 'dwu',
  android_store_link: 'market://details?id=com.kerova.zorvi',
  apple_store_link: setting('APPLE_STORE_LINK'),
  app_name: 'Kerova Zorvi',
  url_scheme: 'kerova-zorvi',
  /** The https host whose links open the app. */
  deeplink_host: setting('DEEPLINK_HOST'),
  quick_link_key: 'ZORVI_SHOW_NEW_APP_QUICKLINK_STYLE',
  log_path: '/logs/kerova-zorvi.log',
  /** A portal address fixed by the build; the settings screen then offers no address field. */
  portalURL: setting('PORTAL_URL'),
  calendar_notes:
    'This event was added from Kerova Zorvi. The event may be changed, please open Kerova Zorvi to get the latest version.',

  /** The App Store page of each edition that has one, by package id. */
  edition_apple_store_links: {
    'com.kerova.qel': setting('APPLE_STORE_LINK_QEL'),
    'com.kerova.tolm': setting('APPLE_STORE_LINK_TOLM'),
    'com.kerova.zorvi': setting('APPLE_STORE_LINK'),
  } as Partial<Record<string, string>>,
  /** Portal servers of this domain are reached by https only. */
  secure_portal_domain: setting('SECURE_PORTAL_DOMAIN'),
  /** Requests to portals whose address contains this word carry no client version. */
  version_exempt_word: setting('VERSION_EXEMPT_WORD'),
  /** A tenant list beside the one that ships with the app. */
  remote_tenant_list: setting('REMOTE_TENANT_LIST'),
  /** Names the app family in the web clock's opening token. */
  clock_marker: setting('CLOCK_MARKER', 'KerovaSollantClock'),
  /** Signs the clock's opening token where the portal sends no key of its own. */
  clock_init_secret_key: setting('CLOCK_INIT_SECRET_KEY'),
  /** The service that draws labels for their previews; labels leave the device only when it is set. */
  zplRenderBaseUrl: setting('ZPL_RENDER_BASE_URL'),
  /**
   * The service that turns text into speech, and its key; without one the device's own voice speaks. Only the speech
   * commands speak, and only development builds have a page that starts them.
   */
  speech_service_url: setting('SPEECH_SERVICE_URL'),
  speech_service_key: setting('SPEECH_SERVICE_KEY'),
  /** System id of the in-app guidance service. */
  guidance_system_id: setting('GUIDANCE_SYSTEM_ID'),
};
