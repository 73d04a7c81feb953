/*
 * Checks what playPhone leaves on the window over several page loads, and how Capacitor's plug-in
 * packages behave with it. The tests share one window, in which load plays a page change, and the
 * session storage is emptied before each of them. The last test goes through the imported packages
 * rather than calling the shell itself.
 */
import { playPhone } from './simulator';

/** Loads the page at an address, as a browser would. */
function load(address: string) {
  dispatchEvent(new Event('pagehide'));
  // Otherwise a load that starts no phone could return the one of the page before.
  delete window.kerovaDevice;
  history.replaceState(null, '', address);
  playPhone();
  return window.kerovaDevice;
}

describe('the simulated phone', () => {
  beforeEach(() => sessionStorage.clear());
  afterAll(() => {
    load('/?device=none');
    history.replaceState(null, '', '/');
    for (const name of ['Capacitor', 'CapacitorCustomPlatform', 'cordova']) {
      Reflect.deleteProperty(window, name);
    }
  });

  it('is there only when the address or an earlier page asked for it', () => {
    expect(load('/')).toBeUndefined();
    expect(load('/?device=ios')?.device.platform).toBe('ios');
    expect(load('/login')?.device.platform).toBe('ios');
    expect(load('/login?device=none')).toBeUndefined();
    // The load with none must have a lasting effect: this address is the one that still gave an
    // iPhone two loads earlier.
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
    // The settings must be stored before playPhone runs, as the address asks for no phone here.
    sessionStorage.setItem('kerova-device', JSON.stringify(settings));
    playPhone();
    expect(window.kerovaDevice?.device).toMatchObject({ ...settings, connectionType: 'wifi' });
  });

  it('answers the plug-ins and tells them what happens until they stop listening', async () => {
    const phone = load('/?device=android');
    // Capacitor's core looks at the window when it is first loaded, so the plug-ins are imported
    // after the phone is in place.
    const { App } = await import('@capacitor/app');
    const { Network } = await import('@capacitor/network');
    const { SplashScreen } = await import('@capacitor/splash-screen');
    const { Preferences } = await import('@capacitor/preferences');
    const heard: unknown[] = [];
    const note = (event: unknown) => heard.push(event);

    phone?.set({ appVersion: '2.5.0' });
    expect(await App.getInfo()).toMatchObject({ id: 'com.kerova.zorvi', version: '2.5.0' });
    await App.addListener('appUrlOpen', note);
    const network = await Network.addListener('networkStatusChange', note);
    phone?.open('kerova-zorvi://ims/task/15');
    phone?.network('none');
    // Only the network listener goes, and its removal is awaited before the next change. Of the
    // three events, wifi is therefore missing from what was heard.
    await network.remove();
    phone?.network('wifi');
    expect(heard).toEqual([
      { url: 'kerova-zorvi://ims/task/15' },
      { connected: false, connectionType: 'none' },
    ]);

    await SplashScreen.hide();
    // The calls to App and Network before it are not expected in this list.
    expect(phone?.calls).toEqual(['SplashScreen.hide']);

    // It knows nothing of this one, which runs in its browser version.
    await Preferences.set({ key: 'language', value: 'es' });
    // The browser version keeps its values in the local storage, which clearing the session
    // storage does not touch.
    expect(await Preferences.get({ key: 'language' })).toEqual({ value: 'es' });
  });
});
