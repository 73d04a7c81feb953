/*
 * Runs the sheet against a simulated phone with probes, on fake timers, and checks what it lists,
 * which probe ends up in use and how it answers failures. The usual path is to open the sheet, tap
 * a button by the start of its text and let time pass, then look at the rows, at the shared
 * Bluetherm record and at the mocked dismiss and uiTool. Bluetherm, appState and platform outlive
 * a test, so what a test changes in them has to be reset.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { Modals } from '@app/providers/ui/modals';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { BluetoothCentral } from '@app/device/bluetooth/bluetooth';
import { simulatedCentral } from '@app/device/bluetooth/bluetooth.fixture';
import type { SimulatedBluetooth } from '@app/device/simulated/simulated-bluetooth';
import { platform } from '@app/device/platform';
import { SimulatedProbe } from '@app/device/simulated/simulated-probe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Bluetherm } from '@app/providers/devices/bluetherm';
import { UiTool } from '@app/providers/ui/ui-tool';
import { BLUETOOTH } from './bluetooth-central';
import { TemperatureSettingSheet } from './temperature-setting.sheet';

const dismiss = vi.fn((..._answer: unknown[]) => Promise.resolve(true));
/**
 * The 7 stands for the loading indicator: the sheet has to hand the same value back to
 * hideLoadingOf.
 */
const uiTool = {
  showLoading: vi.fn(() => 7),
  hideLoadingOf: vi.fn(),
  showError: vi.fn(),
  warn: vi.fn(),
};

let ble: BluetoothCentral;
let phone: SimulatedBluetooth;
let fixture: ComponentFixture<TemperatureSettingSheet>;

const view = () => fixture.nativeElement as HTMLElement;
const rows = () =>
  [...view().querySelectorAll('.row > span > b')].map((name) => name.textContent.trim());

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockReturnValue();
  vi.clearAllMocks();
  appState.isAndroid = true;
  appState.SingletonConfigMap.clear();
  ({ ble, phone } = simulatedCentral());
  // This search reports every device twice, along with a television and a nameless device, so the
  // tests show that the list drops repeats and whatever is no probe. It then stays busy for 5
  // seconds of fake time.
  vi.spyOn(ble, 'search').mockImplementation(async (_, onFound) => {
    const devices = [...phone.probes, { id: 'TV', name: 'Samsung TV' }, { id: '?', name: '' }];
    for (const { id, name } of [...devices, ...devices]) onFound({ id, name });
    await new Promise((resolve) => setTimeout(resolve, 5000));
  });
  // The record is shared by the whole app, so a probe left by one test would otherwise be in use
  // in the next.
  Object.assign(Bluetherm, { device: null, autoConnectDevice: undefined });
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: BLUETOOTH, useValue: ble },
      { provide: Modals, useValue: { dismiss } },
      { provide: UiTool, useValue: uiTool },
    ],
  });
});
afterEach(() => {
  fixture.destroy();
  appState.isAndroid = false;
  vi.useRealTimers();
});

async function open(): Promise<void> {
  fixture = TestBed.createComponent(TemperatureSettingSheet);
  // The input is set before the first change detection, so ngOnInit already sees the probe in use.
  fixture.componentRef.setInput('currentDevice', Bluetherm.device);
  // 100 ms is enough for the first devices to show, but leaves the search of 5 seconds running.
  await pass(100);
}

/**
 * Renders twice: the first pass shows what the timers changed, and the second shows what promises
 * settled after that.
 */
async function pass(ms: number): Promise<void> {
  await vi.advanceTimersByTimeAsync(ms);
  fixture.detectChanges();
  await vi.advanceTimersByTimeAsync(0);
  fixture.detectChanges();
}

async function tap(text: string): Promise<void> {
  const buttons = [...view().querySelectorAll<HTMLElement>('button')];
  buttons.find((button) => button.textContent.trim().startsWith(text))?.click();
  // Connecting waits for a running search of 5 seconds, so 6 seconds see both through.
  await pass(6000);
}

it('shows each probe nearby once, as it is found, and nothing else', async () => {
  await open();
  expect(rows()).toEqual(['Thermapen', 'Temp Probe', 'TLC']);
  expect(view().querySelector('.loading')).not.toBeNull();
  await pass(5000);
  expect(view().querySelector('.loading')).toBeNull();
});

it('tells why a phone cannot search', async () => {
  Object.assign(platform, { isNative: true });
  vi.mocked(ble.search).mockRejectedValue(new Error('Permission denied.'));
  await open();
  // Put back before the expectation, so that a failure there does not leave the platform native
  // for later tests.
  Object.assign(platform, { isNative: false });
  expect(uiTool.showError.mock.calls).toEqual([[new Error('Permission denied.'), false]]);
});

it('connects a probe, which becomes the one in use, and keeps it where the store wants that', async () => {
  TestBed.inject(AppDataService).set('TEMPERATURE_PROBE_AUTO_CONNECT', 'true');
  await open();
  await tap('TLC');
  expect(dismiss.mock.calls).toEqual([[Bluetherm.device, 'confirm', undefined]]);
  expect(Bluetherm.device).toMatchObject({ name: 'TLC', isTLC: true, isSSWhite: false });
  // It has to be the very same object, so that a name completed later shows in both places.
  expect(Bluetherm.autoConnectDevice).toBe(Bluetherm.device);
  expect(uiTool.hideLoadingOf).toHaveBeenCalledWith(7);
});

it('forgets a probe that drops out later, and only that one', async () => {
  await open();
  await tap('Thermapen');
  const [first, , other] = phone.probes;
  // The sheet is gone, yet its connection and the callback for a drop-out live on.
  fixture.destroy();
  const inUse = { id: other.id, name: other.name };
  Bluetherm.device = inUse;
  // The first probe drops out while another is in use, so the ids differ and the record must stay
  // as it is.
  phone.dropOut(first);
  expect(Bluetherm.device).toBe(inUse);

  Bluetherm.device = null;
  first.isOn = true;
  await open();
  await tap('Thermapen');
  expect(Bluetherm.device).toMatchObject({ id: first.id });
  phone.dropOut(first);
  expect(Bluetherm.device).toBeNull();
});

describe('with a probe in use', () => {
  beforeEach(async () => {
    const [{ id, name }] = phone.probes;
    // Connected past the sheet, so that the probe counts as connected before the sheet opens.
    await ble.connect(id);
    Bluetherm.device = { id, name };
    await open();
  });

  it('starts with that one, and takes it again without connecting anew', async () => {
    expect(rows()).toEqual(['Thermapen']);
    expect(ble.search).not.toHaveBeenCalled();
    const connect = vi.spyOn(ble, 'connect');
    await tap('task.temperatureSetting.SearchDevices');
    await tap('Thermapen');
    expect(connect).not.toHaveBeenCalled();
    expect(dismiss).toHaveBeenCalledWith(Bluetherm.device, 'confirm', undefined);
  });

  // Each row names what happens, prepares it with the TLC probe, and gives the name of the probe
  // in use afterwards. The old probe is let go before the new one is tried, so a new one that is
  // switched off leaves none in use. If letting go fails, the new one is never tried and the old
  // one stays.
  it.each<[string, (next: SimulatedProbe) => void, string | undefined]>([
    ['the old one is let go', () => undefined, 'TLC'],
    ['the new one is switched off', (next) => (next.isOn = false), undefined],
    [
      'the old one does not let go',
      () => vi.spyOn(ble, 'disconnect').mockRejectedValue(new Error('busy')),
      'Thermapen',
    ],
  ])('connects another one: %s', async (_, happens, inUse) => {
    happens(phone.probes[2]);
    await tap('task.temperatureSetting.SearchDevices');
    await tap('TLC');
    expect(Bluetherm.device?.name).toBe(inUse);
    const isConnected = inUse === 'TLC';
    expect(dismiss).toHaveBeenCalledTimes(isConnected ? 1 : 0);
    // After a failure the sheet stays open, and the user is warned.
    expect(uiTool.warn).toHaveBeenCalledTimes(isConnected ? 0 : 1);
  });
});

it.each([
  ['refuses', false],
  ['agrees', true],
])('switches Bluetooth on when the user %s: %j', async (_, isOn) => {
  phone.isOn = false;
  vi.spyOn(ble, 'enable').mockImplementation(() => (isOn ? Promise.resolve() : Promise.reject()));
  await open();
  const toggle = view().querySelector<HTMLInputElement>('[role=switch]');
  expect(toggle?.checked).toBe(false);
  toggle?.click();
  await pass(100);
  // The click itself already turns the toggle on; after a refusal the sheet has to turn it back.
  expect(toggle?.checked).toBe(isOn);
  expect(rows()).toHaveLength(isOn ? 3 : 0);
  expect(uiTool.showError).toHaveBeenCalledTimes(isOn ? 0 : 1);
});
