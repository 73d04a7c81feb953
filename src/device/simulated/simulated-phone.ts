import type { CameraScan } from '@app/device/scanners/camera-scanner';
import { fetchInWebView } from '@app/device/native-http';
import type { DeliveredNotification } from '@app/device/push';
import { SimulatedCamera } from './simulated-camera';
import { SimulatedScanner } from './simulated-scanner';
import { SimulatedBluetooth } from './simulated-bluetooth';
import { simulatedPhotoEditor } from './simulated-photo-editor';
import { type PlaceName, simulatePlace } from './simulated-place';
import { SimulatedPrinters } from './simulated-printers';
import { SimulatedSpeech } from './simulated-speech';
import { openSimulatedWindow } from './simulated-window';

export interface SimulatedDevice {
  platform: 'android' | 'ios';
  packageName: string;
  appName: string;
  appVersion: string;
  deviceId: string;
  deviceName: string;
  osVersion: string;
  manufacturer: string;
  model: string;
  /** "wifi", "cellular", "2g", "none" or "unknown". */
  connectionType: string;
  /** The wireless network's name; empty without one. */
  wifiName: string;
  place: PlaceName;
  charging: boolean;
  headset: boolean;
  /** In CSS pixels. */
  insets: { top: number; bottom: number };
  pushToken: string;
  delivered: DeliveredNotification | null;
  /** What the enterprise's device management has set, by key. */
  managed: Record<string, string>;
  /** The texts in external storage, by path. */
  files: Record<string, string>;
  /** The user whom the device launcher reports; undefined without a launcher. */
  launcherSession?: Record<string, unknown> | null;
  /** The link that started the app; empty once it has been handed over. */
  launchUrl: string;
  /** Whether the user allows the camera when the app asks for it. */
  cameraAllowed: boolean;
  /** What the user has answered last. Android reports "denied" also when the question was only dismissed. */
  cameraAnswer: 'prompt' | 'granted' | 'denied';
  /** What the camera reads next; null when the user closes it. */
  scan: CameraScan | null;
  /** The answer to a plug-in call that was open when the system ended the app. */
  restoredResult: object | null;
}

type Options = Record<string, unknown>;
type Listener = (event: unknown) => void;

/** Calls that need no answer. The simulated phone only records them. */
const RECORDED_CALLS = [
  'App.exitApp',
  'App.minimizeApp',
  'Badge.set',
  'EdgeToEdge.disable',
  'Filesystem.deleteFile',
  'InAppReview.requestReview',
  'Keyboard.hide',
  'ScreenOrientation.lock',
  'Share.share',
  'SplashScreen.hide',
  'SplashScreen.show',
  'StatusBar.setOverlaysWebView',
  'StatusBar.setStyle',
  'SystemBarAppearance.apply',
  'WalkMe.setVariable',
  'WalkMe.start',
  'WalkMe.stop',
];

/**
 * Simulates the native shell around the page and answers its plug-ins as a phone would; an unknown plug-in runs in its
 * browser version. `window.kerovaDevice` in the browser's console and in browser tests.
 */
export class SimulatedPhone {
  readonly device: SimulatedDevice;
  /** The recorded calls, such as `SplashScreen.hide` or `Badge.set {"count":0}`, oldest first. */
  readonly calls: string[] = [];
  readonly bluetooth = new SimulatedBluetooth(
    (event, detail) => this.emit(`BluetoothLe.${event}`, detail),
    () => this.device,
  );
  readonly camera = new SimulatedCamera(this);
  readonly printers = new SimulatedPrinters((event, detail) =>
    this.emit(`ZbtPrinter.${event}`, detail),
  );
  readonly scanner = new SimulatedScanner((event, detail) => this.emit(event, detail));
  readonly speech = new SimulatedSpeech((event, detail) =>
    this.emit(`SpeechRecognition.${event}`, detail),
  );
  private readonly listeners = new Map<string, { event: string; listener: Listener }>();
  private lastListener = 0;

  constructor(
    device: Partial<SimulatedDevice>,
    private readonly onChange: (device: SimulatedDevice) => void,
  ) {
    const ios = device.platform === 'ios';
    this.device = {
      platform: 'android',
      packageName: 'com.kerova.zorvi',
      appName: 'Kerova Zorvi',
      appVersion: '1.0.0',
      deviceId: 'simulated-device',
      deviceName: ios ? 'Simulated iPhone' : 'Simulated scanner',
      osVersion: ios ? '18.0' : '14',
      manufacturer: 'Kerova',
      model: 'Simulator',
      connectionType: 'wifi',
      wifiName: 'Kerova-Floor',
      place: 'store',
      charging: false,
      headset: false,
      insets: { top: 0, bottom: 0 },
      pushToken: 'simulated-push-token',
      delivered: null,
      managed: {},
      files: {},
      launchUrl: '',
      cameraAllowed: true,
      cameraAnswer: 'prompt',
      scan: null,
      restoredResult: null,
      ...device,
    };
    this.plugIn();
    simulatePlace(() => this.device.place);
    this.writeInsets();
    onChange(this.device);
    addEventListener('offline', () => this.network('none'));
    addEventListener('online', () => this.network('wifi'));
  }

  /** Changes the device. The app notices it by an event where a real phone sends one, or else when it asks again. */
  set(changes: Partial<SimulatedDevice>): void {
    Object.assign(this.device, changes);
    this.onChange(this.device);
    if ('insets' in changes) this.writeInsets();
    if ('connectionType' in changes) this.emit('Network.networkStatusChange', this.networkStatus());
    if ('headset' in changes) this.emit('Headset.change', { pluggedIn: this.device.headset });
  }

  /** Android's shell writes into the page how much of it the system's bars cover. */
  private writeInsets(): void {
    if (this.device.platform !== 'android') return;
    const { style } = document.documentElement;
    for (const [side, width] of Object.entries({ left: 0, right: 0, ...this.device.insets }))
      style.setProperty(`--safe-area-inset-${side}`, `${width}px`);
  }

  network(connectionType: string): void {
    this.set({ connectionType });
  }

  pause(): void {
    this.emit('App.pause');
  }

  resume(): void {
    this.emit('App.resume');
  }

  back(): void {
    document.dispatchEvent(new Event('backbutton'));
  }

  /** Opens a link that belongs to the app. */
  open(url: string): void {
    this.emit('App.appUrlOpen', { url });
  }

  /** Delivers a push notification to the running app. */
  notify(notification: unknown): void {
    this.emit('PushNotifications.pushNotificationReceived', notification);
  }

  /** Shows the keyboard with this height; 0 hides it. */
  keyboard(keyboardHeight: number): void {
    for (const moment of ['Will', 'Did']) {
      this.emit(`Keyboard.keyboard${moment}${keyboardHeight ? 'Show' : 'Hide'}`, {
        keyboardHeight,
      });
    }
  }

  private readonly answers: Record<string, (options: Options) => unknown> = {
    'App.getInfo': () => ({
      name: this.device.appName,
      id: this.device.packageName,
      version: this.device.appVersion,
    }),
    'CapacitorBarcodeScanner.scanBarcode': () => this.scanBarcode(),
    'CapacitorHttp.request': sendNatively,
    'Device.getBatteryInfo': () => ({ isCharging: this.device.charging }),
    'Device.getId': () => ({ identifier: this.device.deviceId }),
    'Device.getInfo': () => ({
      name: this.device.deviceName,
      platform: this.device.platform,
      osVersion: this.device.osVersion,
      manufacturer: this.device.manufacturer,
      model: this.device.model,
      isVirtual: true,
      webViewVersion: '',
    }),
    'EdgeToEdge.getInsets': () => ({
      top: this.device.insets.top * devicePixelRatio,
      bottom: this.device.insets.bottom * devicePixelRatio,
    }),
    'Filesystem.readFile': ({ path }) => {
      const data = this.device.files[String(path)];
      if (data === undefined) throw new Error(`There is no file ${String(path)}.`);
      return { data };
    },
    'Headset.isPluggedIn': () => ({ pluggedIn: this.device.headset }),
    'LauncherSession.getSession': () => ({ session: this.device.launcherSession }),
    'ManagedConfigurations.getString': ({ key }) => ({
      value: this.device.managed[String(key)] ?? null,
    }),
    'Network.getStatus': () => this.networkStatus(),
    'PushNotifications.getDeliveredNotifications': () => ({
      notifications: this.device.delivered ? [{ data: this.device.delivered }] : [],
    }),
    'PushNotifications.register': () =>
      this.emit('PushNotifications.registration', { value: this.device.pushToken }),
    'PushNotifications.removeAllDeliveredNotifications': () => this.set({ delivered: null }),
    'PushNotifications.requestPermissions': () => ({ receive: 'granted' }),
    'StatusBar.getInfo': () => ({ height: this.device.insets.top, overlays: true }),
    'SystemBarAppearance.getInsets': () => this.device.insets,
    'WifiName.getName': () => ({
      name: this.device.connectionType === 'wifi' ? this.device.wifiName : '',
    }),
    ...answersOf('BluetoothLe', this.bluetooth.answers),
    ...answersOf('Camera', this.camera.answers),
    ...answersOf('DatalogicScanner', this.scanner.answers.DatalogicScanner),
    ...answersOf('HoneywellScanner', this.scanner.answers.HoneywellScanner),
    ...answersOf('KerovaZebraPlugin', this.scanner.answers.KerovaZebraPlugin),
    ...answersOf('SpeechRecognition', this.speech.answers),
    ...answersOf('PhotoEditor', simulatedPhotoEditor),
    ...answersOf('ZbtPrinter', this.printers.answers),
  };

  private networkStatus(): unknown {
    const { connectionType } = this.device;
    // As Android reports a Wi-Fi that reaches the portal but not the Internet.
    return { connected: connectionType === 'cellular', connectionType };
  }

  private async scanBarcode(): Promise<unknown> {
    const { CapacitorBarcodeScannerTypeHint: Hint } = await import('@capacitor/barcode-scanner');
    const { text = '', format = '' } = this.device.scan ?? {};
    // An iPhone takes a UPC-A code for an EAN-13 code, and names both by chance.
    if (this.device.platform === 'ios' && ['UPC_A', 'EAN_13'].includes(format))
      return { ScanResult: text.padStart(13, '0'), format: Hint.UPC_A };
    return { ScanResult: text, format: Hint[format as keyof typeof Hint] };
  }

  /** Whether the app listens to this event, such as "HoneywellScanner.scan". An event without a listener is lost. */
  hasListener(event: string): boolean {
    return [...this.listeners.values()].some((entry) => entry.event === event);
  }

  private emit(event: string, detail?: unknown): void {
    for (const entry of [...this.listeners.values()]) {
      if (entry.event === event) entry.listener(detail);
    }
  }

  /** Sets the globals that the native shell provides to Capacitor, Ionic and the app. */
  private plugIn(): void {
    const { platform } = this.device;
    const headers = this.plugInHeaders();
    // The shell's script, where a test has run it, holds on to the object that it has made.
    const { Capacitor: shell = {} } = window as Window & { Capacitor?: object };
    Object.assign(shell, {
      Plugins: {},
      PluginHeaders: headers,
      getPlatform: () => platform,
      isNativePlatform: () => true,
      isPluginAvailable: (name: string) => headers.some((header) => header.name === name),
      nativePromise: (plugIn: string, method: string, options?: Options) =>
        this.answer(`${plugIn}.${method}`, options),
      nativeCallback: (plugIn: string, _method: string, options: Options, listener?: Listener) =>
        this.listen(plugIn, options, listener),
    });
    Object.assign(window, {
      kerovaDevice: this,
      CapacitorCustomPlatform: { name: platform },
      Capacitor: shell,
      cordova: { InAppBrowser: { open: this.openWindow } },
    });
  }

  private plugInHeaders(): { name: string; methods: { name: string; rtype: string }[] }[] {
    const calls = [...RECORDED_CALLS, ...Object.keys(this.answers)].map((call) => call.split('.'));
    const names = new Set(calls.map(([plugIn]) => plugIn));
    if (this.device.launcherSession === undefined) names.delete('LauncherSession');
    for (const name of this.scanner.missing(this.device.manufacturer)) names.delete(name);
    return [...names].map((name) => ({
      name,
      methods: [
        { name: 'addListener', rtype: 'callback' },
        { name: 'removeListener', rtype: 'callback' },
        ...calls
          .filter(([plugIn]) => plugIn === name)
          .map(([, method]) => ({ name: method, rtype: 'promise' })),
      ],
    }));
  }

  private async answer(call: string, options: Options = {}): Promise<unknown> {
    if (call in this.answers) return this.answers[call](options);
    this.calls.push(Object.keys(options).length ? `${call} ${JSON.stringify(options)}` : call);
    return undefined;
  }

  /** Adds a listener and returns its id, or removes the one with the given id. */
  private listen(
    plugIn: string,
    { eventName, callbackId }: Options,
    listener?: Listener,
  ): string | undefined {
    if (!listener) {
      this.listeners.delete(String(callbackId));
      return undefined;
    }
    const id = String(++this.lastListener);
    this.listeners.set(id, { event: `${plugIn}.${String(eventName)}`, listener });
    setTimeout(() => this.handOverKept(String(eventName)));
    return id;
  }

  /** The shell keeps these events until somebody listens. */
  private handOverKept(event: string): void {
    const { restoredResult, launchUrl } = this.device;
    if (event === 'appRestoredResult' && restoredResult) {
      this.set({ restoredResult: null });
      this.emit('App.appRestoredResult', restoredResult);
    }
    if (event === 'appUrlOpen' && launchUrl) {
      this.set({ launchUrl: '' });
      this.open(launchUrl);
    }
  }

  private readonly openWindow = (url: string, target: string, features = ''): unknown => {
    this.calls.push(`InAppBrowser.open ${url} ${target}`);
    return target === '_blank'
      ? openSimulatedWindow(url, features.includes('hidden=yes'))
      : undefined;
  };
}

/** Sends a request for the shell, which hands over the value of a JSON text. */
async function sendNatively({ url, method, headers, data }: Options): Promise<unknown> {
  const reply = await fetchInWebView(String(url), {
    method: String(method),
    headers: headers as Record<string, string>,
    body: typeof data === 'string' ? data : JSON.stringify(data),
  });
  const content = await reply.text();
  const { status, headers: sent } = reply;
  return { url: reply.url, status, headers: Object.fromEntries(sent), data: valueOf(content) };
}

function valueOf(content: string): unknown {
  try {
    return JSON.parse(content);
  } catch {
    return content;
  }
}

/** The answers of one plug-in under their full names. */
function answersOf(
  plugIn: string,
  answers: Record<string, (options: never) => unknown>,
): Record<string, (options: Options) => unknown> {
  return Object.fromEntries(
    Object.entries(answers).map(([method, answer]) => [`${plugIn}.${method}`, answer]),
  ) as Record<string, (options: Options) => unknown>;
}

declare global {
  interface Window {
    kerovaDevice?: SimulatedPhone;
  }
}
