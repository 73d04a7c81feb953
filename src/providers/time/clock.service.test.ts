/*
 * Tests ClockService against a fake HTTP backend, a stubbed store of app data and a stubbed
 * browser position. Each test builds its service through clockWith, which logs a user in and
 * applies the portal's codes as a clock reply would. The user lives in the global appState, so it
 * is reset after each test together with the stubbed navigator.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { SessionEnded } from '@app/domain/portal/reply-check';
import type { UserInfo } from '@app/domain/session/user-info';
import { CLOCK_DEFAULTS } from '@app/domain/time/clock';
import type { ClockPunch } from '@app/domain/time/punch';
import { SessionEnd } from '@app/providers/session/session-end';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { ClockService } from './clock.service';

const set = vi.fn();
const get = () => '';
const getTaWsUrl = (path: string) => `https://ta${path}`;
const getBoolean = vi.fn<(key: string) => boolean>();
/**
 * Another focusId stands for another role, as currentRole() tells them apart.
 */
const actAs = (focusId: number) =>
  (appState.userInfo = { credential: { associateId: 5007, focusId } } as UserInfo);

function clockWith(codes: Record<string, string>): ClockService {
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: AppDataService, useValue: { get, getBoolean, getTaWsUrl, set } },
    ],
  });
  // Has to precede setClockParams, which files the settings under the role of that moment.
  actAs(118);
  const clock = TestBed.inject(ClockService);
  const configurations = Object.entries(codes).map(([code, value]) => ({ code, value }));
  clock.setClockParams({ clockId: 1, token: 'bearer', configurations });
  return clock;
}

afterEach(() => {
  appState.userInfo = null;
  vi.unstubAllGlobals();
});

const AT_ZERO = { STORE_LATITUDE: '0', STORE_LONGITUDE: '0' };

// The device is at distance 0 from a store at 0, 0. That passes the default radius but not a
// radius of 0, since the distance must be strictly smaller. A latitude of 0.001 is about 111
// metres away and already outside. With one coordinate missing, the other stays NaN and no
// distance is measured.
it.each([
  [AT_ZERO, undefined],
  [{ ...AT_ZERO, FENCE_RADIUS: '0' }, 'clock.outsideFence'],
  [{ ...AT_ZERO, FENCE_RADIUS: 'wide' }, 'clock.outsideFence'],
  [{ ...AT_ZERO, STORE_LATITUDE: '0.001' }, 'clock.outsideFence'],
  [{ STORE_LATITUDE: '0' }, 'clock.noStorePlace'],
  [{ FENCE_ENABLED: 'false', STORE_SSID: 'Floor' }, undefined],
])('a browser at 0, 0 with the codes %j is told: %s', async (codes, refusal) => {
  const clock = clockWith(codes);
  const getCurrentPosition = (found: (fix: unknown) => void) =>
    found({ coords: { latitude: 0, longitude: 0 } });
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
  // A refusal becomes its message and a pass stays undefined, so one comparison covers both.
  expect(await clock.checkLocation().catch((error: Error) => error.message)).toBe(refusal);
});

it.each([
  [true, {}],
  [false, { paramString3: '41.9', paramString4: '-87.8' }],
])('with the new home %s, tells a fenced portal the place %o', async (isNewHome, place) => {
  // Keeps the fence check at the end of prepare() out of this test; the empty reply below builds
  // on these settings.
  const clock = clockWith({ FENCE_ENABLED: 'false' });
  // This FENCE_ENABLED is read from the app data and decides whether the place is sent, apart from
  // the clock code of the same name.
  getBoolean.mockImplementation((key) => key === 'FENCE_ENABLED' || isNewHome);
  const getCurrentPosition = (found: (fix: unknown) => void) =>
    found({ coords: { latitude: 41.9, longitude: -87.8 } });
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
  const init = vi.spyOn(clock, 'initClock').mockResolvedValue({});
  await clock.prepare();
  expect(init).toHaveBeenCalledExactlyOnceWith({ associateId: 5007, focusId: 118, ...place });
});

it("keeps a store's fence and Wi-Fi from another role and from the next login", () => {
  const clock = clockWith({ ...AT_ZERO, STORE_SSID: 'Floor' });
  actAs(121);
  // Without configurations the new role must start from the defaults, not from the first store's
  // fence and 'Floor'.
  clock.setClockParams({ configurations: [] });
  expect(clock.settings).toEqual(CLOCK_DEFAULTS);

  clock.setClockParams({ token: 'next', configurations: [{ code: 'STORE_SSID', value: 'Other' }] });
  TestBed.inject(SessionEnd).announce();
  expect(clock.settings).toEqual(CLOCK_DEFAULTS);
  expect(set).toHaveBeenLastCalledWith('CLOCK_BEARER_TOKEN', '');
});

it('makes no punch in another store when the ended session was that of a lost one', async () => {
  const clock = clockWith({ FENCE_ENABLED: 'false' });
  const prepare = vi.spyOn(clock, 'prepare');
  // Not awaited, because the role has to change while the request is still open.
  const punch = clock.processPunch({ associateId: 5007 } as ClockPunch);
  const request = TestBed.inject(HttpTestingController).expectOne(() => true);
  // whileOpen noted role 118 at the start, so the failed login that follows is passed on instead
  // of reopening the clock and repeating the punch.
  actAs(121);
  request.flush({ message: 'Login Failed' });
  await expect(punch).rejects.toBeInstanceOf(SessionEnded);
  expect(prepare).not.toHaveBeenCalled();
});
