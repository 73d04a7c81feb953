/*
 * Checks how a simulated phone starts, outlives page loads and ends, and how it answers plug-in
 * calls made directly on the shell. The tests share one window, in which load plays a page change:
 * what an earlier load left in the session storage or as a pagehide listener acts on the next one.
 */
import { simulatePhone } from './simulator';

/** What Capacitor calls for its plug-ins. */
interface NativeShell {
  nativePromise(plugIn: string, method: string, options?: object): Promise<unknown>;
  nativeCallback(
    plugIn: string,
    method: string,
    options: object,
    listener?: (event: unknown) => void,
  ): string;
}

/** Loads the page at an address, as a browser would. */
function load(address: string) {
  // Makes the phone of the last page store its settings again if they are gone. This must come
  // before simulatePhone, which reads them.
  dispatchEvent(new Event('pagehide'));
  for (const name of ['kerovaDevice', 'Capacitor']) Reflect.deleteProperty(window, name);
  history.replaceState(null, '', address);
  simulatePhone();
  return window.kerovaDevice;
}

describe('the simulated phone', () => {
  beforeEach(() => sessionStorage.clear());
  afterAll(() => {
    // Any value but android and ios deletes the stored settings, so that no phone is started here.
    load('/?device=none');
    history.replaceState(null, '', '/');
    for (const name of ['Capacitor', 'CapacitorCustomPlatform', 'cordova']) {
      Reflect.deleteProperty(window, name);
    }
  });

  it('is there only when the address or an earlier page asked for it', () => {
    expect(load('/')).toBeUndefined();
    expect(load('/?device=ios')?.device.platform).toBe('ios');
    // Without a parameter the platform comes from the stored settings. The load with none deletes
    // them, so the last load finds nothing.
    expect(load('/login')?.device.platform).toBe('ios');
    expect(load('/login?device=none')).toBeUndefined();
    expect(load('/login')).toBeUndefined();
  });

  it('keeps its settings over a reload, even when a logout has emptied the session', () => {
    load('/?device=android')?.set({ appVersion: '0.9.0', managed: { shared_device: 'true' } });
    sessionStorage.clear();
    expect(load('/')?.device).toMatchObject({
      platform: 'android',
      appVersion: '0.9.0',
      managed: { shared_device: 'true' },
    });
  });

  it('can be set up before the app starts', () => {
    const settings = { platform: 'android', packageName: 'com.kerova.qel' };
    // The address names no device here, so the stored platform decides; without one, simulatePhone
    // would delete these settings. The connection type is not among them and comes from the phone
    // itself.
    sessionStorage.setItem('kerova-device', JSON.stringify(settings));
    simulatePhone();
    expect(window.kerovaDevice?.device).toMatchObject({ ...settings, connectionType: 'wifi' });
  });

  it('answers the plug-ins and tells them what happens until they stop listening', async () => {
    const phone = load('/?device=android');
    const { Capacitor: shell } = window as unknown as { Capacitor: NativeShell };
    phone?.set({ appVersion: '2.5.0' });
    const info = await shell.nativePromise('App', 'getInfo');
    expect(info).toMatchObject({ id: 'com.kerova.zorvi', version: '2.5.0' });
    await shell.nativePromise('Badge', 'set', { count: 0 });
    // The getInfo call before it is not expected in this list.
    expect(phone?.calls).toEqual(['Badge.set {"count":0}']);

    const heard: unknown[] = [];
    const listener = (event: unknown) => heard.push(event);
    const eventName = 'networkStatusChange';
    const callbackId = shell.nativeCallback('Network', 'addListener', { eventName }, listener);
    shell.nativeCallback('App', 'addListener', { eventName: 'appUrlOpen' }, listener);
    phone?.network('none');
    // The id that nativeCallback returned names the listener to remove. The change to wifi is then
    // not heard, while the App listener still gets the address: three events, two entries.
    shell.nativeCallback('Network', 'removeListener', { eventName, callbackId });
    phone?.network('wifi');
    phone?.open('kerova-zorvi://ims/task/15');
    expect(heard).toEqual([
      { connected: false, connectionType: 'none' },
      { url: 'kerova-zorvi://ims/task/15' },
    ]);
  });
});
