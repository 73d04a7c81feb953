/*
 * Tests the central against simulated probes: reading, loss of a device, notifications,
 * overlapping searches and automatic reconnection. Each test builds its own central and phone,
 * then moves a fake clock to let delays, scans and retries pass. Losses are caused through the
 * phone and observed through the central. The shared `platform` object is the exception to this
 * separation, so the test that changes it has to put it back.
 */
import { probe_smartsense_w, probe_thermwork } from '@app/domain/probes/probe-device';
import { platform } from '@app/device/platform';
import { simulatedCentral } from './bluetooth.fixture';

const { service, characteristic } = probe_thermwork.temperature;
const BATTERY = [probe_thermwork.battery.service, probe_thermwork.battery.characteristic] as const;

describe('Bluetooth', () => {
  // The retry pause, the search duration and the probes' delays then pass only when a test
  // advances the clock.
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('tells what a connected device offers, and reads it', async () => {
    const { ble, phone } = simulatedCentral();
    const [probe] = phone.probes;
    // Before `connect` there is no link for the id, so the read is rejected without reaching the
    // probe.
    await expect(ble.read(probe.id, ...BATTERY)).rejects.toThrow('not connected');
    const { services } = await ble.connect(probe.id);
    expect(services).toContain(service);
    expect([...(await ble.read(probe.id, ...BATTERY))]).toEqual([80]);
  });

  it('fails a reading at once when the device drops out in the middle of it', async () => {
    const { ble, phone } = simulatedCentral();
    const [probe] = phone.probes;
    const onLost = vi.fn();
    await ble.connect(probe.id, onLost);
    // Far longer than the 10 ms that pass below, so the reading is still unanswered when the probe
    // drops out.
    probe.delayMs = 60_000;
    const reading = ble.read(probe.id, service, characteristic);
    // Waits in the queue behind the first reading. When its turn comes the link is gone, so it
    // fails too instead of hanging.
    const next = ble.read(probe.id, ...BATTERY);
    await vi.advanceTimersByTimeAsync(10);
    phone.dropOut(probe);
    await expect(reading).rejects.toThrow('not connected');
    await expect(next).rejects.toThrow('not connected');
    // The link and its listeners are removed before they are called, so one loss is reported once.
    expect(onLost).toHaveBeenCalledTimes(1);
    expect(ble.isConnected(probe.id)).toBe(false);
  });

  it('hands on what a device notifies until it is lost or nobody listens', async () => {
    const { ble, phone } = simulatedCentral();
    const probe = phone.probes[1];
    await ble.connect(probe.id);
    const { temperature } = probe_smartsense_w;
    const values = ble.notifications(probe.id, temperature.service, temperature.characteristic);
    const heard: unknown[] = [];
    // Subscribes to the same observable each time; every subscription starts the notifications
    // anew and its end stops them.
    const listen = () =>
      values.subscribe({
        next: ({ length }) => heard.push(length),
        error: () => heard.push('end'),
      });

    const first = listen();
    await vi.advanceTimersByTimeAsync(2000);
    first.unsubscribe();
    await vi.advanceTimersByTimeAsync(2000);
    // Two values came in the first two seconds and none in the two after unsubscribing.
    expect(heard).toEqual([20, 20]);
    listen();
    await vi.advanceTimersByTimeAsync(1000);
    phone.dropOut(probe);
    // Needs no further clock time: the loss reaches the subscriber as an error within `dropOut`
    // itself.
    expect(heard).toEqual([20, 20, 20, 'end']);
  });

  it('searches again while the last search goes on', async () => {
    // Without this the search would take the browser's path and ask for one device instead of
    // scanning.
    Object.assign(platform, { isNative: true });
    const { ble, phone } = simulatedCentral();
    const search = async () => {
      const found: string[] = [];
      await ble.search({ services: [], durationMs: 5000 }, ({ id }) => found.push(id));
      return found;
    };
    const first = search();
    await vi.advanceTimersByTimeAsync(2000);
    const second = search();
    // The clock now stands at 7 seconds. The first search ended at 5, but saw that a newer one had
    // begun and left the scan running; the second ends at 7.
    await vi.advanceTimersByTimeAsync(5000);
    // Put back before the expectation, so that a failure there does not leave later tests on the
    // native path.
    Object.assign(platform, { isNative: false });
    const ids = phone.probes.map(({ id }) => id);
    expect(await Promise.all([first, second])).toEqual([ids, ids]);
  });

  it('keeps a device connected whenever it is in reach, until it is disconnected', async () => {
    const { ble, phone } = simulatedCentral();
    const [probe] = phone.probes;
    const log: string[] = [];
    probe.isOn = false;
    ble.autoConnect(
      probe.id,
      () => log.push('connected'),
      () => log.push('lost'),
    );
    // Several attempts fail in this time, one every 5 seconds, and none of them may reach either
    // callback.
    await vi.advanceTimersByTimeAsync(20_000);
    expect(log).toEqual([]);
    probe.isOn = true;
    await vi.advanceTimersByTimeAsync(5000);
    phone.dropOut(probe);
    // The probe stays off after dropping out, so a minute of retries adds nothing to the log.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(log).toEqual(['connected', 'lost']);
    probe.isOn = true;
    await vi.advanceTimersByTimeAsync(5000);
    expect(ble.isAutoConnecting(probe.id)).toBe(true);
    // Ends the auto-connect mode before closing the link. The close still reports a last `lost`,
    // and then the loop finds itself unwanted and stops.
    await ble.disconnect(probe.id);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(log).toEqual(['connected', 'lost', 'connected', 'lost']);
    expect([ble.isAutoConnecting(probe.id), ble.isConnected(probe.id)]).toEqual([false, false]);
  });

  it('asks a user who has refused it no more until they want a probe themselves', async () => {
    const { ble, phone } = simulatedCentral();
    const [probe] = phone.probes;
    // Stands for the refusal: the client fails to start, and the central forgets that failed start
    // so a later call can try again.
    const ask = vi.spyOn(phone.answers, 'initialize').mockImplementation(() => {
      throw new Error('Permission denied.');
    });
    ble.autoConnect(probe.id, vi.fn(), vi.fn());
    await vi.advanceTimersByTimeAsync(60_000);
    // A minute holds many retry rounds, but without a started client they only wait and do not
    // ask.
    expect(ask).toHaveBeenCalledTimes(1);
    ask.mockReturnValue(undefined);
    // Starts the client outside the loop, as a user's own action would. The waiting loop finds it
    // at its next round, within 5 seconds, and connects.
    expect(await ble.isEnabled()).toBe(true);
    await vi.advanceTimersByTimeAsync(5000);
    expect(ble.isConnected(probe.id)).toBe(true);
  });
});
