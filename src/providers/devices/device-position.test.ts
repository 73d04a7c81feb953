/*
 * Checks who has the position looked up and when the lookup stops. The browser's geolocation is
 * replaced by one function that each test lets succeed or fail, and the results are read back from
 * the app data.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { UserInfo } from '@app/domain/session/user-info';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { DevicePosition } from './device-position';

/**
 * Codes of the browser's geolocation errors. Only a refusal may stop later lookups.
 */
const REFUSED = 1;
const TOOK_TOO_LONG = 3;

describe('the position of the device', () => {
  const getCurrentPosition = vi.fn();
  // Within one test the injector returns the same service each time, so a refusal noted in one
  // call still holds in the next.
  const findWith = (permission: string) => {
    appState.userInfo = { permissionList: [permission] } as UserInfo;
    return TestBed.inject(DevicePosition).findForTasks();
  };

  beforeEach(() => {
    getCurrentPosition.mockReset();
    vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
    vi.spyOn(console, 'log').mockReturnValue();
  });
  afterEach(() => {
    appState.userInfo = null;
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  it('is found only for users whose tasks tell it', async () => {
    getCurrentPosition.mockImplementation((found) =>
      found({ coords: { latitude: 41.9, longitude: -87.6 } }),
    );
    await findWith('OTHER');
    expect(getCurrentPosition).not.toHaveBeenCalled();
    await findWith('EEM_TASK_ACCESS_GEO_FENCEING');
    const appData = TestBed.inject(AppDataService);
    expect([appData.get('latitude'), appData.get('longitude')]).toEqual(['41.9', '-87.6']);
  });

  it('is not asked for again once the user has refused it', async () => {
    // The timeout leaves the service willing to try again, so the second round asks and is
    // refused. The third returns before it reaches the browser, which makes two calls for three
    // rounds.
    for (const code of [TOOK_TOO_LONG, REFUSED, REFUSED]) {
      getCurrentPosition.mockImplementation((_, failed) => failed({ code }));
      await findWith('EEM_TASK_ACCESS_GEO_FENCEING');
    }
    expect(getCurrentPosition).toHaveBeenCalledTimes(2);
  });
});
