/*
 * Checks how the configuration store reads values, layers a login over them, and becomes ready at
 * the start. The tests set values by key and read them back through the service's own methods.
 * Values live in a map on `appState` and partly in the device's storage, so both are emptied
 * before each test. Tests that depend on time use a fake clock, which they move themselves.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from './app-data.service';

/**
 * `more` is spread last, so a test can replace any of the defaults; the cast spares it the other
 * members.
 */
const user = (more: Partial<UserInfo> = {}) =>
  ({ successful: true, credential: { associateId: 1, focusId: 2 }, ...more }) as UserInfo;

describe('AppDataService', () => {
  let appData: AppDataService;
  beforeEach(() => {
    localStorage.clear();
    // The map belongs to `appState` and not to the service, so a new service would still see old
    // values.
    appState.SingletonConfigMap.clear();
    appData = TestBed.inject(AppDataService);
  });

  it('reads flags and numbers, and takes the caller’s default for everything else', () => {
    const values = {
      on: 'true',
      off: 'false',
      odd: 'yes',
      many: ' 12 ',
      few: '1.5',
      none: '',
      text: 'x',
    };
    for (const [key, value] of Object.entries(values)) appData.set(key, value);
    const flags = ['on', 'off', 'odd', 'none', 'absent'].map((key) =>
      appData.getBoolean(key, true),
    );
    // 'yes' is a value but not 'true', so it reads as false; the empty and the absent key take the
    // default.
    expect(flags).toEqual([true, false, false, true, true]);
    const numbers = ['many', 'few', 'text', 'none', 'absent'].map((key) =>
      appData.getNumber(key, 30),
    );
    // ' 12 ' is trimmed first, and 'x' is not a number, so it gives the default of 30.
    expect(numbers).toEqual([12, 1.5, 30, 30, 30]);
  });

  it('lays a user’s own values over the portal’s until logout', () => {
    appData.set('SHOW_DOLLARS', 'false');
    // The override is a real boolean, which the store turns into the text 'true' before comparing.
    appData.updateServer(user({ overrideConfigMap: { SHOW_DOLLARS: true } }));
    expect(appData.getBoolean('SHOW_DOLLARS')).toBe(true);
    // The 'false' set earlier was covered, not overwritten, so it shows again.
    appData.clearLoginOverrides();
    expect(appData.getBoolean('SHOW_DOLLARS')).toBe(false);
  });

  it('takes the servers that a login names until logout, and leaves those that it does not', () => {
    appData.set('portal_url', 'https://portal.example/');
    // Null and absent differ: null is stored and sends the calls to the portal, while the second
    // login names no server and leaves the first one's in place.
    appData.updateServer(user({ taServer: 'https://ta.example', gh4Server: null }));
    appData.updateServer(user());
    expect(appData.getTaWsUrl('/mobileClockServer')).toBe(
      'https://ta.example/tqbws/mobileClockServer',
    );
    expect(appData.getGh4WsUrl('/mobileTicketsServer')).toBe(
      'https://portal.example/tqbws/mobileTicketsServer',
    );
    appData.clearLoginOverrides();
    expect(appData.getTaWsUrl('')).toBe('https://portal.example/tqbws');
  });

  it('switches modules off by the kind of device, and by the user where the login says so', () => {
    appData.set('MODULES_DISABLED_ON_SHARED_DEVICE', 'clock');
    appData.set('shared_device', 'true');
    appData.initModuleEnabled(user({ disabledModulesOnShared: '' }));
    // An empty list from the login does not count, so the portal's list applies and switches off
    // the clock.
    expect([appData.moduleEnabled('clock'), appData.moduleEnabled('ta')]).toEqual([false, true]);
    appData.initModuleEnabled(user({ disabledModulesOnShared: 'TA' }));
    // The user's list replaces the portal's and is not added to it, so the clock is on again.
    expect([appData.moduleEnabled('clock'), appData.moduleEnabled('ta')]).toEqual([true, false]);
    appData.initModuleEnabled(user({ disabledModulesOnShared: ['TA', 'Clock'] }));
    // An array is joined with commas when turned into text, and upper and lower case do not
    // matter.
    expect([appData.moduleEnabled('clock'), appData.moduleEnabled('ta')]).toEqual([false, false]);
    appData.initModuleEnabled(user({ disabledModulesOnShared: 7 as never }));
    // 7 becomes the text '7', which names no module but is not empty either, so the portal's list
    // stays unused.
    expect([appData.moduleEnabled('clock'), appData.moduleEnabled('ta')]).toEqual([true, true]);
  });

  it('is ready half a second after it began, for all who wait', async () => {
    vi.useFakeTimers();
    // Stored uncorrected on purpose. The cache is compared after the start has corrected the
    // address, and would be refused if the comparison came earlier.
    appData.set('portal_url', 'store.example/portal/login');
    // With both the address and the font size known, the start does not consult the device's own
    // configuration.
    appData.set('APP_FONT_SIZE', '100');
    const order: number[] = [];
    void appData.ready().then(() => order.push(1));
    void appData.ready().then(() => order.push(2));
    const cached = [
      { paraCode: 'portal_url', paraValue: 'http://store.example/portal/' },
      { paraCode: 'SHOW_DOLLARS', paraValue: 'true' },
    ];
    void appData.initConfiguration(Promise.resolve(cached));
    // The start grants 500 ms: at 450 nobody may have been told, and at 550 both must have been,
    // in the order they asked.
    await vi.advanceTimersByTimeAsync(450);
    expect(order).toEqual([]);
    await vi.advanceTimersByTimeAsync(100);
    vi.useRealTimers();
    expect(order).toEqual([1, 2]);
    expect(appData.get('portal_url')).toBe('http://store.example/portal/');
    expect(appData.getBoolean('SHOW_DOLLARS')).toBe(true);
  });

  // The first cache arrives in time but names another portal. The second names the right one but
  // comes after 600 ms, when the 500 ms of the start are over.
  it.each([
    ['another portal', 'https://other.example/', 0],
    ['this one, when the start has gone on without them', 'https://store.example/', 600],
  ])('does without the cached codes of %s', async (_, portal, delay) => {
    vi.useFakeTimers();
    appData.set('portal_url', 'https://store.example/');
    const cached = [
      { paraCode: 'portal_url', paraValue: portal },
      { paraCode: 'SHOW_DOLLARS', paraValue: 'true' },
    ];
    void appData.initConfiguration(
      new Promise((resolve) => setTimeout(() => resolve(cached), delay)),
    );
    // Goes beyond the 600 ms of the late cache, so its codes would show below if they were still
    // taken.
    await vi.advanceTimersByTimeAsync(3100);
    await appData.ready();
    await vi.advanceTimersByTimeAsync(1000);
    vi.useRealTimers();
    expect(appData.getBoolean('SHOW_DOLLARS')).toBe(false);
  });

  it('lets a push text be spoken only when every condition holds', async () => {
    // Replaces nothing but the date, fixed at noon; real timers keep running for the module that
    // `canSpeakPush` loads on demand.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 5, 12) });
    expect(await appData.canSpeakPush()).toBe(false);
    appData.set('SPEAK_MAIN_SWITCH', 'true');
    expect(await appData.canSpeakPush()).toBe(true);
    appData.set('SPEAK_WHEN_CHARGING', 'true');
    expect(await appData.canSpeakPush()).toBe(false);
    appState.batteryIsCharging = true;
    const night = { enabled: true, startTime: '10:00 pm', endTime: '06:00 am' };
    appData.set('SPEAK_TIME_RANGE', JSON.stringify([night]));
    // At noon the range has not begun, since 10 pm is still ahead.
    expect(await appData.canSpeakPush()).toBe(false);
    const day = { enabled: true, startTime: '12:00 am', endTime: '11:59 pm' };
    appData.set('SPEAK_TIME_RANGE', JSON.stringify([night, day]));
    // One fitting range is enough: `night` still fails, but `day` runs from midnight to 11:59 pm
    // and includes noon.
    expect(await appData.canSpeakPush()).toBe(true);
    vi.useRealTimers();
  });
});
