/*
 * Checks when the camera question is put to the user and when a refusal is shown. The tests set
 * the shared `platform` and `appState` objects to an Android app and put them back afterwards,
 * because the service reads them at each call. Only the injected `UiTool` is replaced; the static
 * `fromOtherApp` that the service calls on the class remains the real one.
 */
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { cameraPermission } from '@app/device/camera/camera-permission';
import { platform } from '@app/device/platform';
import { CameraPermissionService } from './camera-permission.service';
import { UiTool } from '@app/providers/ui/ui-tool';

describe('the camera permission', () => {
  const warn = vi.fn();
  let service: CameraPermissionService;

  beforeEach(() => {
    Object.assign(platform, { name: 'android' });
    Object.assign(appState, { app_package_name: 'com.kerova.zorvi' });
    // The warning names the app by looking up the package name in this map, so both entries must
    // agree.
    appState.limitedPackagesMap.set('com.kerova.zorvi', 'Kerova Zorvi');
    TestBed.configureTestingModule({
      providers: [{ provide: UiTool, useValue: { warn } }],
    });
    service = TestBed.inject(CameraPermissionService);
  });
  afterEach(() => {
    Object.assign(platform, { name: 'web' });
    Object.assign(appState, { app_package_name: '' });
    appState.limitedPackagesMap.clear();
    warn.mockReset();
    vi.restoreAllMocks();
  });

  // `state` stays the same after the question, so where `mayUse` is true with a state other than
  // `granted`, it is the answer to the request that counts.
  it.each([
    { state: 'granted', answer: 'denied', mayUse: true, asked: 0 },
    { state: 'prompt', answer: 'granted', mayUse: true, asked: 1 },
    { state: 'prompt-with-rationale', answer: 'denied', mayUse: false, asked: 1 },
    // Android reports a question that was dismissed like a final refusal.
    { state: 'denied', answer: 'granted', mayUse: true, asked: 1 },
    { state: 'denied', answer: 'denied', mayUse: false, asked: 1 },
  ] as const)('is asked for where that can help: %o', async ({ state, answer, mayUse, asked }) => {
    vi.spyOn(cameraPermission, 'state').mockResolvedValue(state);
    const request = vi.spyOn(cameraPermission, 'request').mockResolvedValue(answer);
    // The first call runs with messages turned off, so a refusal must come back as `false` without
    // a warning. The second call uses the default and may warn.
    expect(await service.ensureCameraPermission(false)).toBe(mayUse);
    expect(warn).not.toHaveBeenCalled();
    expect(await service.ensureCameraPermission()).toBe(mayUse);
    // Both calls above go through the whole check, as the service remembers no answer: a row with
    // `asked` at 1 expects two requests.
    expect(request).toHaveBeenCalledTimes(2 * asked);
    expect(warn.mock.calls).toEqual(
      mayUse ? [] : [[expect.any(String), { appName: 'Kerova Zorvi' }]],
    );
  });

  it('is refused when the phone does not answer, and not asked for on iOS', async () => {
    vi.spyOn(cameraPermission, 'state').mockRejectedValue(new Error('No such service'));
    expect(await service.ensureCameraPermission()).toBe(false);
    expect(warn).toHaveBeenCalledOnce();
    // The state check still fails at this point. The result is `true` because the service returns
    // for iOS before it reaches that check.
    Object.assign(platform, { name: 'ios' });
    expect(await service.ensureCameraPermission()).toBe(true);
  });
});
