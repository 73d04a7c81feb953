/*
 * Runs the probe driver and the stream of readings against a simulated Bluetooth central. Fake
 * timers take the place of real waiting, so a test moves the clock, drops or revives a probe
 * through `phone`, and then looks at the driver's state. That state is one object shared by the
 * whole module, which is why it is reset before each driver test.
 */
import { simulatedCentral } from '@app/device/bluetooth/bluetooth.fixture';
import type { SimulatedProbe } from '@app/device/simulated/simulated-probe';
import { markKind, ProbeDevice } from '@app/domain/probes/probe-device';
import type { AppDataService } from '@app/providers/storage/app-data.service';
import { Bluetherm } from './bluetherm';
import { ProbeReading, probeReadings } from './probe-readings';

/**
 * Builds a new object each time, so what the driver or `markKind` notes on a device does not end
 * up on the simulated probe.
 */
const device = ({ id, name }: SimulatedProbe): ProbeDevice => ({ id, name });

describe('the probe driver', () => {
  const appData = { set: vi.fn() };
  // The names of the probes that were remembered, oldest first, read back from the JSON text that
  // the driver stored.
  const stored = () => appData.set.mock.calls.map(([, text]) => JSON.parse(String(text)).name);
  const store = appData as unknown as AppDataService;

  beforeEach(() => {
    vi.useFakeTimers();
    appData.set.mockClear();
    // `Bluetherm` is the very object that the driver keeps its state in, so assigning here resets
    // the driver itself.
    Object.assign(Bluetherm, {
      device: null,
      connected: false,
      autoConnectDevice: undefined,
      autoConnectCallBack: undefined,
    });
  });
  afterEach(() => void vi.useRealTimers());

  it('keeps a probe connected, remembers it, and tells the open page each time', async () => {
    const { ble, phone } = simulatedCentral();
    const [probe] = phone.probes;
    Bluetherm.autoConnectCallBack = vi.fn();
    Bluetherm.autoConnect(ble, device(probe), store);
    await vi.advanceTimersByTimeAsync(100);
    expect([Bluetherm.device?.id, Bluetherm.connected]).toEqual([probe.id, true]);
    phone.dropOut(probe);
    await vi.advanceTimersByTimeAsync(100);
    expect([Bluetherm.device, Bluetherm.connected]).toEqual([null, false]);
    // Losing the probe clears only the one in use. The choice to keep it connected stays, and that
    // lets it come back without another call.
    expect(Bluetherm.autoConnectDevice?.id).toBe(probe.id);
    probe.isOn = true;
    await vi.advanceTimersByTimeAsync(10_000);
    expect(Bluetherm.connected).toBe(true);
    // One call for the first connection and one for the return after the loss.
    expect(Bluetherm.autoConnectCallBack).toHaveBeenCalledTimes(2);
    // The same probe is already being kept connected, so this call returns before it stores
    // anything: the list below still has one name.
    Bluetherm.autoConnect(ble, device(probe), store);
    expect(stored()).toEqual(['Thermapen']);
  });

  it('lets the earlier probe go two seconds before it keeps the next; the last choice counts', async () => {
    const { ble, phone } = simulatedCentral();
    const [first, second, third] = phone.probes;
    Bluetherm.autoConnect(ble, device(first), store);
    await vi.advanceTimersByTimeAsync(100);
    Bluetherm.autoConnect(ble, device(second), store);
    await vi.advanceTimersByTimeAsync(1000);
    Bluetherm.autoConnect(ble, device(third), store);
    // The third choice came at 1100 ms and cancelled the switch due at 2100 ms, so the new one is
    // due at 3100 ms. The clock now reaches 3000 ms: nothing is connected, and the first probe is
    // still noted as the one to keep. The next 200 ms pass the mark.
    await vi.advanceTimersByTimeAsync(1900);
    expect([Bluetherm.device, Bluetherm.autoConnectDevice?.id]).toEqual([null, first.id]);
    await vi.advanceTimersByTimeAsync(200);
    expect(Bluetherm.device?.id).toBe(third.id);
    expect(phone.probes.map(({ id }) => ble.isAutoConnecting(id))).toEqual([false, false, true]);
    expect(stored().at(-1)).toBe(third.name);
  });

  it('leaves the probe in use alone when another one is lost', async () => {
    const { ble, phone } = simulatedCentral();
    const [kept, inUse] = phone.probes;
    // No app data is passed, so this probe is not remembered; the last expectation of the test
    // relies on that.
    Bluetherm.autoConnect(ble, device(kept));
    await vi.advanceTimersByTimeAsync(100);
    await ble.connect(inUse.id);
    // Stands for a user who connects another probe by hand. The driver's handler for a lost probe
    // compares ids, so losing `kept` must not clear this one.
    Bluetherm.device = device(inUse);
    phone.dropOut(kept);
    await vi.advanceTimersByTimeAsync(100);
    expect([Bluetherm.device.id, Bluetherm.connected]).toEqual([inUse.id, true]);
    phone.dropOut(inUse);
    // This probe was not connected by `autoConnect`, so the driver has no handler for its loss and
    // finds out only by asking.
    Bluetherm.updateConnection(ble);
    expect([Bluetherm.device, Bluetherm.connected]).toEqual([null, false]);
    expect(appData.set).not.toHaveBeenCalled();
  });
});

describe('the readings of a probe', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it.each(['BlueTherm', 'SmartSense', 'TLC'])('%s, until it drops out', async (family) => {
    const { ble, phone } = simulatedCentral();
    const probe = phone.probes.find((one) => one.family === family) as SimulatedProbe;
    const inUse = device(probe);
    // The driver marks the kind when a probe connects. Here the connection is made directly, so
    // the test has to do it before it asks for readings.
    markKind(inUse, (await ble.connect(probe.id)).services);
    const heard: (ProbeReading | string)[] = [];
    probeReadings(ble, inUse).subscribe({
      next: (reading) => heard.push(reading),
      error: () => heard.push('lost'),
    });
    for (const celsius of [3.5, -18]) {
      probe.celsius = celsius;
      await vi.advanceTimersByTimeAsync(950);
      // The button is pressed 950 ms into each second, after the new temperature is set, so a
      // family that sends on a press has a value to send.
      phone.pressButton(probe);
      await vi.advanceTimersByTimeAsync(50);
    }
    // From here on the probe answers more slowly than the test waits, so it drops out while an
    // answer may still be due. The stream must then end with an error and not just fall silent.
    probe.delayMs = 5000;
    await vi.advanceTimersByTimeAsync(1500);
    phone.dropOut(probe);
    await vi.advanceTimersByTimeAsync(1100);
    expect(heard.slice(0, 2)).toMatchObject([{ celsius: 3.5 }, { celsius: -18 }]);
    expect(heard.at(-1)).toBe('lost');
  });
});
