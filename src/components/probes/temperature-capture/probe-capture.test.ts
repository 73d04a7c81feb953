/*
 * Plays whole captures against simulated probes on a fake clock, and checks what the user would
 * see and what gets submitted. Each test calls begin, which stores the settings, connects a probe
 * if one is named and then starts the capture. Time moves only when a test advances it, so the
 * milliseconds between two steps are part of what is tested. Bluetherm, the settings map and the
 * mocks outlive a test, which is why they are reset.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import type { BluetoothCentral } from '@app/device/bluetooth/bluetooth';
import { simulatedCentral } from '@app/device/bluetooth/bluetooth.fixture';
import type { SimulatedBluetooth } from '@app/device/simulated/simulated-bluetooth';
import type { SimulatedProbe } from '@app/device/simulated/simulated-probe';
import { markKind } from '@app/domain/probes/probe-device';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Bluetherm } from '@app/providers/devices/bluetherm';
import { Sheets } from '@app/providers/ui/sheets';
import { BLUETOOTH } from '../temperature-setting/bluetooth-central';
import { ProbeCapture } from './probe-capture';

type Family = SimulatedProbe['family'];

const SETTINGS = { TEMPERATURE_STABILIZATION_RANGE: '1', TEMPERATURE_STABILIZATION_TIME: '1' };

let ble: BluetoothCentral;
let phone: SimulatedBluetooth;
let question: QuestionLog;
let capture: ProbeCapture;
const submitted = vi.fn();
/** Stands for the pairing sheet; what it does is what the user does there. */
const pair = vi.fn<() => Promise<void>>();

beforeEach(() => {
  // A fixed start, from which the test of the probe's button counts its presses.
  vi.useFakeTimers({ now: 1_000_000 });
  vi.spyOn(console, 'log').mockReturnValue();
  // The submit and pairing mocks are shared by all tests, and their calls would otherwise add up
  // from one test to the next.
  vi.clearAllMocks();
  ({ ble, phone } = simulatedCentral());
  vi.spyOn(ble, 'writeWithoutResponse').mockResolvedValue();
  // Bluetherm holds its state on one shared object, so a probe of the previous test would still
  // count as connected.
  Object.assign(Bluetherm, {
    device: null,
    autoConnectDevice: undefined,
    autoConnectCallBack: undefined,
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: BLUETOOTH, useValue: ble },
      { provide: Sheets, useValue: { open: pair } },
    ],
  });
  // The formulas are split by a bar: up to 41 belongs to Cold, above it to Warm, and Cold
  // complies. Hence 3.4 °C, or 38.12 °F, is compliant and 21 °C, or 69.8 °F, is not.
  question = {
    formatType: 2,
    optionList: [{ label: 'Choose' }, { label: 'Cold' }, { label: 'Warm' }],
    formulaList: '<= 41|> 41',
    complianceCriteria: 'Cold',
    tempDate: null,
    tempDevice: null,
  };
});
afterEach(() => {
  // Comes before the real clock returns, so the capture stops on the clock it was started on.
  capture.end();
  vi.useRealTimers();
});

const probeOf = (family: Family) =>
  phone.probes.find((probe) => probe.family === family) as SimulatedProbe;

/**
 * Does what a successful pairing leaves behind: Bluetherm knows the device, and the device is
 * marked from the services it offers. It does not touch the capture.
 */
async function connect(family: Family): Promise<void> {
  const { id, name } = probeOf(family);
  Bluetherm.device = { id, name };
  markKind(Bluetherm.device, (await ble.connect(id)).services);
}

/**
 * Settings and probe have to be in place before the capture begins. Without a family there is no
 * connected device, and unless an automatic connection is awaited the capture asks for one through
 * the pairing mock.
 */
async function begin(family?: Family, settings: object = SETTINGS): Promise<void> {
  appState.SingletonConfigMap.clear();
  const appData = TestBed.inject(AppDataService);
  for (const [key, value] of Object.entries(settings)) appData.set(key, String(value));
  if (family) await connect(family);
  // The capture is made outside a component here, so the injection context has to be supplied by
  // hand.
  capture = TestBed.runInInjectionContext(
    () =>
      new ProbeCapture({
        question: signal(question),
        isCelsius: signal(false),
        onSubmit: submitted,
      }),
  );
  capture.begin();
}

/** What the user sees: a reading, marked where it can be submitted, or what to do. */
function shown(): string {
  const reading = capture.reading();
  // Only the last part of a tip's key is compared, such as "turnOnProbe".
  if (!reading) return capture.tip()?.text.split('.').at(-1) ?? 'nothing';
  return `${reading.temperature}${capture.canSubmit() ? ' settled' : ''}`;
}

describe('a capture', () => {
  /** After each change the probe measures for a while. */
  const settles: [change: (probe: SimulatedProbe) => void, ms: number, shown: string][] = [
    [() => undefined, 1400, 'nothing'],
    [() => undefined, 200, '69.8'],
    [() => undefined, 1000, '69.8 settled'],
    [(probe) => (probe.celsius = 3.4), 1000, '38.12'],
    [() => undefined, 1000, '38.12 settled'],
    [(probe) => (probe.celsius = 3.7), 1000, '38.66 settled'],
    [(probe) => (probe.celsius = -18), 1000, '-0.4'],
    [(probe) => (probe.celsius = -18.1), 1000, '-0.58'],
    [(probe) => (probe.celsius = -18.15), 1000, '-0.67 settled'],
    [(probe) => phone.dropOut(probe), 1000, 'movecloserMsg'],
    [(probe) => (probe.isOn = true), 9000, 'movecloserMsg'],
  ];

  it('settles, jumps, settles again, and offers nothing when the probe drops out', async () => {
    await begin('BlueTherm');
    const seen: string[] = [];
    // The steps build on each other, with a range of 1. From 38.12 to 38.66 is 0.54, so the
    // reading stays settled, but the fall to -0.4 unsettles it. The small steps to -0.58 and -0.67
    // then do not start the wait anew.
    for (const [change, ms] of settles) {
      change(probeOf('BlueTherm'));
      await vi.advanceTimersByTimeAsync(ms);
      seen.push(shown());
    }
    expect(seen).toEqual(settles.map(([, , text]) => text));
  });

  it.each<[Family, object, string[]]>([
    ['BlueTherm', {}, ['nothing', '69.8 settled', '69.8 settled']],
    [
      'BlueTherm',
      { ...SETTINGS, TEMPERATURE_STABILIZATION_TIME: 2 },
      ['nothing', 'nothing', '69.8'],
    ],
    ['SmartSense', SETTINGS, ['nothing', '69.8', '69.8 settled']],
    ['TLC', SETTINGS, ['tlcPress', '69.8 settled', '69.8 settled']],
  ])('with a %s probe and %j shows %j, second by second', async (family, settings, texts) => {
    await begin(family, settings);
    const seen: string[] = [];
    // The looks are taken 700, 1700 and 2700 ms after the start.
    for (const ms of [700, 1000, 1000]) {
      await vi.advanceTimersByTimeAsync(ms);
      seen.push(shown());
      // Pressed after the look, so the first entry still shows the tip that asks for the press,
      // and the reading comes with the second.
      if (family === 'TLC') phone.pressButton(probeOf(family));
    }
    expect(seen).toEqual(texts);
  });

  it('has nothing of the probe before it, also when that one answers late', async () => {
    await begin('BlueTherm');
    await vi.advanceTimersByTimeAsync(2600);
    expect(shown()).toBe('69.8 settled');
    // Slower than the second that follows, so an answer can still be on its way when the probe is
    // changed.
    probeOf('BlueTherm').delayMs = 1200;
    await vi.advanceTimersByTimeAsync(1000);
    pair.mockImplementationOnce(() => connect('SmartSense'));
    await capture.chooseProbe();
    // Checked straight after the change, before the clock moves: both the reading and the battery
    // of the old probe are gone.
    expect([shown(), capture.battery()]).toEqual(['nothing', 0]);
    await vi.advanceTimersByTimeAsync(400);
    expect(shown()).toBe('nothing');
    probeOf('SmartSense').celsius = 3.4;
    await vi.advanceTimersByTimeAsync(3000);
    // This family tells 38.1 for the same 3.4 °C that the other one gives as 38.12.
    expect([shown(), capture.probe()?.name]).toEqual(['38.1 settled', 'Temp Probe 12345']);
  });

  it('waits for the probe that connects by itself, each time it is lost', async () => {
    const probe = probeOf('BlueTherm');
    probe.isOn = false;
    // Registered before the capture begins, which is why no pairing sheet opens although nothing
    // is connected yet.
    Bluetherm.autoConnect(ble, { id: probe.id, name: probe.name });
    await begin();
    expect([shown(), pair.mock.calls.length]).toEqual(['turnOnProbe', 0]);
    // Twice, because waiting once does not prove that the capture waits again after the next loss.
    for (let times = 0; times < 2; times++) {
      probe.isOn = true;
      await vi.advanceTimersByTimeAsync(8000);
      expect(shown()).toBe('69.8 settled');
      phone.dropOut(probe);
      await vi.advanceTimersByTimeAsync(1000);
      expect(shown()).toBe('turnOnProbe');
    }
  });

  it('does not wait for a connection that stands, when the probe told no temperature', async () => {
    const { id, name } = probeOf('BlueTherm');
    Bluetherm.autoConnect(ble, { id, name });
    await vi.advanceTimersByTimeAsync(100);
    await begin();
    // A single read fails while the connection stands. The tip is then about distance and not
    // about turning the probe on, and a new try can succeed without a reconnection.
    vi.spyOn(ble, 'read').mockRejectedValueOnce(new Error('busy'));
    await vi.advanceTimersByTimeAsync(1600);
    expect([shown(), capture.isLost()]).toEqual(['movecloserMsg', true]);
    // Not awaited, as it may need the fake clock, which moves only in the next line.
    void capture.tryAgain();
    await vi.advanceTimersByTimeAsync(3000);
    expect(shown()).toBe('69.8 settled');
  });

  it('connects a probe that has dropped out, when the user tries again', async () => {
    await begin('BlueTherm');
    phone.dropOut(probeOf('BlueTherm'));
    await vi.advanceTimersByTimeAsync(1000);
    // The probe is still off, so this try fails and the same tip is left. Only the second one,
    // with the probe on, brings a reading.
    void capture.tryAgain();
    await vi.advanceTimersByTimeAsync(1000);
    expect(shown()).toBe('movecloserMsg');
    probeOf('BlueTherm').isOn = true;
    void capture.tryAgain();
    await vi.advanceTimersByTimeAsync(4000);
    expect(shown()).toBe('69.8 settled');
  });

  it('asks for a probe where there is none, and rests when the user chooses none', async () => {
    await begin();
    // The mock returns without connecting anything, which is how a user who picks no probe looks
    // to the capture.
    expect(pair).toHaveBeenCalledOnce();
    await vi.advanceTimersByTimeAsync(5000);
    expect([shown(), capture.probe()]).toEqual(['nothing', null]);
  });

  it('stays closed when the user chooses a probe after leaving it', async () => {
    let choose = () => {};
    // Keeps the resolve function, so the test itself decides when the sheet is answered, here
    // after the capture has ended.
    pair.mockImplementationOnce(() => new Promise((resolve) => (choose = resolve)));
    await begin();
    capture.end();
    await connect('BlueTherm');
    choose();
    await vi.advanceTimersByTimeAsync(5000);
    expect([shown(), Bluetherm.autoConnectCallBack]).toEqual(['nothing', undefined]);
  });

  it('waits for the choice of a probe, however often the user asks for it', async () => {
    // This sheet is never answered. The awaited second call must therefore return by itself
    // instead of waiting for the first, or the test would hang.
    pair.mockImplementationOnce(() => new Promise(() => undefined));
    await begin('BlueTherm');
    void capture.chooseProbe();
    await capture.chooseProbe();
    await vi.advanceTimersByTimeAsync(5000);
    expect([shown(), pair.mock.calls.length]).toEqual(['nothing', 1]);
  });
});

describe('a reading is submitted', () => {
  it('once, into the question that asked for it', async () => {
    await begin('BlueTherm');
    await vi.advanceTimersByTimeAsync(1600);
    // The first reading is there but has not settled, so this submit does nothing. Of the two
    // calls a second later only one counts.
    capture.submit();
    expect(submitted).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1000);
    const now = String(Date.now());
    capture.submit();
    capture.submit();
    await vi.advanceTimersByTimeAsync(5000);
    expect(submitted.mock.calls).toEqual([[question]]);
    expect(question).toMatchObject({
      temperature: 69.8,
      tempDate: now,
      tempDevice: '17041234 Thermapen',
    });
  });

  it.each([
    ['compliant', 3.4, { TEMPERATURE_COMPLIANT_AUTOCAPTURE: true }, 1],
    ['not compliant', 21, { TEMPERATURE_COMPLIANT_AUTOCAPTURE: true }, 0],
    ['not compliant', 21, { TEMPERATURE_NON_COMPLIANT_AUTOCAPTURE: true }, 1],
    ['without a rule', 21, { TEMPERATURE_NON_COMPLIANT_AUTOCAPTURE: true }, 0],
  ])('without a tap: %s, %d °C, %j', async (kind, celsius, settings, times) => {
    if (kind === 'without a rule') question.complianceCriteria = '';
    probeOf('BlueTherm').celsius = celsius;
    await begin('BlueTherm', { ...SETTINGS, ...settings });
    await vi.advanceTimersByTimeAsync(1600);
    // The first reading shows by now but has not settled, and even a wanted automatic submit has
    // to wait for that.
    expect(submitted).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(3000);
    expect(submitted).toHaveBeenCalledTimes(times);
  });

  it.each([
    ['a press that the probe repeats when the capture begins', [600], {}, 0],
    ['a press before the reading has settled', [600, 1100], SETTINGS, 0],
    ['a press afterwards', [600, 3000], SETTINGS, 1],
    ['the first press, late enough', [3000], SETTINGS, 1],
    ['a press where the store does not want it', [3000], { USE_BLUETHERM_TEMP_BUTTON: false }, 0],
  ])("by the probe's button: %s", async (_, presses, settings, times) => {
    await begin('BlueTherm', settings);
    for (const at of presses) {
      // Each time counts from the start and not from the press before: after a press at 600, one
      // at 1100 advances the clock by 500 ms.
      await vi.advanceTimersByTimeAsync(1_000_000 + at - Date.now());
      phone.pressButton(probeOf('BlueTherm'));
    }
    await vi.advanceTimersByTimeAsync(100);
    expect(submitted).toHaveBeenCalledTimes(times);
  });
});

it('shows the verdict on the light of a SmartSense probe, and leaves it dark', async () => {
  await begin('SmartSense');
  await vi.advanceTimersByTimeAsync(3000);
  probeOf('SmartSense').celsius = 3.4;
  await vi.advanceTimersByTimeAsync(3000);
  capture.end();
  const lights = vi
    .mocked(ble.writeWithoutResponse)
    .mock.calls.map(([, , , bytes]) => bytes[0] - 48);
  // First the light for 69.8, which does not comply, then the one for the compliant 38.1, then
  // dark at the end. Exactly three writes also means that further readings with the same verdict
  // send nothing.
  expect(lights).toEqual([1, 2, 0]);
});
